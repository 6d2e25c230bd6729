using Solmira.Resort.Loading;
using Solmira.Resort.Trade.Dealer.Screens;

namespace Solmira.Resort.Trade.Dealer;

internal sealed class DrugDealerInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<DrugDealerManager>();
        container.Bind<DrugDealerHiringManager>();
        container.Bind<DrugDealerService>();
        container.Bind<DrugDealerPersistence>();
        container.Bind<DrugDealerDeal.Factory>();
        container.Bind<DrugDealerFetchItems.Factory>();
        container.Bind<DealerTill>();
        container.Bind<DrugDealerDealView.Factory>();
        container.Bind<DrugDealerItemView.Factory>();
        container.Bind<DrugDealerHireView.Factory>();
        container.Bind<DrugDealerFetchItemsView.Factory>();
        container.BindScreen<DrugDealerScreen>(DrugDealerScreen.Template);
        container.BindScreen<DrugDealerHireScreen>(DrugDealerHireScreen.Template);
        container.BindScreen<DrugDealerHiringScreen>(DrugDealerHiringScreen.Template);
    }
}

[LoadingGroup(GroupNames.GAME)]
internal sealed class DrugDealerLoadingOperation(DrugDealerManager manager, DrugDealerService service)
    : TableLoadingOperation
{
    public override string FailTitle => "Failed to load merchant file";
    public override string FailDescription => "There was an error getting merchant file." + TRY_AGAIN;

    protected override void LoadTables()
    {
        manager.Init(
            TableOrEmpty<DrugDealerDefinitionData>("dealerdefinition"),
            TableOrEmpty<DrugDealerHiringData>("dealerhiring")
        );
        service.CreateDealerDeals();
    }
}
