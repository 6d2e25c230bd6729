using Solmira.Resort.Activities.Party;
using Solmira.Resort.Activities.Ruins;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Behaviours;
using Solmira.Resort.Buildings.Powerups.Observatory;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Guilds.Regattas.Club;
using Solmira.Resort.Production.Factories;
using Solmira.Resort.Production.Workshops;
using Solmira.Resort.Quests.Daily;
using Solmira.Resort.Trade.Dealer;
using Solmira.Resort.Trade.Post;
using Solmira.Resort.Trade.Ships;
using static Solmira.Resort.Buildings.BuildingBehaviourFactory;

namespace Solmira.Game.Scenes;

/// <summary>Says who answers a tap on each type of building. Most belong to a feature above the buildings.</summary>
internal sealed class BuildingBehaviourServiceInstaller : IInstaller
{
    private readonly Dictionary<string, Type> m_behaviours = new()
    {
        [Id(FRIEND_MODE)] = typeof(FriendModeBuldingBehaviour),
        [Id(UPGRADING)] = typeof(UpgradingBuildingBehaviour),
        [Id(BLOCKED)] = typeof(BlockedBuildingBehaviour),
        [Id(LOCKED)] = typeof(LockedBuildingBehaviour),
        [Id(LOCKED, BuildingType.Party_Room)] = typeof(LockedPartyRoomBuildingBehaviour),
        [Id(LOCKED, BuildingType.Regatta)] = typeof(RegattaBuildingBehaviour),
        [Id(LOCKED, BuildingType.Drug_Dealer)] = typeof(LockedDrugDealerBuildingBehaviour),
        [Id(LOCKED, BuildingType.Ruin)] = typeof(LockedRuinBuildingBehaviour),
        [Id(type: BuildingType.Factory)] = typeof(FactoryBuildingBehaviour),
        [Id(type: BuildingType.Default)] = typeof(DefaultBuildingBehaviour),
        [Id(type: BuildingType.Storage)] = typeof(StorageBuildingBehaviour),
        [Id(type: BuildingType.Storage_Placebo)] = typeof(StoragePlaceboBuilidingBehaviour),
        [Id(type: BuildingType.Workshop)] = typeof(WorkshopBuildingBehaviour),
        [Id(type: BuildingType.Daily_Task)] = typeof(DailyTaskBuildingBehaviour),
        [Id(type: BuildingType.Cargo_Ship)] = typeof(CargoShipsBuildingBehaviour),
        [Id(type: BuildingType.Decoration)] = typeof(DecorationBuildingBehaviour),
        [Id(type: BuildingType.Drug_Dealer)] = typeof(DrugDealerBuildingBehaviour),
        [Id(type: BuildingType.Trading_Post)] = typeof(TradingPostBuildingBehaviour),
        [Id(type: BuildingType.Ruin)] = typeof(RuinsBuildingBehaviour),
        [Id(type: BuildingType.Party_Room)] = typeof(PartyRoomBuildingBehaviour),
        [Id(type: BuildingType.Regatta)] = typeof(RegattaBuildingBehaviour),
        [Id(type: BuildingType.Housing)] = typeof(HousingBuildingBehaviour),
        [Id(type: BuildingType.Attraction)] = typeof(AttractionBuildingBehaviour),
        [Id(type: BuildingType.Technology_Center)] = typeof(TechnologyCenterBuildingBehaviour),
        [Id()] = typeof(DefaultBuildingBehaviour),
    };

    public void InstallBindings(Container container) =>
        container.Bind<BuildingBehaviourFactory>().WithArguments(m_behaviours);
}
