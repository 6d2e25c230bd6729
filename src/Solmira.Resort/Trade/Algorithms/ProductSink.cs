using Solmira.Resort.Production;

namespace Solmira.Resort.Trade.Algorithms;

/// <summary>What the sinks share: they ask for goods that can be made.</summary>
internal abstract class ProductSink
{
    [Inject]
    private readonly GameFactoryManager m_factoryManager = null!;

    [Inject]
    protected IItemManager ItemManager { get; private set; } = null!;

    [Inject]
    protected IJsonNetConverter Json { get; private set; } = null!;

    /// <summary>Without events, only the player's own producers count; with them, every producer does.</summary>
    protected List<IItem> GetUnlockedProducts(bool withoutEvent) =>
        withoutEvent
            ? [.. m_factoryManager.GetUnlockedFactoryProductsOfUnlockedFactoryWithoutEvent(0)]
            : [.. m_factoryManager.GetUnlockedFactoryProductsWithActivatedEvent(0)];

    /// <summary>A player who can make nothing is asked for coins.</summary>
    protected List<IItem> OrCoins(List<IItem> candidates)
    {
        if (candidates is not [])
            return candidates;
        Log.Error($"There is no valid item available for {GetType().Name}");
        return [ItemManager.GetItem("soft_currency")];
    }

    /// <summary>Never gives <paramref name="to"/>, on whichever side of <paramref name="from"/> it lies.</summary>
    protected static int Draw(int from, int to) => from > to ? Rng.Range(to + 1, from + 1) : Rng.Range(from, to);
}
