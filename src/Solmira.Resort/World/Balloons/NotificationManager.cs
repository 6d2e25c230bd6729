using Solmira.Resort.Buildings;

namespace Solmira.Resort.World.Balloons;

internal sealed record OnNotificationUpdateSignal;

/// <summary>Knows at which of the features' buildings something waits for the player.</summary>
internal sealed class NotificationManager
{
    public const string CARGO_SHIP_KEY = "cargo_ship_1";
    public const string TRADING_POST_KEY = "trading_post";
    public const string SHED_KEY = "shed";
    public const string WAREHOUSE_KEY = "warehouse";
    public const string STORAGE_KEY = "storage_placebo";
    public const string RECEPTION_KEY = "resort_reception";

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    private bool m_hasBalloonDailyTask;
    private bool m_hasDailyTaskCheckMark;

    public void SetDailyTaskBalloon(bool shouldShowBalloon, bool hasRewardToCollect)
    {
        (m_hasBalloonDailyTask, m_hasDailyTaskCheckMark) = (shouldShowBalloon, hasRewardToCollect);
        m_signalBus.Fire(new OnNotificationUpdateSignal());
    }

    public bool HasStorageUpgrade() => CanUpgrade(SHED_KEY) || CanUpgrade(WAREHOUSE_KEY);

    public bool ShouldShowFunctionalityBalloon(string modelKey) =>
        !m_friendMode.IsFriendMode
        && modelKey switch
        {
            STORAGE_KEY => HasStorageUpgrade(),
            RECEPTION_KEY => m_hasBalloonDailyTask,
            _ => false,
        };

    public bool HasCheckMark(string modelKey) =>
        modelKey is CARGO_SHIP_KEY or TRADING_POST_KEY or STORAGE_KEY
        || (modelKey == RECEPTION_KEY && m_hasDailyTaskCheckMark);

    private bool CanUpgrade(string modelKey) => m_buildingService.GetBuilding(modelKey)?.CanUpgrade() ?? false;
}

internal sealed class NotificationManagerInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<NotificationManager>();
        container.Bind<BalloonZoomManager>();
    }
}
