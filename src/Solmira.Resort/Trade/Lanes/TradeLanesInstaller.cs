using Solmira.Resort.Loading;
using Solmira.Resort.Trade.Algorithms;
using Solmira.Resort.Trade.Dealer;

namespace Solmira.Resort.Trade.Lanes;

internal sealed class TradeLanesInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<TradeLanesManager>();
        container.Bind<MaterialNeeds>();
        container.Bind<DealItemRequirement.Factory>();
        container.Bind<DealItemReward.Factory>();
    }
}

/// <summary>Needs the items and the producers' rows, from which the weights of goods are worked out.</summary>
[LoadingGroup(GroupNames.GAME)]
internal sealed class TradeLanesLoadingOperation(TradeLanesManager lanes, TavishInstantiator instantiator)
    : TableLoadingOperation
{
    public override string FailTitle => "Failed to load tradelanes file";
    public override string FailDescription => "There was an error getting tradelanes file." + TRY_AGAIN;

    protected override void LoadTables()
    {
        foreach (var lane in Table<TradeLane>("tradelanes"))
        {
            lanes.LoadTradeLane(
                lane,
                Create<ISinkAlgorithm>(TradeAlgorithms.Sinks, "Sink", lane.SinkAlgorithmName),
                Create<ISourceAlgorithm>(TradeAlgorithms.Sources, "Source", lane.SourceAlgorithmName)
            );
        }
    }

    private T? Create<T>(IReadOnlyDictionary<string, Type> types, string side, string name)
        where T : class
    {
        if (types.TryGetValue(name, out var type))
            return (T)instantiator.Create(type);
        Log.Error(
            $"[TradeLanesLoadingOperation]: Couldn't find the {side} Algorithm type for the string '{name}{side}Algorithm'"
        );
        return null;
    }
}

[LoadingGroup(GroupNames.GAME)]
internal sealed class SinkAlgorithmParamsLoadingOperation(TradeLanesManager lanes, DrugDealerManager dealer)
    : TableLoadingOperation
{
    public override string FailTitle => "Failed to get weighteditemsalgorithm";
    public override string FailDescription => "There was an error geting weighteditemsalgorithm." + TRY_AGAIN;

    protected override void LoadTables()
    {
        var rows = Table<WeightedItemsAlgorithmParam>("weighteditemsalgorithmparam");
        rows.ForEach(row => row.Validate());
        lanes.SetSinkAlgorithmParams(rows);
        dealer.DrugDealerParams = rows.FindAll(row => row.Key == DrugDealerManager.PARAMS_KEY);
    }
}
