using Solmira.Resort.Buildings;
using Solmira.Resort.Loading;
using Solmira.Resort.Trade.Post.Screens;

namespace Solmira.Resort.Trade.Post;

internal sealed class ActorDealModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        TradingPostAssets.Register(AssetCatalogue.Current);
        container.Bind<TradeDeal.Factory>();
        container.Bind<TradeDealPersistence>();
        container.Bind<TradeDealManager>();
        container.Bind<TradeDealService>();
        container.Bind<TradeDealView.Factory>();
        container.Bind<TradingPostRequirementView.Factory>();
        container.BindScreen<TradingPostScreen>(TradingPostScreen.Template);
    }
}

[LoadingGroup(GroupNames.GAME)]
internal sealed class TradeDealsLoadingOperation(TradeDealService service, TradeDealManager manager)
    : TableLoadingOperation
{
    public override string FailTitle => "Failed to create deals";
    public override string FailDescription => "There was an error creating deals." + TRY_AGAIN;

    protected override void LoadTables()
    {
        var sets = TableOrEmpty<DispensaryMilestonesData>("dispensarymilestones");
        var gifts = TableOrEmpty<DispensaryMilestonesRewardsData>("dispensaryMilestonesRewards");
        service.CreateDeals();
        manager.Init(sets, gifts);
    }
}

internal sealed class TradingPostBuildingBehaviour : BuildingBehaviourBase
{
    public override void OnViewClick(Vector2 position) => ShowScreen();

    public override void ShowScreen() => m_screenManager.GetScreen<TradingPostScreen>().Show(new());
}
