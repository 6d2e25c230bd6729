using Solmira.Common.UI.Dragging;
using Solmira.Common.UI.Placing;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.UI.Tooltips;

/// <summary>
/// A bubble at a job's card: its product's time, stock and ingredients, or what locks it. Any release closes it, unless the
/// mouse is still on the card.
/// </summary>
internal sealed partial class TooltipRequirementScreen
    : UIScreen<TooltipRequirementScreenController>,
        IOpensOverDrag,
        IPointerTip
{
    internal required Node m_bubble;
    internal required CanvasGroup m_containerCanvasGroup;
    internal required BubblePoint m_point;
    internal required Label m_titleText;
    internal required Node m_jobContainer;
    internal required Label m_durationText;
    internal required Label m_quantityInStoreText;
    internal required CellList<ItemView> m_itemViews;

    /// <summary>Says where to get what is missing.</summary>
    internal required Label m_makersText;
    internal required CellList<ItemRewardView> m_eventItems;
    internal required Node m_productContainer;
    internal required ItemView m_producedItem;
    internal required Node m_updateBuildingContainer;
    internal required Label m_lockItemText;

    [Inject]
    private readonly IItemMakers m_itemMakers = null!;

    [Inject]
    private readonly IScreenSound m_screenSound = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly IResortLevelManager m_resortLevelManager = null!;

    /// <summary>From the card to the bubble, once that has arrived and follows.</summary>
    private Vector2? m_posOffset;

    private TooltipRequirementData Data => Controller.Data;

    public void IsTooltipOfLockedJob(bool isLockedJob)
    {
        m_jobContainer.SetActive(!isLockedJob);
        m_updateBuildingContainer.SetActive(isLockedJob);
    }

    protected override void OnInit() =>
        Listen<OnScreenBeforeHideSignal>(signal =>
        {
            if (signal.Screen is not TooltipRequirementScreen)
                Hide();
        });

    protected override void OnEnable()
    {
        m_eventManager.OnEventStarted += ReloadScreen;
        m_eventManager.OnEventFinished += ReloadScreen;
    }

    protected override void OnDisable()
    {
        m_eventManager.OnEventStarted -= ReloadScreen;
        m_eventManager.OnEventFinished -= ReloadScreen;
    }

    protected override void OnBeforeShow()
    {
        SetScreenParams();
        m_posOffset = null;
        m_containerCanvasGroup.Alpha = 0;
    }

    protected override void OnAfterShow()
    {
        StartRoutine(PlayOpenSound());
        StandByCard();
        var (card, target) = (Controller.CardPosition, m_bubble.AnchoredPosition);
        m_bubble.AnchoredPosition = card;
        m_containerCanvasGroup.TweenAlpha(1, 0.45f).Delay(Data.DelayToShow).Ease(Ease.OutSine).Unscaled().For(m_bubble);
        m_bubble
            .TweenAnchoredPosition(target, 0.4f)
            .Delay(Data.DelayToShow)
            .Ease(Ease.OutBack)
            .Unscaled()
            .OnComplete(() => m_posOffset = target - card);
    }

    protected override void OnAfterHide() => m_bubble.KillTweens();

    protected override void OnLateUpdate()
    {
        // The mouse may have come to rest on a card while its screen was closing.
        var isCardGone = !Data.ItemTransform.IsActive;
        if (isCardGone || (Pointer.WentUp && Pointer.Over?.IsWithin(Data.ItemTransform) != true))
            Hide();
        else if (Data.CanFollowItem && m_posOffset is { } offset && Data.ItemTransform.Exists())
            FollowItem(offset);
    }

    protected override void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus)
            Hide();
    }

    // A release during the delay closes the screen, and so ends this.
    private IEnumerator<Wait> PlayOpenSound()
    {
        if (Data.DelayToShow > 0)
            yield return Wait.RealSeconds(Data.DelayToShow);
        m_screenSound.PostShowScreenSound(this);
    }

    private void ReloadScreen(IEvent evt) => SetScreenParams();

    private void SetScreenParams()
    {
        var showsProduct = Data.Type == TooltipType.RequirementAndProduced;
        m_titleText.Text = Data.Title;
        m_durationText.Text = TimeSpan.FromSeconds(Data.Duration).FormatLength();
        m_quantityInStoreText.Text = $"{Data.QuantityInStorage:N0}";
        m_lockItemText.Text = LockText();
        m_itemViews.Show(Data.Requirements.OfType<ItemRequirement>().Take(showsProduct ? 1 : int.MaxValue), Fill);
        WriteMakers();
        m_productContainer.SetActive(showsProduct);
        if (showsProduct)
            m_producedItem.Construct(m_itemManager.GetItem(Data.ItemId), "x1");
        SetEventInfo();
    }

    private void WriteMakers()
    {
        var lines =
            from need in Data.Requirements.OfType<ItemRequirement>()
            where m_storageManager.GetItemAmount(need.ItemId) < need.Quantity
            let item = m_itemManager.GetItem(need.ItemId)
            let maker = m_itemMakers.MakerOf(item)
            where maker is not null
            select m_i18N.Get("screen.tooltip.maker", item.Name, maker);
        m_makersText.Text = string.Join('\n', lines);
        m_makersText.Node.SetActive(m_makersText.Text != "");
    }

    private void SetEventInfo()
    {
        var tokens = m_eventManager.GetProductTokens(Data.Duration).ToList();
        m_eventItems.Node.SetActive(tokens is not []);
        m_eventItems.Show(
            tokens,
            (cell, reward) =>
            {
                cell.Construct(reward);
                cell.HorizontalText.Style = s_factStyle;
            }
        );
    }

    private void Fill(ItemView cell, ItemRequirement requirement)
    {
        var (owned, needed) = (m_storageManager.GetItemAmount(requirement.ItemId), requirement.Quantity);
        var text = needed == 0 ? "<color=#705326>FREE</color>" : RequirementView.HaveNeed(owned, needed);
        cell.Construct(
            new ItemViewParam(m_itemManager.GetItem(requirement.ItemId), text) { IsEnough = owned >= needed }
        );
    }

    private string LockText() =>
        Data.Requirements.FirstOrDefault(one => one is PlayerLevelRequirement or ResortLevelRequirement) switch
        {
            ResortLevelRequirement rank => m_i18N.Get(
                "screen.tooltip.locked_product_resort_level.description",
                m_resortLevelManager.GetAppealUpTo(rank.Level)
            ),
            PlayerLevelRequirement level => m_i18N.Get("screen.tooltip.locked_product.description", level.Level),
            _ => m_i18N.Get("screen.tooltip.locked_product.description", "Up"),
        };

    /// <summary>Above the card or below it, and from there rather to the right; beside it if that covers less.</summary>
    private void StandByCard()
    {
        var card = FreeSpots.OnScreen(Data.ItemTransform);
        m_bubble.AnchoredPosition = Controller.GetPosition(m_bubble);
        var place = m_bubble.WorldRect;

        // A short shelf of packets is best left whole, since they are compared.
        var row =
            Data.Type == TooltipType.RequirementAndProduced
                ? card with
                {
                    Size = card.Size with { X = FreeSpots.OnScreen(Data.ItemTransform.Parent!).Max.X - card.Min.X },
                }
                : card;
        m_point.Stand(
            card,
            place,
            place with
            {
                Min = place.Min with { X = card.Min.X },
            },
            m_point.Beside(row, Anchor.Right),
            m_point.Beside(card, Anchor.Left)
        );
    }

    private void FollowItem(Vector2 offset)
    {
        m_bubble.AnchoredPosition = Controller.CardPosition + offset;
        if (Controller.IsOutOfArea)
            Hide();
    }
}
