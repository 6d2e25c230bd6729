using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Quests.GoTo;

/// <summary>Says where the lens of each class of goal leads.</summary>
internal sealed class QuestInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        GoalAssets.Register(AssetCatalogue.Current);
        container.Bind<GenericGoToFactory>();
        BindGoalTo<UnlockBuildingGoal, UnlockBuildingGoTo>();
        BindGoalTo<UpgradeBuildingGoal, UpgradeBuildingGoTo>();
        BindGoalTo<UnlockNeighborhoodGoal, UnlockNeighborhoodGoTo>();
        BindGoalTo<HaveBuildingModelGoal, HaveBuildingModelGoTo>();
        BindGoalTo<StoragesCollectItemGoal, StoragesCollectItemGoTo>();
        BindGoalTo<TradingPostCollectItemGoal, TradingPostCollectItemGoTo>();
        BindGoalTo<CargoShipCollectItemGoal, CargoShipCollectItemGoTo>();
        BindGoalTo<RepairBuildingGoal, RepairBuildingGoTo>();
        BindGoalTo<PutBuildingToRepairGoal, PutBuildingToRepairGoTo>();
        BindGoalTo<OctopusShipCollectItemGoal, OctopusShipCollectItemGoTo>();
        BindGoalTo<BuyDecorationGoal, BuyDecorationGoTo>();
        BindGoalTo<DoAnyUpgradeGoal, DoAnyUpgradeGoTo>();
        BindGoalTo<DoAnyUpgradeInSpecificBuildingGoal, DoAnyUpgradeInSpecificBuildingGoTo>();
        BindGoalTo<DoSpecificUpgradeInAnyBuildingGoal, DoSpecificUpgradeInAnyBuildingGoTo>();
        BindGoalTo<DoSpecificUpgradeInSpecificBuildingGoal, DoSpecificUpgradeInSpecificBuildingGoTo>();
        BindGoalTo<HaveBuildingLevelGoal, HaveBuildingLevelGoTo>();
        BindGoalTo<CollectItemGoal, CollectItemGoTo>();
        BindGoalTo<GetMeItemGoal, GetMeItemGoTo>();
        BindGoalTo<PutProductInProductionGoal, PutProductInProductionGoTo>();
        BindGoalTo<PutAnyProductInProductionGoal, PutAnyProductInProductionGoTo>();
        BindGoalTo<PutAnyProductInProductionInSpecificFactoryGoal, PutAnyProductInProductionInSpecificFactoryGoTo>();
        BindGoalTo<SendCargoShipsGoal, SendCargoShipsGoTo>();
        BindGoalTo<CargoShipCompleteBoxesGoal, CargoShipCompleteBoxesGoTo>();
        BindGoalTo<BuyDrugDealerItemGoal, BuyDrugDealerItemGoalGoTo>();
        BindGoalTo<UseDrugDealerContractGoal, UseDrugDealerContractGoalGoTo>();
        BindGoalTo<CompleteDealGoal, CompleteDealGoTo>();
        BindGoalTo<CompleteDealWithActorGoal, CompleteDealWithActorGoTo>();
        BindGoalTo<CompleteDealWithSpecificProductGoal, CompleteDealWithSpecificProductGoTo>();
        BindGoalTo<UseProductGoal, UseProductGoTo>();
        BindGoalTo<CleanFixableGoal, CleanFixableGoTo>();
        BindGoalTo<StartPartyGoal, StartPartyGoTo>();
        BindGoalTo<StartFullPartiesGoal, StartFullPartiesGoTo>();
        BindGoalTo<FillPartyRoomCrateGoal, FillPartyRoomCrateGoTo>();

        void BindGoalTo<TGoal, TAction>()
            where TGoal : GoalBase
            where TAction : GoTo<TGoal> => container.Bind<GoToFactory<TGoal, TAction>>();
    }
}
