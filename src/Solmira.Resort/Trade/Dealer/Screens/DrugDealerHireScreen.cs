using Solmira.Common.Tutorial;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Tabs;

namespace Solmira.Resort.Trade.Dealer.Screens;

internal enum DrugDealerHireTabType
{
    ALL,
    WAREHOUSE,
    SHED,
    RUINS,
}

/// <summary>The products that a hired dealer can be sent for.</summary>
internal sealed partial class DrugDealerHireScreen : TabbedScreen<IScreenController>
{
    private static readonly string[] s_tabIcons = ["all", "warehouse", "shed", "ruin"];

    internal required Node m_selection;
    internal required ItemView m_selectedItem;
    internal required Label m_itemNameText;
    internal required Node m_selectText;
    internal required Label m_contractText;
    internal required Countdown m_contractCountdown;

    [Inject]
    private readonly IRuinsGoods m_ruins = null!;

    [Inject]
    private readonly DrugDealerHiringManager m_hiringManager = null!;

    [Inject]
    private readonly DrugDealerService m_service = null!;

    [Inject]
    private readonly DrugDealerPersistence m_persistence = null!;

    [Inject]
    private readonly DrugDealerItemView.Factory m_cellFactory = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    private readonly Dictionary<IItem, DrugDealerItemView> m_createdItemsView = [];
    private List<IItem> m_availableItems = [];
    private IItem? m_currentItem;

    public required Button SearchButton { get; init; }
    public required ScrollView ItemsViewport { get; init; }
    public required Node ItemHireContainer { get; init; }
    public IReadOnlyDictionary<IItem, DrugDealerItemView> CreatedItemsView => m_createdItemsView;

    private bool MaySearch => m_service.CanHire() || m_tutorialManager.IsTutorialActive();

    public static string GetIconTypeName(int index) => s_tabIcons.ElementAtOrDefault(index) ?? "";

    public bool IsTabUnlocked(int index) => index != (int)DrugDealerHireTabType.RUINS || m_ruins.IsRuinsUnlocked();

    public void SelectItem(IItem? item)
    {
        m_currentItem = item;
        foreach (var (product, cell) in m_createdItemsView)
            cell.SetOutline(product == item);
        m_selectText.SetActive(item is null);
        m_selection.SetActive(item is not null);
        m_selectedItem.Construct(new ItemViewParam(item, DisableBG: true));
        m_itemNameText.Text = item?.Name ?? "";
        RefreshTimer();
    }

    /// <summary>Shows what is left of the contract. A single one has no clock.</summary>
    public void RefreshTimer()
    {
        var isSingle = m_persistence.SingleContractActiveState;
        var state =
            isSingle ? "single"
            : m_service.CanHire() ? "running"
            : "over";
        m_contractText.Text = m_i18N.Get($"screen.drug_dealer_hire.contract_{state}");
        m_contractCountdown.Node.SetActive(!isSingle);
        if (m_service.CanHire())
            m_contractCountdown.Run(m_persistence.HiringTime);
        else
            m_contractCountdown.Show(TimeSpan.Zero);
        SearchButton.AllowIf(
            m_currentItem is not null && MaySearch,
            MaySearch ? "greyed.no_item_chosen" : "greyed.no_contract"
        );
    }

    protected override void OnInit()
    {
        CreateTabs<DrugDealerHireTabType>();
        foreach (var tab in TabButtons.OfType<TabButton>())
        {
            tab.SetIcon(GetIconTypeName(tab.EnumIndex));
            tab.Node.SetActive(IsTabUnlocked(tab.EnumIndex));
        }
        SearchButton.Clicked += OnSearchButonClicked;
        m_contractCountdown.Format = static left => left > TimeSpan.Zero ? left.FormatTimeWithZeros() : "00:00:00";
        m_contractCountdown.Finished += RefreshTimer;
    }

    protected override void OnBeforeShow()
    {
        m_availableItems = m_hiringManager.GetHiringItems();
        SetActiveTab(DrugDealerHireTabType.ALL);
        SelectItem(null);
    }

    protected override void OnBeforeHide() => m_screenManager.GetScreen<DrugDealerScreen>().RefreshWantHelpPaper();

    protected override void OnTabChanged(ITabButton nextActiveTab)
    {
        DeactivateItems(0, m_createdItemsView.Values);
        LoadItems((DrugDealerHireTabType)nextActiveTab.EnumIndex);
        ItemsViewport.ScrollToStart();
    }

    private static bool IsUnder(DrugDealerHireTabType category, ItemType type) =>
        category switch
        {
            DrugDealerHireTabType.WAREHOUSE => type is ItemType.BUD,
            DrugDealerHireTabType.SHED => type is ItemType.FACTORY_PRODUCT or ItemType.WEED_MILL_ITEM,
            DrugDealerHireTabType.RUINS => type is ItemType.RUINS or ItemType.RUINS_MATERIAL,
            _ => true,
        };

    private void LoadItems(DrugDealerHireTabType category)
    {
        foreach (var item in m_availableItems.Where(item => IsUnder(category, item.ItemType)))
            ShowItem(item);
    }

    private void ShowItem(IItem item)
    {
        if (!m_createdItemsView.TryGetValue(item, out var cell))
        {
            m_createdItemsView[item] = cell = m_cellFactory.Create(ItemHireContainer);
            cell.SetDrugDealerItem(item);
        }
        cell.Node.SetActive(true);
        cell.Node.MoveToFront();
    }

    private void OnSearchButonClicked()
    {
        if (!MaySearch)
            return;
        m_signalBus.Fire(new OnPlayerClicksSearchButtonOnDrugDealerSignal());
        m_persistence.SetCurrentDealerItem(m_currentItem);
        m_screenManager.GetScreen<DrugDealerHiringScreen>().Show();
    }
}
