using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Catalogue;
using static Solmira.Resort.Buildings.Powerups.BuildingPowerupUpgradeService;

namespace Solmira.Resort.Quests.Goals;

/// <summary>Counts the observatory's steps. Those that it asks for beyond all that are left count as taken.</summary>
internal abstract class PowerupGoal(GoalType type) : ModelGoal<OnBuildingPowerupUpgradeSignal>(type)
{
    [Inject]
    private readonly BuildingPowerupUpgradeService m_upgradeService = null!;

    [Inject]
    private readonly BuildingPowerupManager m_powerupManager = null!;

    /// <summary>The key of the one building or lane that counts; null if all do.</summary>
    public virtual string? Place => null;
    public string? CargoShipLane => Place is null ? null : LaneInKey(Place);
    public sealed override string BuildingKey => Place is null ? TECHNOLOGY_CENTER_KEY : GetBuildingKey(Place);

    /// <summary>The one type that counts, in lower case; null if all do.</summary>
    protected virtual string? PowerupName => null;
    protected string PlaceText => m_upgradeService.GetBuildingLocalizationName(Place!, BuildingModel, CargoShipLane);
    protected string PowerupText => Texts.Get($"{PowerupName}.name");

    protected int StepsLeft => Place is null ? m_upgradeService.GetAvaliableBuildings().Sum(StepsAt) : StepsAt(Place);

    public override string? FindFault() =>
        PowerupName is null || Enum.GetValues<PowerupType>().Any(IsNamed) ? base.FindFault() : "names no power-up";

    protected override bool Accepts(OnBuildingPowerupUpgradeSignal signal) =>
        (Place is null || signal.BuildingKey == Place) && (PowerupName is null || IsNamed(signal.PowerupType));

    protected override void StartRetroactiveStatus()
    {
        var left = StepsLeft;
        if (left == 0 && Place is not null)
            DoneQuantity = Quantity;
        else if (left < Quantity - DoneQuantity)
            DoneQuantity += Quantity - left;
    }

    private bool IsNamed(PowerupType powerup) => $"{powerup}".Equals(PowerupName, StringComparison.OrdinalIgnoreCase);

    private int StepsAt(string place)
    {
        var model = m_buildingManager.GetBuildingModel(GetBuildingKey(place));
        return Math.Max(0, PowerupName is null ? AllSteps(place, model) : NamedSteps(place, model));
    }

    private int AllSteps(string place, IBuildingModel model) =>
        m_upgradeService.GetRemainingBuildingUpgrades(place, model);

    private int NamedSteps(string place, IBuildingModel model) =>
        m_powerupManager.GetBuildingPowerupByType(model, GetPowerupTypeByName(PowerupName!)) is { } powerup
            ? m_upgradeService.GetRemainingPowerUpUpgrades(place, powerup)
            : 0;
}

[StoredAs("DoAnyUpgradeGoal")]
internal sealed class DoAnyUpgradeGoal() : PowerupGoal(GoalType.DO_ANY_THC_UPGRADE)
{
    protected override object?[] TextParameters => [Quantity];
}

[StoredAs("DoAnyUpgradeInSpecificBuildingGoal")]
internal sealed class DoAnyUpgradeInSpecificBuildingGoal() : PowerupGoal(GoalType.DO_ANY_UPGRADE_IN_SPECIFIC_BUILDING)
{
    public override string Place => Key;

    protected override object?[] TextParameters => [PlaceText, Quantity];
}

[StoredAs("DoSpecificUpgradeInAnyBuildingGoal")]
internal sealed class DoSpecificUpgradeInAnyBuildingGoal() : PowerupGoal(GoalType.DO_SPECIFIC_UPGRADE_IN_ANY_BUILDING)
{
    protected override string PowerupName => Key;
    protected override object?[] TextParameters => [PowerupText, Quantity];
}

[StoredAs("DoSpecificUpgradeInSpecificBuildingGoal")]
internal sealed class DoSpecificUpgradeInSpecificBuildingGoal()
    : PowerupGoal(GoalType.DO_SPECIFIC_UPGRADE_IN_SPECIFIC_BUILDING)
{
    public override string Place => Key2;

    protected override string PowerupName => Key;
    protected override object?[] TextParameters => [PowerupText, PlaceText, Quantity];
}

/// <summary>Asks for the overall level in its second parameter.</summary>
[StoredAs("HaveBuildingLevelGoal")]
internal sealed class HaveBuildingLevelGoal() : PowerupGoal(GoalType.HAVE_BUILDING_LEVEL)
{
    [Inject]
    private readonly BuildingPowerupPersistence m_persistence = null!;

    public override string Place => Key;

    protected override object?[] TextParameters => [PlaceText, Key2];

    public override string? FindFault() => int.TryParse(Key2, out _) ? base.FindFault() : "names no level";

    protected override bool Accepts(OnBuildingPowerupUpgradeSignal signal) =>
        base.Accepts(signal) && signal.CurrentBuildingStage >= P2AsInt;

    protected override void StartRetroactiveStatus()
    {
        if (StepsLeft == 0 || m_persistence.GetPowerupBuildingLevel(Place) >= P2AsInt)
            DoneQuantity = Quantity;
    }
}
