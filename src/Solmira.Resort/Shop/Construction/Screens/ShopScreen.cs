using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Editing;
using Solmira.Resort.UI.Tabs;

namespace Solmira.Resort.Shop.Construction.Screens;

/// <summary>The construction shop: first its categories, then the cards of one. Open it with <c>ShowScreenOnTab</c>.</summary>
internal sealed partial class ShopScreen : TabbedScreen<ShopScreenController>
{
    internal required ScrollView m_scrollRect;
    internal required string[] m_categoryBuildingModelKeys;
    internal required Button m_backToCategoryButton;
    internal required Node m_categoryPanel;
    internal required Node m_shopPanel;
    internal required Label m_titleText;
    internal required Node m_decorationsFilterTabContent;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly ShopItemService m_shopItemService = null!;

    [Inject]
    private readonly ShopItemView.Factory m_shopItemViewFactory = null!;

    [Inject]
    private readonly WorldManager m_worldManager = null!;

    private readonly List<ShopItemView> m_cards = [];
    private List<TabButtonShopVariant> m_tabs = [];
    private List<ShopFilterTab> m_decorationCategoryTabs = [];
    private ShopItemCategory m_activeCategory;
    private bool m_isOutOfTheWay;

    public ScrollView Scroll => m_scrollRect;
    public IReadOnlyList<TabButtonShopVariant> Tabs => m_tabs;
    public IReadOnlyList<ShopFilterTab> DecorationCategoryTabs => m_decorationCategoryTabs;
    public ShopDecorationFilters LastFilterSelected { get; private set; } = ShopDecorationFilters.Park;

    public bool HasBuildingStored(int buildingID) => m_shopItemService.HasBuildingStored(buildingID);

    public override bool TakeBackKey()
    {
        if (!m_shopPanel.IsActiveSelf)
            return base.TakeBackKey();
        BackToCategorySection();
        return true;
    }

    protected override void OnInit() => m_backToCategoryButton.Clicked += BackToCategorySection;

    protected override void OnBeforeShow()
    {
        if (m_tabs is [])
        {
            InitializeCategoryItemViews();
            LoadDecorationTabFilters();
        }
        UpdateCategoryInfos();
        CheckForDecorationsNotifications();
    }

    protected override void OnAfterHide() => m_shopItemService.NewItemsQuantity();

    protected override void OnTabChanged(ITabButton nextButton)
    {
        if (Controller.ForceShowCategoryScreen)
        {
            Controller.SetForceCategoryShowOff();
            BackToCategorySection();
            return;
        }
        m_activeCategory = ((TabButtonShopVariant)nextButton).MyShopItemCategory;
        ShowSection(isShop: true, $"shop.category.{m_activeCategory}");
        CreateShopItemsForSelectedTab();

        var hasFilters = m_activeCategory == ShopItemCategory.Decorations;
        m_decorationsFilterTabContent.SetActive(hasFilters);
        if (hasFilters)
            ForceFilterTabChange(LastFilterSelected);
        else
            ShowCards(CanShow);
        if (m_finishShow)
            nextButton.HideNotification();
        m_signalBus.Fire(new OnTabChangeSignal(nextButton));
    }

    // While a building is being placed, the shop must neither hide the map nor take its clicks.
    protected override void OnLateUpdate()
    {
        if (!m_isOutOfTheWay && !m_worldManager.IsInEditMode)
            return;
        m_isOutOfTheWay = m_worldManager.IsInEditMode;
        CanvasGroup.Alpha = m_isOutOfTheWay ? 0 : 1;
        CanvasGroup.BlocksPointer = !m_isOutOfTheWay;
        CanvasGroup.Interactable = !m_isOutOfTheWay && !IsClosing;
    }

    private void InitializeCategoryItemViews()
    {
        m_tabs = [.. TabButtons.Cast<TabButtonShopVariant>()];
        foreach (var (index, tab) in m_tabs.Index())
            tab.Initialize(SetActiveTab, m_categoryBuildingModelKeys[index], (ShopItemCategory)index);
    }

    private void LoadDecorationTabFilters()
    {
        m_decorationCategoryTabs = m_decorationsFilterTabContent.FindAll<ShopFilterTab>(includeInactive: true);
        foreach (var (index, tab) in m_decorationCategoryTabs.Index())
            tab.Initialize(OnFilterTabChanged, (ShopDecorationFilters)index);
    }

    private void UpdateCategoryInfos()
    {
        foreach (var tab in m_tabs)
        {
            if (m_shopItemService.GetQuantityByCategory(tab.MyShopItemCategory) > 0)
                tab.ShowNotification(
                    m_i18N.Get(
                        m_shopItemService.MarkFor(m_shopItemManager.GetShopItemsByCategory(tab.MyShopItemCategory))
                    )
                );
            else
                tab.HideNotification();
            tab.UpdateVisibility();

            // A category may list nothing but the map's own buildings, and would open on an empty row.
            if (!m_shopItemManager.GetShopItemsByCategory(tab.MyShopItemCategory).Any(CanShow))
                tab.Hide();
        }
    }

    private void CheckForDecorationsNotifications()
    {
        foreach (var (index, tab) in m_decorationCategoryTabs.Index())
            tab.UpdateNotificationState(
                m_shopItemManager
                    .GetShopItemsByFilter((ShopDecorationFilters)index)
                    .Count(m_shopItemService.NeedNotificationNewItem)
            );
    }

    private void CreateShopItemsForSelectedTab()
    {
        var items = m_shopItemManager.GetShopItemsByCategory(m_activeCategory);
        InstantiateItems(items.Count, m_cards, () => m_shopItemViewFactory.Create(m_scrollRect.Content));
        foreach (var (index, card) in m_cards.Index())
            card.ShopItemViewParam = index < items.Count ? new ShopItemViewParam(items[index]) : null;
    }

    private void OnFilterTabChanged(ShopDecorationFilters filter)
    {
        m_titleText.Text = m_i18N.Get($"screen.shopping.filter.{filter}");
        ShowCards(item => item.FilterCategory == filter && CanShow(item));
        m_signalBus.Fire<OnShopDecorationTabChangedSignal>();
        LastFilterSelected = filter;
    }

    private void ShowCards(Func<IShopItem, bool> isShown)
    {
        foreach (var card in m_cards)
            if (card.ShopItemViewParam is { } shown && isShown(shown.ShopItem))
                card.Show();
            else
                card.Hide();
        m_scrollRect.ScrollToStart();
    }

    private bool CanShow(IShopItem shopItem) =>
        ShopItemManager.s_ShouldShowAllBuidingsInTheShop
        || !m_shopItemService.IsHidden(shopItem)
            && (!m_shopItemService.IsOutOfSeason(shopItem) || HasBuildingStored(shopItem.BuildingId));

    private void BackToCategorySection()
    {
        m_signalBus.Fire<OnShopBackButtonClickedSignal>();
        ShowCards(_ => false);
        ShowSection(isShop: false, "screen.shopping.title");
    }

    private void ShowSection(bool isShop, string titleKey)
    {
        m_categoryPanel.SetActive(!isShop);
        m_shopPanel.SetActive(isShop);
        m_backToCategoryButton.Node.SetActive(isShop);
        m_titleText.Text = m_i18N.Get(titleKey);
    }
}
