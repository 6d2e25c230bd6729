using Solmira.Common.Core.Audio;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Trade.Dealer.Screens;

/// <summary>The market: boxes that are restocked together, and the paper that leads to the contracts.</summary>
internal sealed partial class DrugDealerScreen : UIScreen<IScreenController>
{
    private static readonly AudioEvent s_musicStart = new("play_music_wagon");
    private static readonly AudioEvent s_musicStop = new("stop_music_wagon");

    internal required Label m_titleText;
    internal required Node m_upperContainer;
    internal required Node m_bottomContainer;
    internal required Node m_buySlotContainer;
    internal required GemPriceButton m_buySlotButton;
    internal required GemPriceButton m_speedUpButton;
    internal required Countdown m_countdown;
    internal required Node m_fetchedItem;
    internal required Image m_fetchedItemImage;
    internal required Node m_hireBreakContainer;
    internal required Countdown m_breakCountdown;
    internal required HostFigure m_host;

    /// <summary>All that a dealer without a definition does not show.</summary>
    internal required Node[] m_business;

    [Inject]
    private readonly DrugDealerManager m_manager = null!;

    [Inject]
    private readonly DrugDealerService m_service = null!;

    [Inject]
    private readonly DrugDealerPersistence m_persistence = null!;

    [Inject]
    private readonly DrugDealerDealView.Factory m_cardFactory = null!;

    [Inject]
    private readonly DealerTill m_till = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly ISpeedUpManager m_speedUpManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    private readonly List<DrugDealerDealView> m_currentDrugDealerDeals = [];
    private int m_refreshTime;

    public required Button WantHelpButton { get; init; }

    /// <summary>The paper; it is there while the dealer neither rests nor has something to show.</summary>
    public required Node WantHelp { get; init; }
    public required ScrollView ScrollView { get; init; }
    public required Harvest Harvest { get; init; }

    /// <summary>The gems that restock now.</summary>
    public int Cost => m_speedUpManager.Cost(SpeedUpType.DRUG_DEALER, new Duration(seconds: SecondsLeft));

    private bool IsInBusiness => m_refreshTime > 0;
    private int SecondsLeft => (int)(m_persistence.DealsEndTime - m_timeManager.UtcNow).TotalSeconds;
    private Node NextRow => m_currentDrugDealerDeals.Count % 2 == 0 ? m_upperContainer : m_bottomContainer;

    public DrugDealerDealView? GetDealerSlot(int position) => m_currentDrugDealerDeals.ElementAtOrDefault(position);

    public int GetRefreshTime()
    {
        if (m_manager.ShouldOverrideRefreshTime)
            return m_manager.OverrideRefreshTime;
        if (m_manager.DrugDealerDefinitionData is { } definition)
            return definition.RefreshTime;
        Log.Error("DrugDealerScreen.GetRefreshTime: DrugDealerDefinitionData is empty.");
        return 0;
    }

    /// <param name="isDebug">Skips the payment.</param>
    public void SpeedUpDeals(ItemRequirement price, bool isDebug)
    {
        if (!isDebug)
        {
            Pay(price, ActionType.SpeedUp);
            m_signalBus.Fire(
                new OnPlayerSpeedUpDrugDealerSignal(m_till.CurrencyOf(price), price.Quantity, SecondsLeft)
            );
        }
        Restock();
    }

    /// <summary>Adds boxes for nothing.</summary>
    public void IncreaseDealerSlotAmount(int quantity)
    {
        for (var i = 0; i < quantity; i++)
            m_manager.AddNewSlot();
        Refresh();
    }

    public void RefreshWantHelpPaper()
    {
        var item = m_persistence.CurrentDealerItem;
        var isResting = item is null && !m_service.CheckHireBreakTime();
        WantHelp.SetActive(IsInBusiness && item is null && !isResting);
        m_fetchedItem.SetActive(item is not null);
        m_hireBreakContainer.SetActive(isResting);
        if (item is not null)
            m_fetchedItemImage.Sprite = m_assetService.GetItemSprite(item);
        if (isResting)
            m_breakCountdown.Run(m_persistence.HiringBreakTime);
    }

