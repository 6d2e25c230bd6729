using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Quests.Goals;

/// <summary>A goal about one model of building, which as a rule its first parameter names.</summary>
internal abstract class ModelGoal<TSignal>(GoalType type) : CountingGoal<TSignal>(type)
    where TSignal : class
{
    [Inject]
    protected readonly IBuildingManager m_buildingManager = null!;

    public override Sprite? Sign => GoalAssets.SignOf(BuildingModel.Type);
    public virtual string BuildingKey => Key;
    public IBuildingModel BuildingModel => m_buildingManager.GetBuildingModel(BuildingKey);

    protected virtual int ShownLevel => 1;
    protected override Sprite? Icon => m_assetService.GetBuildingSpriteByLevel(BuildingKey, ShownLevel);
    protected override object?[] TextParameters =>
        [Quantity, Quantity == 1 ? BuildingModel.Name : BuildingModel.Plural];

    public override string? FindFault() => m_buildingManager.ModelExists(BuildingKey) ? null : "names no building";
}

/// <summary>Counts what happens to the buildings of its model.</summary>
internal abstract class BuildingGoal<TSignal>(GoalType type) : ModelGoal<TSignal>(type)
    where TSignal : class, IBuildingSignal
{
    [Inject]
    private readonly BuildingService m_buildingService = null!;

    // A storage has no tile, so nobody may have fetched it yet.
    protected IBuilding? Building =>
        BuildingModel.Type == BuildingType.Storage
            ? m_buildingService.FetchFirstBuildingByModelKey(BuildingKey)
            : m_buildingManager.GetBuilding(BuildingKey);

    protected override bool Accepts(TSignal signal) => signal.Building.ModelKey == BuildingKey;
}

/// <summary>Counts the buildings that reach the level in its second parameter.</summary>
internal abstract class BuildingLevelGoal(GoalType type) : BuildingGoal<OnBuildingUpgradeCompleteSignal>(type)
{
    protected override int ShownLevel => P2AsInt;

    protected override bool Accepts(OnBuildingUpgradeCompleteSignal signal) =>
        base.Accepts(signal) && signal.Building.Level >= P2AsInt;
}

[StoredAs("UnlockBuildingGoal")]
internal sealed class UnlockBuildingGoal() : BuildingGoal<OnBuildingUnlockedSignal>(GoalType.UNLOCK_BUILDING)
{
    protected override object?[] TextParameters => [BuildingModel.NameInSentence];

    protected override void StartRetroactiveStatus()
    {
        Quantity = 1;
        if (Building is { IsLocked: false })
            DoneQuantity = 1;
    }
}

[StoredAs("UpgradeBuildingGoal")]
internal sealed class UpgradeBuildingGoal() : BuildingLevelGoal(GoalType.UPGRADE_BUILDING)
{
    protected override object?[] TextParameters => [BuildingModel.NameInSentence, Key2];

    protected override void StartRetroactiveStatus()
    {
        Quantity = 1;
        if (Building?.Level >= P2AsInt)
            DoneQuantity = 1;
    }
}

[StoredAs("RepairBuildingGoal")]
internal sealed class RepairBuildingGoal() : BuildingLevelGoal(GoalType.REPAIR_BUILDING)
{
    /// <summary>A stage below level 1 restores nothing yet, so its sentence names the stage.</summary>
    public override string Description =>
        P2AsInt < 1 ? Texts.Get($"quest_goal.{Type}.description_stage", TextParameters) : base.Description;

    protected override object?[] TextParameters =>
        [BuildingModel.NameInSentence, BuildingModel.GetBuildingStageByLevel(P2AsInt)];

    protected override void OnStartTrack()
    {
        base.OnStartTrack();
        DoneQuantity = m_buildingManager.GetUpgradedBuildingsByBuildingLevel(P2AsInt, BuildingModel.Id);
        Quantity = Math.Max(1, Quantity);
    }
}

/// <summary>Counts the levels on which work begins. Those that it asks for beyond all that are left count as begun.</summary>
[StoredAs("PutBuildingToRepairGoal")]
internal sealed class PutBuildingToRepairGoal()
    : BuildingGoal<OnBuildingUpgradeStartSignal>(GoalType.PUT_BUILDING_TO_REPAIR)
{
    protected override void StartRetroactiveStatus()
    {
        if (Building is not { } building)
            return;
        var begun = building.Level + (building.IsUpgrading ? 1 : 0);
        DoneQuantity = Math.Max(DoneQuantity, Quantity - (building.Model.FindLastUpgradeLevel() - begun));
    }
}

/// <summary>Counts those that stand, so that one that was stored and placed again is not a second one.</summary>
[StoredAs("HaveBuildingModelGoal")]
internal sealed class HaveBuildingModelGoal()
    : BuildingGoal<OnBuildingConstructionFinishSignal>(GoalType.HAVE_BUILDING_MODEL)
{
    private int Standing => m_buildingManager.GetUnlockedBuildingsCountOnMap(BuildingModel.Id);

    // A building reaches its first level right after this signal.
    protected override int AmountOf(OnBuildingConstructionFinishSignal signal) =>
        Standing + (signal.Building.IsLocked ? 1 : 0) - DoneQuantity;

    protected override void StartRetroactiveStatus() => DoneQuantity = Standing;
}

/// <summary>Counts the decorations that the player pays for.</summary>
[StoredAs("BuyDecorationGoal")]
internal sealed class BuyDecorationGoal() : CountingGoal<OnPlaceBuildingSignal>(GoalType.BUY_DECORATIONS)
{
    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    public override Sprite? Sign => GoalAssets.SignOf(BuildingType.Decoration);

    protected override Sprite? Icon => m_assetService.GetBuildingSpriteByLevel("flower_bed", 1);

    protected override bool Accepts(OnPlaceBuildingSignal signal) =>
        signal is { IsBuying: true, IsBuildingFromStorage: false, Building: { Level: > 0, Model: var model } }
        && model.Type == BuildingType.Decoration
        && HasPrice(model);

    private bool HasPrice(IBuildingModel model)
    {
        if (m_shopItemManager.GetShopItemByBuildingId(model.Id) is { } shopItem)
            return shopItem.Requirements is [ItemRequirement { Quantity: >= 1 }, ..];
        Log.Error($"No ShopItem found with Id '{model.Id}'");
        return false;
    }
}
