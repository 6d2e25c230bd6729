using Solmira.Resort.Buildings;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Trade.Post.Screens;

internal sealed class TradingPostScreenController : IScreenController;

/// <summary>The stall: a board with a card for each slot, and at the counter the visitor of the chosen one.</summary>
internal sealed partial class TradingPostScreen : UIScreen<TradingPostScreenController>, IBuildingScreen
{
    private const int COLUMNS = 3;

    internal required Label m_title;
    internal required ScrollView m_dealsScroll;
    internal required ToggleGroup m_toggleGroup;
    internal required Node m_dealSelectedContainer;
    internal required Node m_noDealContainer;
    internal required CouponButton m_couponButton;
    internal required TooltipConfirmSpendHC m_confirmCoupon;
    internal required Label m_skipWait;
    internal required TooltipConfirmSpendHC m_confirmSkip;

    [Inject]
    private readonly TradeDealService m_tradeDealService = null!;

    [Inject]
    private readonly TradeDealManager m_tradeDealManager = null!;

    [Inject]
    private readonly TradeDealView.Factory m_dealViewFactory = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    private readonly List<TradeDealView> m_allDealViews = [];
    private TradeDealUnlockAtLevel? m_tradeDealUnlockAtLevel;
    private int m_previousSelectedDeal = -1;
    private bool m_ignoreRefresh;

    public required Button CompleteDealButton { get; init; }
    public required Button SkipDealButton { get; init; }
    public required Button CloseScreenButton { get; init; }
    public required TradingPostMilestonesTab MilestonesTab { get; init; }

    /// <summary>None while every slot waits.</summary>
    public TradeDeal? SelectedActorDeal { get; private set; }

    /// <summary>Every card that has been made, in the order of the slots.</summary>
    public IReadOnlyList<TradeDealView> AllDealViews => m_allDealViews;

    public IReadOnlyList<TradeDealView> ActiveTradeDealViews { get; private set; } = [];

    public string BuildingModelKey => TradeDealService.TRADING_POST_KEY;

    private TradeDealView? SelectedView => ActiveTradeDealViews.FirstOrDefault(card => card.Toggle.IsOn);
    private IBuilding? Post => m_tradeDealService.Building;

    /// <summary>Chooses the deal of a card whose toggle is on.</summary>
    public void OnValueChanged(Toggle toggle)
    {
        if (!toggle.IsOn || m_allDealViews.Find(card => card.Toggle == toggle)?.ActorDeal is not { } deal)
            return;
        (SelectedActorDeal, m_previousSelectedDeal) = (deal, deal.Index);
        UpdateCurrentVisitorDeal(deal);
        m_signalBus.Fire(new OnTradeDealClickedSignal(deal));
    }

    public void EnableDealButtons(bool isEnabled) =>
        CompleteDealButton.Interactable = SkipDealButton.Interactable = isEnabled;

    /// <param name="count">Of the slots that hold a visitor's deal.</param>
    public void UpdateDetailsContainer(int count)
    {
        m_noDealContainer.SetActive(count < 1);
        m_dealSelectedContainer.SetActive(count > 0);
    }

    protected override void OnInit()
    {
        CompleteDealButton.Clicked += CompleteDeal;
        SkipDealButton.Clicked += () => m_confirmSkip.ShowTooltip(SkipDeal);
        m_couponButton.Button.Clicked += OnUseCoupon;
        m_celebration.Ended += WelcomeVisitor;
        m_tradeDealManager.SetTrandingPostScreen(this);
    }

    protected override void OnBeforeShow()
    {
        SetTapeView(hasAdBooster: false);
        m_tradeDealService.CreateMissingDeals(-1);
        ListenWhileShown<OnTradeDealCreatedSignal>(Refresh);
        ListenWhileShown<OnTradeDealFinishedSignal>(Refresh);
        ListenWhileShown<OnSkipableDealFinishedSignal>(Refresh);
        m_title.Text = Post?.Model.Name ?? "";
        m_rewardLabel.Text = $"{m_i18N.Get("screen.lootbox.title")}:";
        m_tradeDealManager.SetTooltipInfo();
        MilestonesTab.CheckIfIsMilestonesCompleted();
        m_previousSelectedDeal = FindDealToOpenOn();
        OnRefresh();
        m_dealsScroll.ScrollToStart();
        ScrollToSelection();
    }

    protected override void OnRefresh()
    {
        if (m_ignoreRefresh)
        {
            m_ignoreRefresh = false;
            return;
        }
        LoadDeals();
        CheckForNextUnlockableDeal();
        m_couponButton.CheckButtonState();
        m_skipWait.Text = TimeSpan.FromSeconds(m_tradeDealService.GetSkipSeconds()).FormatLength();
    }

    private void LoadDeals()
    {
        var slots = m_tradeDealManager.AllDeals;
        InstantiateItems(slots.Count, m_allDealViews, CreateCard);
        foreach (var (place, card) in m_allDealViews.Index())
        {
            card.Toggle.SetWithoutNotify(false);
            card.Node.SiblingIndex = place;
            var slot = slots.ElementAtOrDefault(place);
            if (slot is TradeDeal deal)
                card.SetActorDeal(deal);
            else if (slot is SkipableDeal waiting)
                card.SetSkipableDeal(waiting);
            card.Node.SetActive(slot is not null);
        }
        ActiveTradeDealViews = m_allDealViews[..slots.Count];
        UpdateDetailsContainer(slots.OfType<TradeDeal>().Count());
        SetLastPreviousDealSelected();
    }

    private TradeDealView CreateCard()
    {
        var card = m_dealViewFactory.Create(m_dealsScroll.Content);
        card.Toggle.Group = m_toggleGroup;
        card.Toggle.ValueChanged += isOn =>
        {
            if (!isOn)
                return;
            m_celebration.End();
            OnValueChanged(card.Toggle);
            ScrollToSelection();
        };
        return card;
    }

    // The board shows two of its three rows, so the middle one is always in view.
    private void ScrollToSelection()
    {
        if (m_previousSelectedDeal / COLUMNS is var row and not 1)
            m_dealsScroll.NormalizedPosition = row == 0 ? 1 : 0;
    }

    /// <summary>The last chosen deal, unless only others can be met.</summary>
    private int FindDealToOpenOn()
    {
        var ready = m_tradeDealManager.AllDeals.OfType<TradeDeal>().Where(m_tradeDealService.CanFinish).ToList();
        return ready.Count == 0 || ready.Exists(deal => deal.Index == m_previousSelectedDeal)
            ? m_previousSelectedDeal
            : ready[0].Index;
    }

    private void SetLastPreviousDealSelected()
    {
        SelectedActorDeal = null;
        var chosen = ActiveTradeDealViews.ElementAtOrDefault(m_previousSelectedDeal) is { IsLocked: false } remembered
            ? remembered
            : ActiveTradeDealViews.FirstOrDefault(card => !card.IsLocked);
        m_visitorAnchor.SetActive(chosen is not null);
        if (chosen is null)
            return;
        chosen.Toggle.SetWithoutNotify(true);
        OnValueChanged(chosen.Toggle);
    }

    private void CheckForNextUnlockableDeal()
    {
        m_tradeDealUnlockAtLevel ??= m_dealsScroll.Content.Spawn<TradeDealUnlockAtLevel>(
            m_assetService.GetTradeDealUnlockAtLevelPrefab()!()
        );
        m_tradeDealUnlockAtLevel.SetView(m_tradeDealService.GetNextUnlockableDealLevel());
    }
}
