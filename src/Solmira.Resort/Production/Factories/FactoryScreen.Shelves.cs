namespace Solmira.Resort.Production.Factories;

// The cabinet of finished products.
internal sealed partial class FactoryScreen
{
    private const float JUMP_INTERVAL = 0.16f;

    internal required GridLayout m_shelvesItemsContainer;
    internal required Func<Node> m_shelvesItemViewModel;
    internal required Node m_sweepHint;

    /// <summary>One for each shelf, in the save's order. Those that this factory lacks are hidden, and keep what they held.</summary>
    public List<ShelvesItemView> ShelvesItemViews { get; } = [];

    public bool HasCompletedJob() => ShelvesItemViews.Exists(shelf => shelf.ItemReward is not null);

    /// <param name="bySignal">A job has finished: the products stay where they are, and the new one leaps in.</param>
    private void LoadShelves(bool bySignal)
    {
        var count = Controller.GetShelveSlotsQuantity();
        var products = bySignal ? Controller.GetItemsProduced() : Controller.GetItemsProducedOrderBy();
        InstantiateItems(count, ShelvesItemViews, AddShelf);
        foreach (var (index, shelf) in ShelvesItemViews.Take(count).Index())
        {
            var wasEmpty = shelf.ItemReward is null;
            shelf.Node.SetActive(true);
            shelf.LoadShelvesItem(
                products.ElementAtOrDefault(index),
                index < products.Count ? index : ShelvesItemView.NO_POSITION,
                Controller.PlayerFactory
            );
            if (bySignal && wasEmpty && shelf.ItemReward is not null)
                shelf.LeapIn(MainJobItemView.ItemPosition);
        }
        DeactivateItems(count, ShelvesItemViews);
        ArrangeShelves(count);
        UpdateSweepHint();
    }

    /// <summary>Tells a beginner as soon as there is more than one thing to sweep up.</summary>
    private void UpdateSweepHint() =>
        m_sweepHint.SetActive(IsBeginner && Controller.GetItemsProduced().Count(product => product is not null) > 1);

    /// <summary>On two boards.</summary>
    private void ArrangeShelves(int count)
    {
        var columns = (count + 1) / 2;
        m_shelvesItemsContainer.Columns = columns;
        m_shelvesItemsContainer.CellSize = s_cabinet / new Vector2(columns, 2);
    }

    private ShelvesItemView AddShelf()
    {
        var shelf = m_shelvesItemsContainer.Node.Spawn<ShelvesItemView>(m_shelvesItemViewModel());
        shelf.Node.SiblingIndex = 0;
        return shelf;
    }

    private IEnumerator<Wait> AnimateItens()
    {
        foreach (var shelf in ShelvesItemViews.ToList())
        {
            shelf.AnimateItem();
            yield return Wait.Seconds(JUMP_INTERVAL);
        }
    }
}
