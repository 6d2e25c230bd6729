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

    public IWorkSign AddSign(BuildingView view) => view.Node.Spawn<FactoryBalloon>(FactoryBalloon.Template(view));

    public List<ItemReward> ProductsOf(IBuilding building) =>
        manager.FetchGameFactories(building.Id, building.Model.Id) is { GameFactoryData: not null } factory
            ? [.. factory.Jobs.Values.SelectMany(jobs => jobs).SelectMany(job => job.GetItemRewardList())]
            : [];
}
