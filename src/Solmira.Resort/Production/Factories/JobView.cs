using Solmira.Common.Core.Audio;
using Solmira.Common.Tutorial;
using Solmira.Common.UI.Dragging;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Tooltips;

namespace Solmira.Resort.Production.Factories;

/// <summary>A product's card. Its picture is dragged onto the belt to make it; a locked one only shows what is to come.</summary>
internal sealed partial class JobView : Component
{
    private static readonly AudioEvent s_clickDragSound = new("play_ui_factory_drop");
    private static readonly Color s_lockedTint = Color.Hex(0x2034C4);

    internal required Image m_card;
    internal required Look m_lockedJobMaterial;
    internal required Node m_lock;
    internal required Label m_levelText;
    internal required Node m_stock;
    internal required Label m_stockText;
    internal required TooltipRequirementShower m_tooltipRequirementShower;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly GameFactoryManager m_gameFactoryManager = null!;

    [Inject]
    private readonly GameFactoryService m_gameFactoryService = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly BuyMissingItemScreenController.Factory m_buyMissingItems = null!;

    [Inject]
    private readonly TutorialService m_tutorialService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private IPlayerFactory m_playerFactory = null!;

    public required DragNDrop DragNDrop { get; init; }
    public required ItemView ItemView { get; init; }
    public Job Job { get; private set; } = null!;
    public bool IsLocked => m_lock.IsActiveSelf;

    public void SetJob(
        Job job,
        IPlayerFactory playerFactory,
        Action<PointerEvent> onStartDrag,
        Action<PointerEvent> onEndDrag,
        Action<PointerEvent, List<Node>> onDragging
    )
    {
        Fill(job, playerFactory, isLocked: false);
        DragNDrop.ClearDragCallbacks();
        DragNDrop.AddPointerDownCallback(m_tooltipRequirementShower.OnPointerDown);
        DragNDrop.Hit = Hit;
        DragNDrop.AddOnStartDragCallback(onStartDrag);
        DragNDrop.AddOnFinishDragCallback(onEndDrag);
        DragNDrop.AddOnDraggingCallback(onDragging);
        DragNDrop.AddPointerUpCallback(_ => SayWhatToDo());

        // The bubble would hide the belt.
        DragNDrop.AddOnStartDragCallback(_ => m_tooltipRequirementShower.HideTooltip());
    }

    /// <param name="unmetLevel">The player level or resort level that locks it.</param>
    public void SetJob(Job job, IPlayerFactory playerFactory, Requirement unmetLevel)
    {
        Fill(job, playerFactory, isLocked: true);
        m_levelText.Text = unmetLevel is ResortLevelRequirement rank
            ? m_i18N.Get("screen.factory.resort_level", rank.Level)
            : m_i18N.Get("screen.factory.level", ((PlayerLevelRequirement)unmetLevel).Level);
    }

    public void ForceTooltipShow() => m_tooltipRequirementShower.ShowTooltip(1);

    public void AddToQueue()
    {
        var unrecorded = new RequirementAnalyticsInfo(ActionType.None, AnalyticsOrigin.None, "");
        if (!m_gameFactoryManager.HasEmptySlot(m_playerFactory))
            m_announcer.Refuse("floating_text.no_empty_slots");
        else if (m_requirementService.CanConsumeCollection(Job.Requirements, unrecorded))
            AddJob(Job);
        else if (!m_tutorialService.IsScreenLocked(LockShowScreenTypes.BuyMissingItem))
        {
            // An event may start or end while the offer is open, and take the job away or give this card another.
            var job = Job;
            m_buyMissingItems.Offer(job.Requirements, () => AddJob(job), ActionType.AddFactoryJob);
        }
    }

    protected override void OnCreate()
    {
        Listen<OnStorageAddItemSignal>(WriteStock);
        Listen<OnStorageRemoveItemSignal>(WriteStock);
    }

    private void WriteStock()
    {
        if (Job?.Product is { } product)
            m_stockText.Text = $"{m_storageManager.GetItemAmount(product.ItemId):N0}";
    }

    private void AddJob(Job job)
    {
        if (!m_playerFactory.Jobs.Contains(job))
            return;
        m_gameFactoryManager.AddProductInQueue(m_playerFactory, job.Id, JobItem.NO_MACHINE);
        m_audioManager.PostEvent(s_clickDragSound);

        // The picture has stayed on the belt, so the card grows a new one.
        DragNDrop.SetInitialPosition();
        ItemView.Node.TweenScale(1, 0.3f).From(0).Ease(Ease.OutBack);
    }

    private void SayWhatToDo()
    {
        var free = m_gameFactoryManager.GetTotalEmptySlotsByFactory(m_playerFactory);
        if (free == 0 || IsLocked || DragNDrop.IsDragging)
            return;
        var missing = string.Join(", ", MissingGoods());

        // An empty belt has a sign that asks for a card.
        if (missing != "")
            m_announcer.Say("floating_text.goods_missing", missing);
        else if (free < m_gameFactoryManager.GetTotalSlotsByFactory(m_playerFactory))
            m_announcer.Say("floating_text.drag_card");
    }

    private IEnumerable<string> MissingGoods() =>
        from need in Job.Requirements.OfType<ItemRequirement>()
        where m_storageManager.GetItemAmount(need.ItemId) < need.Quantity
        select m_itemManager.GetItem(need.ItemId).NameFor(0);

    private void Hit(List<Node> underPointer)
    {
        if (FactoryScreen.IsOverSlots(underPointer))
            AddToQueue();
    }

    private void Fill(Job job, IPlayerFactory playerFactory, bool isLocked)
    {
        (Job, m_playerFactory) = (job, playerFactory);
        var item = m_itemManager.GetItem(job.Product!.ItemId);
        Node.Name = $"Card {item.Key}";
        ItemView.Construct(new ItemViewParam(item, DisableBG: true));
        ColorsOfTheJob(isLocked);
        WriteStock();
        DragNDrop.SetDragEnabled(!isLocked);
        var seconds = m_gameFactoryService.GetTimeToCompleteWithPowerup(playerFactory.FactoryKey, job);
        m_tooltipRequirementShower.SetInfo(item.Name, seconds, item.Id, job.Requirements, isLocked, Node.Parent);
    }

    private void ColorsOfTheJob(bool isPreview)
    {
        m_lock.SetActive(isPreview);
        m_stock.SetActive(!isPreview);
        m_card.Sprite = Art.Get(FactoryRoom.ART + (isPreview ? "card-locked" : "card"));
        ItemView.Icon.Color = isPreview ? s_lockedTint : Color.White;
        if (isPreview)
            ItemView.Icon.Look = m_lockedJobMaterial;
    }

    public sealed class Factory : TavishFactory<Node, JobView>
    {
        protected override JobView OnCreate(Node parent) => Container.Instantiate<JobView>(Template(), parent);
    }
}
