namespace Solmira.Resort.Economy.Drops;

/// <summary>Keeps the goods on the ground and their saved entries in step.</summary>
internal sealed class ItemDropManager
{
    private const float RADIUS = 1;

    [Inject]
    private readonly IItemDropFactory m_factory = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly DropPersistence m_persistence = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    private readonly List<IItemDrop> m_drops = [];

    /// <summary>The newest last.</summary>
    public IReadOnlyList<IItemDrop> ItemDrops => m_drops;

    /// <summary>The seconds that a new drop lasts.</summary>
    public float VanishTime => m_settings.Get("", "vanish_time", 1800f);

    /// <summary>Brings back the saved drops. One whose item has left the catalogue stays in the save.</summary>
    public void Init()
    {
        foreach (var saved in m_persistence.ItemDropPersistences)
        {
            if (m_itemManager.FindItem(saved.ItemId) is not { } item)
            {
                Log.Warning($"[{nameof(ItemDropManager)}] Id {saved.ItemId} not found");
                continue;
            }
            var drop = m_factory.Create(item, saved.Quantity, saved.HasTime);
            drop.SetRewardInfo(saved.Position, saved.AnalyticsItemType, saved.AnalyticsItemId);
            drop.SetDuration(saved.DurationTime, saved.CreationDateTime);
            m_drops.Add(drop);
        }
    }

    public void CreateItemDrop(
        IItem item,
        int quantity,
        Vector2 position,
        ActionType analyticsItemType,
        AnalyticsOrigin analyticsItemId,
        bool hasTime
    )
    {
        var drop = m_factory.Create(item, quantity, hasTime);
        drop.SetRewardInfo(WorldDrop.PositionRandom(position, RADIUS), analyticsItemType, analyticsItemId);
        drop.SetDuration(VanishTime, m_timeManager.UtcNow);
        m_drops.Add(drop);
        m_persistence.CreateItemDropPersistence(drop);
        m_signalBus.Fire(new OnItemDroppedSignal(drop));
    }

    public void RemoveItemDrop(IItemDrop itemDrop)
    {
        m_drops.Remove(itemDrop);
        m_persistence.RemoveItemDropPersistence(itemDrop);
    }
}

/// <summary>What other features need of the goods on the ground.</summary>
internal sealed class ItemDropService
{
    [Inject]
    private readonly ItemDropManager m_manager = null!;

    public IReadOnlyList<IItemDrop> ItemDrops => m_manager.ItemDrops;

    public void CreateItemDrop(
        IItem item,
        int quantity,
        Vector2 position,
        ActionType analyticsItemType,
        AnalyticsOrigin analyticsItemId,
        bool hasTime
    ) => m_manager.CreateItemDrop(item, quantity, position, analyticsItemType, analyticsItemId, hasTime);
}
