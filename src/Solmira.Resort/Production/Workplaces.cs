using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Production.Factories;

namespace Solmira.Resort.Production;

/// <inheritdoc cref="IWorkplaces"/>
internal sealed class Workplaces(GameFactoryManager manager, GameFactoryService service) : IWorkplaces
{
    public void Fetch(IBuilding building)
    {
        manager.FetchGameFactories(building.Id, building.Model.Id);
        service.UpdateJobItems(building.Id);
    }

    public IWorkSign AddSign(BuildingView view) => view.Signs.Spawn<FactoryBalloon>(FactoryBalloon.Template(view));

    public List<WorkProduct> ProductsOf(IBuilding building) =>
        manager.FetchGameFactories(building.Id, building.Model.Id) is { GameFactoryData: not null } factory
            ?
            [
                .. from job in factory.Jobs.Values.SelectMany(jobs => jobs)
                from product in job.GetItemRewardList()
                select new WorkProduct(product.ItemId, manager.IsUnlocked(job)),
            ]
            : [];
}
