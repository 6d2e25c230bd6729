using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Levels;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.Shop.Store.Cards;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Shop.Store;

/// <param name="OnBuyCallback">What the opener wanted to pay for. The store never runs it: the player taps again.</param>
internal sealed record IAPScreenController(Action? OnBuyCallback = null) : IScreenController;

/// <summary>Starling's shop: a row of cabinets, one for each store group, behind that of the running offers.</summary>
internal sealed partial class IAPScreen : UIScreen<IAPScreenController>
{
    private const string SPECIAL_OFFER = "special_offer";
    private const string OFFER_GROUP_KEY = "offers";
    private const string AD_MIN_LEVEL_KEY = "world_ad_min_level";

    internal required Node m_packagesContainer;
    internal required ToggleGroup m_toggleGroup;
    internal required Button m_adBox;
    internal required HostFigure m_host;
    internal required Label m_greeting;

    private readonly List<InappGroup> m_inappGroups = [];
    private readonly List<IAPScreenTab> m_spawnedTabs = [];
    private readonly List<IAPScreenSpecialOfferItem> m_offerItems = [];

    [Inject]
    private readonly Container m_container = null!;

    [Inject]
    private readonly IAPScreenItemFactory m_itemFactory = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly IIAPManager m_iapManager = null!;

    [Inject]
    private readonly IAPService m_iapService = null!;

    [Inject]
    private readonly IAPPersistence m_persistence = null!;

    [Inject]
    private readonly IAdvertiseManager m_advertiseManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    private InappGroup? m_offerGroup;
    private IAPScreenPanel? m_rewardedADsPanel;
    private bool m_inappsSpawned;

    public required HUDIndependentView SoftCurrencyView { get; init; }
    public required HUDIndependentView HardCurrencyView { get; init; }

    public bool IsAdOffersAvailable() =>
        m_playerManager.CurrentLevel >= m_settings.Get("ADS", AD_MIN_LEVEL_KEY, 0)
        && m_advertiseManager.CanShowAdPlacement(IAPScreenRewardedAdsItem.PLACEMENT);

    public void RefreshOffers()
    {
        ClearOffers();
        SpawnOffers();
        CreateTabs();
    }

    protected override void OnInit()
    {
        m_adBox.Clicked += () => ScrollToItem(m_rewardedADsPanel!);
        Listen<OnSpecialOfferFinishedSignal>(OnSpecialOfferFinished);
    }

    protected override void OnBeforeShow()
    {
        if (!m_inappsSpawned)
            SpawnInapps();
        RefreshOffers();
        m_groupsScroll.ScrollToStart();
        Greet();
        ListenWhileShown<OnProductPurchaseSuccessSignal>(m_host.Cheer);
        ListenWhileShown<OnFreeProductCollectedSignal>(() =>
        {
            m_host.Cheer();
            Greet();
        });
    }

    protected override void OnAfterHide()
    {
        ClearOffers();
        m_iapService.ScheduleAllStartedTimedProductsOnLoad();
    }

    private static void Remove(Node node)
    {
        // The layout must not count it for the rest of the frame.
        node.SetActive(false);
        node.Destroy();
    }

    /// <summary>The mark at a purse tells of something free, which need not lie on the shelf that the purse leads to.</summary>
    private void Greet() =>
        m_greeting.Text = m_spawnedTabs.Find(tab => tab.HasNotification) is { } tab
            ? m_i18N.Get("screen.iap.greeting_free", tab.Title)
            : m_i18N.Get("screen.iap.greeting");

    private void SpawnInapps()
    {
        m_inappsSpawned = true;
        foreach (var product in m_iapManager.AllProducts.Where(product => m_iapService.IsActiveStore(product.Store)))
        {
            if (m_assetService.GetIAPScreenPanelSpecial(product.StoreGroup) is not { } special)
                AddToCommonPanel(product);
            else if (!product.IsAdFunded || m_advertiseManager.IsAdActiveFromFirebase(product.RequirementID))
                AddSpecialPanel(product, special);
        }
    }

