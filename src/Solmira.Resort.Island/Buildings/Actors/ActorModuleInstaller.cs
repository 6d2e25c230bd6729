using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.Buildings.Actors.Walking;
using Solmira.Resort.Economy.Claimers;
using Solmira.Resort.Loading;

namespace Solmira.Resort.Buildings.Actors;

/// <summary>The resort's people: its residents, and the guests who stroll about.</summary>
internal sealed class ActorModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<ActorManager>();
        container.Bind<ActorPersistence>();
        container.Bind<ActorService>();
        container.BindClaimer<ActorUnlockReward, ActorUnlockRewardClaimer>();

        container.Resolve<Scene>().Add(Actor3DSpawnManager.Template());
        container.BindComponent<Actor3DSpawnManager>();
        container.Bind<ActorView.Factory>();
        container.Bind<PathFindingService>();
        container.Bind<AttractionCharacterService>();
        container.Bind<CharacterInteractionManager>();
        container.Bind<GoToBuildingCharacterInteraction>();
        container.Bind<WalkRandomlyCharacterInteraction>();
        ActorAssets.Register(AssetCatalogue.Current);
    }
}

[LoadingGroup(GroupNames.GAME, GroupNames.FRIEND_LOAD)]
internal sealed class ActorsLoadingOperation(ActorService actorService) : TableLoadingOperation
{
    public override string FailTitle => "Failed to load relationshipprogress file";
    public override string FailDescription => "There was an error loading relationshipprogress." + TRY_AGAIN;

    protected override void LoadTables() => actorService.SetActors(Table<Actor>("actor"));
}

internal sealed class ActorUnlockRewardClaimer(ActorUnlockReward reward, ActorService actors)
    : GrantClaimer<ActorUnlockReward>(reward)
{
    protected override void OnClaim() => actors.UnlockActor(Reward.ActorId);
}
