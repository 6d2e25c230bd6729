using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Notifications;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Post;
using Solmira.Resort.Trade.Ships;

namespace Solmira.Resort.Hud;

/// <summary>Knows at which of the features' buildings something waits for the player.</summary>
internal sealed class NotificationManager : INotificationManager
{
    public const string CARGO_SHIP_KEY = FeatureBuildings.CARGO_SHIP_KEY;
    public const string TRADING_POST_KEY = FeatureBuildings.TRADING_POST_KEY;
    public const string SHED_KEY = FeatureBuildings.SHED_KEY;
    public const string WAREHOUSE_KEY = FeatureBuildings.WAREHOUSE_KEY;
    public const string STORAGE_KEY = FeatureBuildings.STORAGE_KEY;
    public const string RECEPTION_KEY = FeatureBuildings.RECEPTION_KEY;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly TradeDealService m_tradeDealService = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    private bool m_hasBalloonCargoShip;
    private bool m_hasBalloonDailyTask;
    private bool m_hasDailyTaskCheckMark;
    private bool m_hasBalloonTradingPost;

    /// <summary>Whether a ship is back; the harbour's balloon follows the answer.</summary>
    public bool HasCargoShipRewardAvailable(IEnumerable<ICargoShip> cargoShips) =>
        SetCargoShipBalloon(cargoShips.Any(ship => ship.IsUnlocked && ship.CanCollectReward()));

    /// <summary>Counts the boxes that can be filled now, and sets the harbour's balloon by them.</summary>
    public int CargoShipDealsCompleted(IEnumerable<ICargoShip> cargoShips)
    {
        var count = cargoShips
            .Where(ship => ship.IsUnlocked)
            .SelectMany(ship => ship.CargoShipDeal?.Requirements ?? [])
            .CountDeliverable(m_storageManager);
        SetCargoShipBalloon(count > 0);
        return count;
    }

    public void SetDailyTaskBalloon(bool shouldShowBalloon, bool hasRewardToCollect)
    {
        (m_hasBalloonDailyTask, m_hasDailyTaskCheckMark) = (shouldShowBalloon, hasRewardToCollect);
        m_signalBus.Fire(new OnNotificationUpdateSignal());
    }

    public bool HasStorageUpgrade() => CanUpgrade(SHED_KEY) || CanUpgrade(WAREHOUSE_KEY);

    /// <summary>Counts the deals that can be completed now, and sets the post's balloon by them.</summary>
    public int TradingPostDealsCompleted()
    {
        var count = m_tradeDealService.AllDeals.OfType<TradeDeal>().Count(m_tradeDealService.CanFinish);
        m_hasBalloonTradingPost = count > 0;
        m_signalBus.Fire(new OnNotificationUpdateSignal());
        return count;
    }

    public bool ShouldShowFunctionalityBalloon(string modelKey) =>
        !m_friendMode.IsFriendMode
        && modelKey switch
        {
            CARGO_SHIP_KEY => m_hasBalloonCargoShip,
            STORAGE_KEY => HasStorageUpgrade(),
            RECEPTION_KEY => m_hasBalloonDailyTask && m_buildingService.GetBuilding(modelKey) is { IsLocked: false },
            TRADING_POST_KEY => m_hasBalloonTradingPost,
            _ => false,
        };

    public bool HasCheckMark(string modelKey) =>
        modelKey is CARGO_SHIP_KEY or TRADING_POST_KEY or STORAGE_KEY
        || (modelKey == RECEPTION_KEY && m_hasDailyTaskCheckMark);

    private bool SetCargoShipBalloon(bool isShown)
    {
        m_hasBalloonCargoShip = isShown;
        m_signalBus.Fire(new OnNotificationUpdateSignal());
        return isShown;
    }

    private bool CanUpgrade(string modelKey) => m_buildingService.GetBuilding(modelKey)?.CanUpgrade() ?? false;
}

internal sealed class NotificationManagerInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<NotificationManager>();
    }
}
