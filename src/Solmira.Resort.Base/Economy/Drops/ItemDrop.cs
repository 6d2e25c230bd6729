/*
 * Runs a pile of goods on the map from creation until it is picked up or its time runs out. After
 * the factory has made it, SetRewardInfo places it and SetDuration starts its clock. OnUpdate
 * counts down, and a click moves the goods into storage. Both endings go through Finish.
 */
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Economy.Drops;

/// <summary>Goods on the ground.</summary>
internal interface IItemDrop : IWorldDrop
{
    IItem Item { get; }
    int Quantity { get; }

    /// <summary>It vanishes when its time is up.</summary>
    bool HasTime { get; }

    /// <summary>Seconds, from its creation.</summary>
    float DurationTime { get; }
    float TimeLeft { get; }
    DateTime CreationDateTime { get; }
    ActionType AnalyticsItemType { get; }
    AnalyticsOrigin AnalyticsItemId { get; }

    void SetRewardInfo(Vector2 position, ActionType analyticsItemType, AnalyticsOrigin analyticsItemId);

    void SetDuration(float duration, DateTime creationDateTime);
}

internal interface IItemDropFactory
{
    IItemDrop Create(IItem item, int quantity, bool hasTime);
}

/// <inheritdoc cref="IItemDrop"/>
internal sealed class ItemDrop(IItem item, int quantity, bool hasTime) : WorldDrop, IItemDrop
{
    /// <summary>
    /// The drop starts to blink when this many seconds or fewer are left.
    /// </summary>
    private const float BLINK_SECONDS = 120;

    [Inject]
    private readonly ItemDropManager m_manager = null!;

    [Inject]
    private readonly StorageManager m_storage = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    // Half an hour of frames would not add up in single precision.
    private double m_timeLeft;

    public IItem Item => item;
    public int Quantity => quantity;
    public bool HasTime => hasTime;
    public float DurationTime { get; private set; }
    public float TimeLeft => (float)m_timeLeft;
    public DateTime CreationDateTime { get; private set; }
    public ActionType AnalyticsItemType { get; private set; }
    public AnalyticsOrigin AnalyticsItemId { get; private set; }
    public bool IsBlinking => Animator.CurrentState == BLINK;

    public void SetRewardInfo(Vector2 position, ActionType analyticsItemType, AnalyticsOrigin analyticsItemId) =>
        (Node.Position, AnalyticsItemType, AnalyticsItemId) = (position, analyticsItemType, analyticsItemId);

    /// <summary>
    /// Needed before the first update when hasTime is set, since the time left starts at zero and
    /// the drop would finish at once. With a duration of 1800 and a creation 600.4 seconds ago,
    /// 1199.6 is rounded down to 1199. A drop that ran out in the meantime gets zero or less and
    /// finishes on its next update.
    /// </summary>
    public void SetDuration(float duration, DateTime creationDateTime)
    {
        (DurationTime, CreationDateTime) = (duration, creationDateTime);
        m_timeLeft = Math.Floor((creationDateTime - m_timeManager.UtcNow).TotalSeconds + duration);
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        // All or nothing: without room for the whole quantity the drop stays, and its clock runs
        // on.
        if (!m_storage.HasCapacity(item.ItemType, quantity))
        {
            SayStorageIsFull();
            return;
        }
        m_explosionService.DoRewardExplosion(new ItemReward(item.Id, quantity), Node.Position);
        m_storage.AddItem(item, quantity, AnalyticsItemType, AnalyticsItemId);
        Say($"+{quantity:N0} {item.NameFor(quantity)}");
        Finish();
    }

    protected override void OnCreate() => ShowItem(item);

    protected override void OnUpdate()
    {
        if (!hasTime)
            return;
        // Tested before the subtraction, so a drop that reaches zero finishes one update later.
        // IsBlinking keeps the trigger from being set again on every frame.
        if (m_timeLeft <= 0)
            Finish();
        else if ((m_timeLeft -= Time.Delta) <= BLINK_SECONDS && !IsBlinking)
            Animator.SetTrigger(BLINK);
    }

    private void Finish()
    {
        // The node is destroyed last, so the manager and the signal's listeners still get a drop
        // with its node in place.
        m_manager.RemoveItemDrop(this);
        m_signalBus.Fire(new OnItemDropFinishedSignal(this));
        Node.SetActive(false);
        Node.Destroy();
    }

    public sealed class Factory(Container container, [Inject(CONTAINER)] Node parent) : IItemDropFactory
    {
        /// <summary>
        /// Sets neither position nor duration, which are left to the caller.
        /// </summary>
        public IItemDrop Create(IItem item, int quantity, bool hasTime) =>
            container.Instantiate<ItemDrop>(new ItemDrop(item, quantity, hasTime).Template(), parent);
    }
}
