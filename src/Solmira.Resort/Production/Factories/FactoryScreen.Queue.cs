using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Production.Factories;

// The machine and the belt: what is in them, what is dragged over them, and one more tray.
internal sealed partial class FactoryScreen
{
    public const string SLOTS_ZONE_TAG = "slotszone";

    private const float FAKE_ALPHA = 0.3f;

    internal required Node m_queueContainer;
    internal required Node m_jobQueueContainer;
    internal required Image m_slotsZone;
    internal required Node m_slotOffer;
    internal required SlotPriceButton m_increaseQueueSize;
    internal required CouponButton m_couponButton;

    [Inject]
    private readonly JobItemView.Factory m_jobItemViewFactory = null!;

    [Inject]
    private readonly MainJobItemView.MainJobFactory m_mainJobFactory = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    private ItemViewParam? m_fakeParams;

    public MainJobItemView MainJobItemView { get; private set; } = null!;

    /// <summary>The trays, from the machine outwards. The first holds the queue's second job.</summary>
    public List<JobItemView> QueuedJobs { get; } = [];
    public Image SlotsZone => m_slotsZone;
    public Node JobQueueContainer => m_jobQueueContainer;

    public static bool IsOverSlots(List<Node> underPointer) => underPointer.Exists(node => node.Tag == SLOTS_ZONE_TAG);

    private void InitQueue()
    {
        m_increaseQueueSize.Confirmed += () => BuySlot(withCoupon: false);
        m_couponButton.Button.Clicked += () => BuySlot(withCoupon: true);
        MainJobItemView = m_mainJobFactory.Create(m_queueContainer);
        MainJobItemView.SetCallbacks(jobItem => Controller.SpeedUp(jobItem));
    }

    private ItemViewParam ProductOf(Job job, float alpha = 1) =>
        new(m_itemManager.GetItem(job.Product!.ItemId), Alpha: alpha, DisableBG: true);

    private ItemViewParam ProductOf(JobItem jobItem) => ProductOf(Controller.GetJobById(jobItem.JobId) ?? jobItem.Job);

    private void UpdateMainJobCard()
    {
        var card = MainJobItemView;
        if (Controller.GetFirstActiveJobInTheQueue() is not { } active)
            card.CollectProduct();
        else if (card.IsEmptySlot || card.JobItem != active || !card.CanUpdate)
        {
            card.LoadItem(ProductOf(active));
            card.LoadMainJobItem(Controller.PlayerFactory, active, isFull: !Controller.CanJobStart());
        }
    }

    private void UpdateQueuedJobsCards()
    {
        var trays = Math.Max(0, Controller.GetTotalSlots() - 1);
        InstantiateItems(trays, QueuedJobs, () => m_jobItemViewFactory.Create(m_jobQueueContainer));
        var active = Controller.GetActiveJobsInTheQueue();
        foreach (var (index, card) in QueuedJobs.Index())
        {
            if (index + 1 < active.Count)
                SetJobItemView(card, ProductOf(active[index + 1]));
            else
                card.SetupItemPlaceholder();
            card.Node.SetActive(index < trays);
            card.SetNextImageContainer(index == 0);
            card.Node.SiblingIndex = 0;
        }
        UpdateIncreaseSlotsCard();
    }

    private static void SetJobItemView(JobItemView card, ItemViewParam product)
    {
        if (card.ItemViewParam != product)
            card.LoadItem(product);
    }

    private void UpdateIncreaseSlotsCard()
    {
        m_slotOffer.SetActive(!Controller.IsFactoryMaxSlots());
        if (!m_slotOffer.IsActiveSelf)
            return;
        m_slotOffer.SiblingIndex = 0;
        m_increaseQueueSize.Show(Controller.ItemIdToBuySlot, Controller.GetSlotCost());
        m_couponButton.CheckButtonState();
    }

    private void BuySlot(bool withCoupon)
    {
        if (Controller.IsFactoryMaxSlots())
        {
            m_announcer.Refuse("floating_text.limit_reached");
            return;
        }
        if (withCoupon)
            RedeemSlotCoupon();
        Controller.IncreaseQueueSize();
        Refresh();
        QueuedJobs.FindLast(card => card.Node.IsActiveSelf)?.Node.TweenScale(1, 0.35f).From(0).Ease(Ease.OutBack);
        m_host.Cheer();
    }

    /// <summary>Trades a coupon for the slot's price, which the purchase then consumes.</summary>
    private void RedeemSlotCoupon()
    {
        const AnalyticsOrigin ORIGIN = AnalyticsOrigin.Factory;
        var cost = Controller.GetItemRequirementSlotCost();
        m_storageManager.AddItem(cost.ItemId, cost.Quantity, ActionType.Slot, ORIGIN, detailedOrigin: "Coupon");
        m_storageManager.RemoveCoupon(
            (int)ItemID.Factory_Slot_Coupom,
            1,
            ActionType.Slot,
            ORIGIN,
            BuildingModelKey,
            "FactorySlotCoupon",
            productID: $"{cost.ItemId}",
            productQuantity: cost.Quantity,
            buildingSlots: QueuedJobs.Count
        );
    }

    private void AnimateItemQueueContainer(Job job)
    {
        m_signalBus.Fire<OnFactoryProductStartDrag>();
        m_fakeParams = ProductOf(job, FAKE_ALPHA);
        m_slotsZone.IsPointerTarget = true;
        m_slotsZone.KillTweens();
        m_slotsZone.TweenAlpha(1, 0.15f);
    }

    private void OnDragging(PointerEvent pointer, List<Node> underPointer)
    {
        if (IsOverSlots(underPointer))
            LoadFakeItem();
        else
            UnloadFakeItem();
    }

    private void StopItemQueueContainerAnimation()
    {
        m_slotsZone.IsPointerTarget = false;
        m_slotsZone.KillTweens();
        m_slotsZone.Alpha = 0;
        UnloadFakeItem();
    }

    private IEnumerable<JobItemView> Slots() => QueuedJobs.Prepend(MainJobItemView);

    private void LoadFakeItem()
    {
        if (Slots().FirstOrDefault(card => card.IsEmptySlot || card.HasFakeItem) is { } free)
            SetJobItemView(free, m_fakeParams!);
    }

    private void UnloadFakeItem()
    {
        foreach (var card in Slots().Where(card => card.HasFakeItem))
            card.SetupItemPlaceholder();
    }

    private void OnAddProductToQueue(OnAddFactoryJobSignal signal)
    {
        UpdateMainJobCard();
        UpdateQueuedJobsCards();
        var place = Controller.GetLastEmptyPosInQueue();
        Slots().ElementAtOrDefault(place)?.Plop();
        if (place == 0)
            m_room.Jolt();
    }

    private void OnCollectFactoryJobSignal(OnCollectFactoryJobSignal signal)
    {
        if (!signal.IsRefresh)
            return;
        LoadShelves(bySignal: true);
        UpdateMainJobCard();
        UpdateQueuedJobsCards();
        if (signal.PlayerFactory.Guid != FactoryId)
            return;
        m_room.Jolt();
        m_host.Cheer();
        foreach (var card in Slots())
            card.MoveUp();
    }

    // A job that waited for a shelf can start now.
    private void OnRemoveFactoryProductSignal(OnRemoveFactoryProductSignal signal)
    {
        UpdateMainJobCard();
        UpdateSweepHint();
    }
}