    /// <summary>Opens the products, and over them whatever stands between the player and a search.</summary>
    public void OnButtonWantHelpClicked()
    {
        m_screenManager.GetScreen<DrugDealerHireScreen>().Show();
        if (!m_service.CanHire() || !m_service.CheckHireBreakTime() || m_persistence.CurrentDealerItem is not null)
            m_screenManager.GetScreen<DrugDealerHiringScreen>().Show();
    }

    protected override void OnInit()
    {
        m_titleText.Text = m_service.Building.Model.Name;
        m_refreshTime = GetRefreshTime();
        Array.ForEach(m_business, part => part.SetActive(IsInBusiness));
        m_buySlotButton.Confirmed += IncreaseDealerSlot;
        m_speedUpButton.Confirmed += () => SpeedUpDeals(new((int)ItemID.Hard_Currency, m_speedUpButton.Price), false);
        WantHelpButton.Clicked += OnButtonWantHelpClicked;
        m_countdown.Ticked += () => m_speedUpButton.Price = Cost;
        m_breakCountdown.Finished += RefreshWantHelpPaper;
        Listen<OnPlayerBuyItemFromDrugDealerMarketSignal>(m_host.Cheer);
        Listen<OnPlayerbuyItemFromDealerContractSignal>(m_host.Cheer);
    }

    protected override void OnBeforeShow()
    {
        m_audioManager.PostEvent(s_musicStart, Node);
        if (!IsInBusiness)
            return;
        StartTimer();
        ScrollView.ScrollToStart();
        Refresh();
    }

    protected override void OnRefresh()
    {
        if (!IsInBusiness)
            return;
        LoadDeals();
        m_countdown.Run(m_persistence.DealsEndTime, TimeSpan.FromSeconds(m_refreshTime));
        m_speedUpButton.Price = Cost;
        m_buySlotButton.Price = m_manager.GetSlotPrice();
        m_buySlotContainer.SetParent(NextRow);
        m_buySlotContainer.MoveToFront();
        RefreshWantHelpPaper();
    }

    protected override void OnUpdate()
    {
        if (IsInBusiness && m_persistence.DealsEndTime < m_timeManager.UtcNow)
            Restock();
    }

    protected override void OnBeforeHide() => m_audioManager.PostEvent(s_musicStop, Node);

    // However long the player was away, the market restocks once and keeps its rhythm.
    private void StartTimer()
    {
        if (!m_persistence.HasDealsEndTime)
            ResetTimer(0);
        else if (m_persistence.DealsEndTime <= m_timeManager.UtcNow)
            Restock(overdue: -SecondsLeft % m_refreshTime);
    }

    private void ResetTimer(int overdue) =>
        m_persistence.SetDealsEndTime(m_timeManager.UtcNow.AddSeconds(m_refreshTime - overdue));

    private void Restock(int overdue = 0)
    {
        ResetTimer(overdue);
        m_service.ReplaceDeals();
        Refresh();
        if (IsShown())
            m_host.Wave();
    }

    private void LoadDeals()
    {
        InstantiateItems(
            m_persistence.DrugDealerDeals.Count,
            m_currentDrugDealerDeals,
            () => m_cardFactory.Create(NextRow)
        );
        foreach (var (card, deal) in m_currentDrugDealerDeals.Zip(m_persistence.DrugDealerDeals))
            card.SetDrugDealerDeal(deal);
    }

    private void IncreaseDealerSlot()
    {
        var price = new ItemRequirement(m_manager.GetItemIdToBuySlot(), m_manager.GetSlotPrice());
        Pay(price, ActionType.DrugDealerSlot);
        m_manager.AddNewSlot();
        m_signalBus.Fire(
            new OnPlayerBuySlotOnDrugDealerMarketSignal(m_till.CurrencyOf(price), price.Quantity, m_manager.SlotsAmount)
        );
        Refresh();
        ScrollView.NormalizedPosition = 1;
        m_host.Cheer();
    }

    private void Pay(ItemRequirement price, ActionType action) =>
        m_requirementService.Consume(price, new RequirementAnalyticsInfo(action, AnalyticsOrigin.DrugDealerDeal));
}
