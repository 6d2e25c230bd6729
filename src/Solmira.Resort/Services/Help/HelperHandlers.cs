using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Production.Factories;
using Solmira.Resort.UI.Help;
using Solmira.Resort.World.Neighborhoods.Unlocking;

namespace Solmira.Resort.Services.Help;

/// <summary>Answers the text that stands under its type's name.</summary>
internal abstract class HelperHandler(HelperScreenType type) : IHelperScreenBaseType
{
    [Inject]
    private readonly IHelperManager m_helperManager = null!;

    public HelperScreenType Type => type;

    public virtual Helper? GetHelper() => m_helperManager.GetHelper($"{type}");

    protected Helper? GetHelper(string detail) => m_helperManager.GetHelper($"{type}.{detail}");
}

/// <summary>Prefers a text of its own for what a screen shows, such as "upgrade_building.storage".</summary>
internal abstract class DetailedHelperHandler(HelperScreenType type) : HelperHandler(type)
{
    /// <summary>None while the screen is not there to be asked.</summary>
    protected abstract string? Detail { get; }

    public sealed override Helper? GetHelper()
    {
        if (Detail is { } detail)
            return GetHelper(detail) ?? base.GetHelper();
        Log.Error($"[{GetType().Name}][GetHelper] screen is null or does not show");
        return null;
    }
}

internal sealed class FactoryHelper(ScreenManager screens) : DetailedHelperHandler(HelperScreenType.factory)
{
    protected override string? Detail =>
        screens.GetScreen<FactoryScreen>() is var screen && screen.IsShown() ? screen.BuildingModelKey : null;
}

internal sealed class NeighborhoodHelper(ScreenManager screens) : DetailedHelperHandler(HelperScreenType.neighborhood)
{
    protected override string? Detail =>
        screens.GetScreen<NeighborhoodScreen>() is var screen && screen.IsShown() ? $"{screen.NeighborhoodId}" : null;
}

internal sealed class UpgradeBuildingHelper(ScreenManager screens)
    : DetailedHelperHandler(HelperScreenType.upgrade_building)
{
    protected override string Detail =>
        screens.GetScreen<UpgradeBuildingScreen>().BuildingKey switch
        {
            StorageKeys.SHED or StorageKeys.WAREHOUSE => "storage",
            _ when screens.GetScreen<UpgradeBuildingScreen>().OpensPurchase => "bought",
            var key => key,
        };
}

internal sealed class PiggyBankHelper() : HelperHandler(HelperScreenType.piggy_bank);

internal sealed class StorageHelper() : HelperHandler(HelperScreenType.storage);

internal sealed class QuestHelper() : HelperHandler(HelperScreenType.quest);

internal sealed class TradingPostHelper() : HelperHandler(HelperScreenType.trading_post);

internal sealed class CargoShipHelper() : HelperHandler(HelperScreenType.cargo_ship);

internal sealed class ResortRankHelper() : HelperHandler(HelperScreenType.resort_rank);

internal sealed class PartyRoomHelper() : HelperHandler(HelperScreenType.party_room);

internal sealed class DailyTaskHelper() : HelperHandler(HelperScreenType.daily_task);

internal sealed class GuildHelper() : HelperHandler(HelperScreenType.guild);

internal sealed class EventScreenHelper() : HelperHandler(HelperScreenType.event_screen);

internal sealed class ResortActivitiesHelper() : HelperHandler(HelperScreenType.resort_activities);

internal sealed class RegattaHelper() : HelperHandler(HelperScreenType.regatta);

internal sealed class DopeMarketHelper() : HelperHandler(HelperScreenType.dope_market);

internal sealed class RuinsHelper() : HelperHandler(HelperScreenType.ruins);

internal sealed class TechnologyCenterHelper() : HelperHandler(HelperScreenType.technology_center);
