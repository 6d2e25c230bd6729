using Solmira.Resort.Activities.Ruins.Screens;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Levels;
using Solmira.Resort.Production;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Quests.GoTo;

/// <summary>Leads to a producer. One on locked land is explained in a conversation.</summary>
internal abstract class ProducerGoTo<TGoal> : GoTo<TGoal>
    where TGoal : GoalBase
{
    [Inject]
    protected readonly GameFactoryManager m_factoryManager = null!;

    public override void MoveCallback(BuildingView buildingView)
    {
        base.MoveCallback(buildingView);
        if (m_screenManager.GetLastScreen() is IProducerRoom room)
            room.IsWanted = IsWanted;
    }

    /// <summary>Whether the producer's screen should tell a beginner of this job before any other.</summary>
    protected virtual bool IsWanted(Job job) => false;

    protected override void OnNeighborhoodLocked() => ShowFullDialog(HELP + "building_is_locked_in_neighborhood");

    protected IBuildingModel? MakerOf(IItem item) => FindProducer(job => job.Rewards.Give(item));

    protected IBuildingModel? UserOf(IItem item) => FindProducer(job => job.Requirements.AskFor(item));

    /// <returns>False if nothing makes the item.</returns>
    protected bool GoToMakerOf(IItem item)
    {
        if (MakerOf(item) is not { } model)
            return false;
        ApproachOrShop(m_buildingService.GetBuildingView(model.Key), model);
        return true;
    }

    /// <summary>The dig is where its tools are used, and where the tablets lie.</summary>
    /// <returns>False for any other item.</returns>
    protected bool GoToDig(IItem item)
    {
        if (
            item.ItemType is not (ItemType.RUINS or ItemType.RUINS_MATERIAL)
            || m_buildingService.GetBuildingView(GoalAssets.TEMPLE_KEY) is not { } temple
        )
            return false;
        Approach(temple);
        return true;
    }

    /// <summary>Says in the dig what to do with the item, or where it lies.</summary>
    protected void ExplainDig(IItem item)
    {
        if (m_screenManager.IsShown<RuinsScreen>())
            ShowMiniDialog($"{HELP}dig.{item.Key}", HintPlaces.Dig);
    }

    private IBuildingModel? FindProducer(Predicate<Job> isWanted) =>
        m_factoryManager.FindProducer(isWanted) is { } producer
            ? m_buildingService.GetBuildingModel(producer.Id)
            : null;
}

internal sealed class CollectItemGoTo : ProducerGoTo<CollectItemGoal>
{
    public override void ExecuteGoTo() => GoToMakerOf(Goal.Item);

    protected override bool IsWanted(Job job) => job.Rewards.Give(Goal.Item);
}

internal sealed class PutProductInProductionGoTo : ProducerGoTo<PutProductInProductionGoal>
{
    public override void ExecuteGoTo() => GoToMakerOf(Goal.Item);

    protected override bool IsWanted(Job job) => job.Rewards.Give(Goal.Item);
}

internal sealed class GetMeItemGoTo : ProducerGoTo<GetMeItemGoal>
{
    public override void ExecuteGoTo()
    {
        if (!GoToMakerOf(Goal.Item) && !GoToDig(Goal.Item) && Goal.ParentQuest is Quest)
            ShowFullDialog(HELP + "get_me_item");
    }

    public override void MoveCallback(BuildingView buildingView)
    {
        base.MoveCallback(buildingView);
        if (buildingView.ModelKey == GoalAssets.TEMPLE_KEY)
            ExplainDig(Goal.Item);
    }

    protected override bool IsWanted(Job job) => job.Rewards.Give(Goal.Item);
}

internal sealed class PutAnyProductInProductionGoTo : ProducerGoTo<PutAnyProductInProductionGoal>
{
    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    public override void ExecuteGoTo()
    {
        var free = m_factoryManager
            .GetGameFactories()
            .Select(factory => m_buildingService.GetBuilding(factory.BuildingId))
            .FirstOrDefault(building =>
                building is { IsLocked: false, IsUpgrading: false, View: not null } && CanStartJob(building)
            );
        if (free?.View is { } view)
            Approach(view);
        else
            ShowFullDialog(HELP + "put_any_product_in_production");
    }

    private bool CanStartJob(IBuilding building) =>
        m_factoryManager.GetPlayerFactory(building.Id) is { } factory
        && m_factoryManager.HasEmptySlot(factory)
        && factory.Jobs.Exists(job => job.PlayerLevel <= m_playerManager.CurrentLevel);
}

internal sealed class PutAnyProductInProductionInSpecificFactoryGoTo
    : ProducerGoTo<PutAnyProductInProductionInSpecificFactoryGoal>
{
    public override void ExecuteGoTo()
    {
        if (m_buildingService.GetBuildingView(Goal.BuildingKey) is { } view)
            Approach(view);
        else
            OpenShop(ShopItemCategory.Factories);
    }

    public override void MoveCallback(BuildingView buildingView)
    {
        base.MoveCallback(buildingView);
        if (
            m_factoryManager.GetPlayerFactory(buildingView.TileInstanceId) is { } factory
            && !m_factoryManager.HasEmptySlot(factory)
        )
            ShowMiniDialog(HELP + "put_any_product_in_production_in_specific_factory", HintPlaces.Factory);
    }
}
