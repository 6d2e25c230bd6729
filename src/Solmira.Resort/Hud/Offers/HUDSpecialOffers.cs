using Solmira.Resort.Shop.Chains;
using Solmira.Resort.Shop.Offers;
using Solmira.Resort.Shop.PiggyBank;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Hud.Offers;

/// <summary>The column at the right edge: the piggy bank, and an entry for each pop-up offer and chain offer that is running.</summary>
internal sealed partial class HUDSpecialOffers : HUDWidget
{
    private const string SERVER_SIDE_LIMIT_KEY = "server_side_offers_limit";
    private const int ENTRIES_IN_VIEW = 3;
    private const float AT_THE_END = 0.01f;

    internal required ScrollView m_scrollRect;
    internal required Node m_shadowBackground;
    internal required Node m_upperArrow;
    internal required Node m_bottomArrow;
    internal required HUDPiggyBank m_hudPiggyBank;

    [Inject]
    private readonly IAPPersistence m_persistence = null!;

    [Inject]
    private readonly ChainOfferPersistence m_chainPersistence = null!;

    [Inject]
    private readonly IAPService m_iapService = null!;

    [Inject]
    private readonly IIAPManager m_iapManager = null!;

    [Inject]
    private readonly OfferReminder m_reminder = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    private readonly List<HUDSpecialOffer> m_specialOffers = [];
    private readonly List<HUDChainOffer> m_chainOffers = [];
    private readonly Stack<HUDSpecialOffer> m_specialOfferPooling = [];
    private readonly Stack<HUDChainOffer> m_chainOffersPooling = [];
    private int m_serverSideOffersLimit;

    /// <summary>An offer that is no pop-up is a card of the store, and gets no entry.</summary>
    public HUDSpecialOffer? StartSpecialOffer(SpecialOffer offer, IAPSpecialOfferData data)
    {
        RemoveSpecialOfferHUD(offer.Key);
        if (!data.IsPopUp)
            return null;
        var entry = Take(m_specialOffers, m_specialOfferPooling, HUDSpecialOffer.Template);
        entry.SetSpecialOffer(offer, data);
        RefreshServerSideOffersLimit();
        SetScrollState();
        return entry;
    }

    public void AddChainOfferHUD(string key)
    {
        RemoveChainOfferHUD(key);
        if (m_chainPersistence.GetChainOfferActive(key) is { } offer)
            Take(m_chainOffers, m_chainOffersPooling, HUDChainOffer.Template).SetChainOffer(offer);
        SetScrollState();
    }

    public void RemoveChainOfferHUD(string key)
    {
        Release(GetChainOfferHUD(key), m_chainOffers, m_chainOffersPooling);
        SetScrollState();
    }

    public HUDChainOffer? GetChainOfferHUD(string key) => m_chainOffers.Find(entry => entry.ChainOffer.Key == key);

    /// <summary>Of the offers that the server has granted, only the newest few show.</summary>
    public void RefreshServerSideOffersLimit()
    {
        var entries = m_specialOffers.FindAll(entry => entry.CurrentOffer.IsServerSide);
        foreach (var (place, entry) in entries.Index())
            if (place < entries.Count - m_serverSideOffersLimit)
                entry.Invisible();
            else
                entry.Visible();
    }

    public void SetScrollState()
    {
        var total =
            m_specialOffers.Count(entry => entry.IsVisible) + m_chainOffers.Count + (m_hudPiggyBank.CanShow ? 1 : 0);
        m_scrollRect.Interactable = total > ENTRIES_IN_VIEW;
        m_shadowBackground.SetActive(m_scrollRect.Interactable);
        if (!m_scrollRect.Interactable)
            m_scrollRect.ScrollToStart();
        SetScrollArrowState();
    }

    protected override void OnLateUpdate()
    {
        if (m_scrollRect.Interactable)
            SetScrollArrowState();
    }

    protected override void Wire()
    {
        m_serverSideOffersLimit = m_settings.Get("", SERVER_SIDE_LIMIT_KEY, 3);
        Listen<OnSpecialOfferStartedSignal>(OnSpecialOfferStarted);
        Listen<OnSpecialOfferFinishedSignal>(signal => RemoveSpecialOfferHUD(signal.SpecialOfferKey));
        Listen<OnPiggyBankAppearedSignal>(CheckPiggyBank);
        Listen<OnPiggyBankFinishedSignal>(CheckPiggyBank);
        Listen<OnChainOfferStartedSignal>(signal => AddChainOfferHUD(signal.ChainOffer.Key));
        Listen<OnChainOfferFinishedSignal>(signal => RemoveChainOfferHUD(signal.ChainOffer.Key));
        CheckPiggyBank();
        InitializeSpecialOfferHUDs();
        foreach (var offer in m_chainPersistence.ActiveChainOffers)
            AddChainOfferHUD(offer.Key);
        Visible();
    }

    private static void Release<T>(T? entry, List<T> inUse, Stack<T> pool)
        where T : HUDOfferEntry
    {
        if (entry is null)
            return;
        entry.StopTimer();
        entry.Invisible();
        inUse.Remove(entry);
        pool.Push(entry);
    }

    /// <summary>One arrow at a time: down, until there is no further to go.</summary>
    private void SetScrollArrowState()
    {
        var isAtBottom = m_scrollRect.NormalizedPosition <= AT_THE_END;
        m_upperArrow.SetActive(m_scrollRect.Interactable && isAtBottom);
        m_bottomArrow.SetActive(m_scrollRect.Interactable && !isAtBottom);
    }

    private T Take<T>(List<T> inUse, Stack<T> pool, Func<Node> template)
        where T : HUDOfferEntry
    {
        inUse.Add(pool.TryPop(out var spare) ? spare : m_scrollRect.Content.Spawn<T>(template()));
        return inUse[^1];
    }

    /// <summary>Drops what is over or unknown, and reminds of the pop-up that ends soonest, unless it is being bought.</summary>
    private void InitializeSpecialOfferHUDs()
    {
        foreach (var offer in Enumerable.Reverse(m_persistence.RunningSpecialOffers).ToList())
        {
            var isOver = !offer.IsEndless && offer.EndDate <= m_timeManager.UtcNow;
            if (m_iapManager.GetIAPSpecialOfferDataByID(offer.ID) is not { } data || isOver)
                m_persistence.RemoveSpecialOffer(offer.ID);
            else if (m_iapService.IsActiveSpecialOfferStore(data.Store))
                StartSpecialOffer(offer, data);
        }
        var soonest = m_specialOffers
            .Where(entry => entry.Data.UniqueKey != m_persistence.UniqueKey)
            .MinBy(entry => entry.CurrentOffer.EndDate);
        if (soonest is not null)
            m_reminder.Remind(soonest.OnOpenButtonClicked);
    }

    private void OnSpecialOfferStarted(OnSpecialOfferStartedSignal signal)
    {
        if (m_persistence.GetSpecialOfferByID(signal.Id) is { } offer)
            StartSpecialOffer(offer, signal.Offer);
    }

    private void RemoveSpecialOfferHUD(string key)
    {
        Release(m_specialOffers.Find(entry => entry.CurrentOffer.Key == key), m_specialOffers, m_specialOfferPooling);
        RefreshServerSideOffersLimit();
        SetScrollState();
    }

    private void CheckPiggyBank()
    {
        m_hudPiggyBank.CheckRunningPiggyBank();
        SetScrollState();
    }
}