    private void AddSpecialPanel(IAPStoreProduct product, Func<Node> template)
    {
        var panel = AddGroup(product.StoreGroup, template).GroupParent;
        panel.Initialize(product);
        panel.IAPScreenItemBase!.Initialize(m_groupsScroll, product);
        if (product.IsAdFunded)
            m_rewardedADsPanel = panel;
    }

    private void AddToCommonPanel(IAPStoreProduct product)
    {
        var known = m_inappGroups.Find(group => group.GroupID == product.StoreGroup);
        var group = known ?? AddGroup(product.StoreGroup, IAPScreenPanel.Template);
        if (m_itemFactory.GetIAPScreenItem(product.StoreGroup, group.GroupParent.m_itemContent) is not { } card)
        {
            RemoveGroup(group);
            return;
        }
        group.GroupParent.Initialize(product);
        card.Initialize(m_groupsScroll, product);
    }

    private InappGroup AddGroup(string groupId, Func<Node> template, bool isFirst = false)
    {
        var group = new InappGroup(groupId, m_container.Instantiate<IAPScreenPanel>(template(), m_packagesContainer));
        m_inappGroups.Insert(isFirst ? 0 : m_inappGroups.Count, group);
        if (isFirst)
            group.GroupParent.Node.SiblingIndex = 0;
        return group;
    }

    private void RemoveGroup(InappGroup group)
    {
        m_inappGroups.Remove(group);
        Remove(group.GroupParent.Node);
    }

    private void SpawnOffers()
    {
        var offers = m_persistence
            .RunningSpecialOffers.OrderBy(running => running.EndDate)
            .Select(running => m_iapManager.GetIAPSpecialOfferDataByID(running.ID))
            .OfType<IAPSpecialOfferData>()
            .Where(offer =>
                offer is { IsPopUp: false, IAPData: not null } && m_iapService.IsActiveSpecialOfferStore(offer.Store)
            )
            .Take(m_settings.Get("General", "simultaneous_special_offers", 4));
        foreach (var offer in offers)
        {
            m_offerGroup ??= AddGroup(OFFER_GROUP_KEY, IAPScreenPanel.Template, isFirst: true);
            var card = m_itemFactory.GetIAPScreenItem(SPECIAL_OFFER, m_offerGroup.GroupParent.m_itemContent)!;
            card.Initialize(m_groupsScroll, offer);
            m_offerItems.Add((IAPScreenSpecialOfferItem)card);
        }
        m_offerGroup?.GroupParent.SetGroup(OFFER_GROUP_KEY);
    }

    private void ClearOffers()
    {
        if (m_offerGroup is null)
            return;
        m_itemFactory.DeleteGroup(SPECIAL_OFFER);
        m_offerItems.Clear();
        RemoveGroup(m_offerGroup);
        m_offerGroup = null;
    }

    private void OnSpecialOfferFinished(OnSpecialOfferFinishedSignal signal)
    {
        if (m_offerItems.Exists(card => card.Product.Key == signal.SpecialOfferKey))
            RefreshOffers();
    }

    private void CreateTabs()
    {
        m_spawnedTabs.ForEach(tab => Remove(tab.Node));
        m_spawnedTabs.Clear();
        foreach (var (groupId, panel) in m_inappGroups)
        {
            var tab = m_container.Instantiate<IAPScreenTab>(IAPScreenTab.Template(), m_toggleGroup.Node);
            tab.InitializeTab(groupId, panel, m_toggleGroup, OnTabChanged);
            m_spawnedTabs.Add(tab);
        }

        // A glide that went on would end with none of the new tabs chosen.
        StopGliding();
        m_followedPosition = null;
    }

    private void OnTabChanged(IAPScreenPanel target, bool byUser)
    {
        if (byUser)
            ScrollToItem(target);
        m_adBox.Node.SetActive(m_rewardedADsPanel is not null && target != m_rewardedADsPanel && IsAdOffersAvailable());
    }

    /// <summary>A panel, and the tab of the same index.</summary>
    private sealed record InappGroup(string GroupID, IAPScreenPanel GroupParent);
}
