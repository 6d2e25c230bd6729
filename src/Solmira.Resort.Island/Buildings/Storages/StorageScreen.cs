/*
 * Shows the stored items of one tab at a time, with the fill level and the upgrade of that tab's
 * building. A tab change marks the tab's goods as seen, picks the building, loads the crates and
 * refreshes texts and badges; storage signals repeat only the loading and refreshing. These steps
 * share m_currentTab, m_itemIds and m_storageBuilding, so the lists must be loaded before the
 * badges are counted. The upgrade button leads to another screen, after which the player is
 * brought back to the same tab.
 */
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Tabs;

namespace Solmira.Resort.Buildings.Storages;

/// <summary>
/// The barn: what the player keeps, a tab for each storage. It opens on the warehouse, or on what has just been enlarged.
/// </summary>
internal sealed partial class StorageScreen : TabbedScreen<IStorageScreenController>
{
    /// <summary>
    /// The building whose click handler is called to open this screen again after an upgrade.
    /// </summary>
    private const string STORAGE_PLACEBO_MODEL_KEY = "storage_placebo";

    /// <summary>By <see cref="StorageItemCategory"/>. The key names the tab's texts, its icon and its building.</summary>
    private static readonly (string Key, ItemType Kind)[] s_tabs =
    [
        (StorageKeys.WAREHOUSE, ItemType.BUD),
        (StorageKeys.SHED, ItemType.FACTORY_PRODUCT),
        ("special", ItemType.RELIC),
    ];

    internal required Label m_storageText;
    internal required ProgressBar m_spaceSlider;
    internal required Node m_emptyStorageText;
    internal required Button m_upgradeButton;
    internal required Label m_upgradeText;
    internal required Label m_subtitle;
    internal required ScrollView m_scrollView;
    internal required Node m_grid;
    internal required HostFigure m_host;
    internal required EnlargementNotice m_enlargement;

    /// <summary>Throws away what the other tabs hold, so it is not there beside the relics.</summary>
    internal required Node m_broom;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly StorageItem.Factory m_itemFactory = null!;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    /// <summary>
    /// The crates now on the shelves, all of the open tab. Cleared whenever they go back to the
    /// factory's pool.
    /// </summary>
    private readonly List<StorageItem> m_cells = [];

    /// <summary>What each tab held when the items were last loaded.</summary>
    private readonly int[][] m_itemIds =
    [
        [],
        [],
        [],
    ];
    /// <summary>
    /// Index into both s_tabs and m_itemIds. It comes from the button's EnumIndex, so the two
    /// arrays must keep the order of StorageItemCategory.
    /// </summary>
    private int m_currentTab;

    /// <summary>Null on the tab of relics.</summary>
    private IBuilding? m_storageBuilding;

    private ItemType CurrentKind => s_tabs[m_currentTab].Kind;

    protected override void OnInit()
    {
        CreateTabs<StorageItemCategory>();
        foreach (var button in TabButtons.OfType<TabButton>())
            button.SetIcon(s_tabs[button.EnumIndex].Key);
        m_upgradeButton.Clicked += OnUpgradeButtonClicked;
        Listen<OnStorageAddItemSignal>(Reload);
        Listen<OnStorageRemoveItemSignal>(Reload);
        Listen<OnStorageClearItemsSignal>(Reload);
        Listen<StoragesRewardClaimedSignal>(m_host.Cheer);
    }

    protected override void OnEnable() => m_storageManager.EventItemsRemoved += Hide;

    protected override void OnDisable() => m_storageManager.EventItemsRemoved -= Hide;

    protected override void OnBeforeShow() => SetActiveTab(StorageItemCategory.Warehouse);

    /// <summary>
    /// Reload keeps the tab and the scroll position and marks nothing as seen, unlike a tab change.
    /// </summary>
    protected override void OnRefresh() => Reload();

    protected override void OnAfterHide()
    {
        DeactivateCells();
        // OnTabChanged marks whatever these lists hold before it loads them. Emptied here, they
        // let the screen open on the warehouse without marking its goods, so new ones still show
        // on the badge.
        Array.Fill(m_itemIds, []);
    }

    protected override void OnTabChanged(ITabButton nextActiveTab)
    {
        m_currentTab = nextActiveTab.EnumIndex;
        // Runs before LoadItems, so it marks what the badge was counting, and before
        // CheckNotification, which then drops that badge.
        foreach (var id in Unseen(m_currentTab))
            m_storageManager.AddViewedItem(id);

        var key = s_tabs[m_currentTab].Key;
        m_storageBuilding = CurrentKind == ItemType.RELIC ? null : m_buildingService.FetchFirstBuildingByModelKey(key);
        // The tab of relics has no building, so the controller keeps that of the tab before.
        Controller.Building = m_storageBuilding ?? Controller.Building;
        m_subtitle.Text = m_i18N.Get($"screen.storage.{key}.subtitle");
        m_broom.SetActive(m_storageBuilding is not null);
        LoadItems();
        m_scrollView.ScrollToStart();
        m_signalBus.Fire(new OnTabChangeSignal(nextActiveTab));
        UpdateTexts();
        CheckNotification();
    }

    private void Reload()
    {
        // After hiding, the crates are back in the pool and the lists are empty. A signal that
        // comes then must not fill them again.
        if (!IsShown())
            return;
        LoadItems();
        UpdateTexts();
        CheckNotification();
    }

    private void LoadItems()
    {
        DeactivateCells();
        // Loads the ids of all tabs, though only one is shown, because CheckNotification counts
        // the unseen items of each.
        for (var tab = 0; tab < s_tabs.Length; tab++)
            m_itemIds[tab] = m_storageManager.GetItemsId(s_tabs[tab].Kind);
        // Smallest stacks come first: amounts of 12, 3 and 7 are shown as 3, 7, 12.
        foreach (var id in m_itemIds[m_currentTab].OrderBy(m_storageManager.GetItemAmount))
            m_cells.Add(m_itemFactory.Create(m_grid, id));
    }

    /// <summary>
    /// Deactivating is what frees the crates for the factory, so this has to come before new ones
    /// are created, or the pool would grow with each load.
    /// </summary>
    private void DeactivateCells()
    {
        DeactivateItems(0, m_cells);
        m_cells.Clear();
    }

    private void UpdateTexts()
    {
        var total = m_storageManager.GetTotalByType(CurrentKind);
        // A capacity of 0 means no limit: the bar is hidden and the text says so.
        var capacity = m_storageManager.GetStorageCapacity(CurrentKind);
        m_emptyStorageText.SetActive(total < 1);
        m_storageText.Text = capacity == 0 ? m_i18N.Get("screen.storage.unlimited") : $"{total:N0}/{capacity:N0}";
        m_spaceSlider.Node.SetActive(capacity != 0);
        // The check for 0 avoids the division. With 150 of 200 the bar stands at 0.75; with 230 of
        // 200 it is held at 1.
        m_spaceSlider.Jump(capacity == 0 ? 0 : MathX.Clamp01((float)total / capacity));
        // The danger colour starts at exactly full, not only beyond it.
        m_spaceSlider.Fill.Sprite = Theme.Piece("bar", total < capacity ? ButtonStyle.Primary : ButtonStyle.Danger);

        m_enlargement.Show(FindUpgradingStorage());
        m_upgradeButton.Node.SetActive(m_storageBuilding is { IsUpgrading: false } && m_storageBuilding.HasUpgrade());
        if (m_storageBuilding is not { } building)
            return;
        m_upgradeButton.Dress(building.CanUpgrade() ? ButtonStyle.Primary : ButtonStyle.Secondary);
        // Names the capacity that the next level would give: at level 3, that of level 4.
        m_upgradeText.Text = m_i18N.Get(
            $"button.upgrade.{building.ModelKey}",
            m_storageManager.GetStorageCapacityByLevel(CurrentKind, building.Level + 1)
        );
    }

    /// <summary>That of the open tab before the other.</summary>
    private IBuilding? FindUpgradingStorage() =>
        m_storageBuilding is { IsUpgrading: true }
            ? m_storageBuilding
            : new[] { StorageKeys.SHED, StorageKeys.WAREHOUSE }
                .Select(key => m_buildingService.FetchFirstBuildingByModelKey(key))
                .FirstOrDefault(storage => storage.IsUpgrading);

    private void CheckNotification()
    {
        // Counts kinds of items, not pieces: three new items show 3, however large their stacks
        // are.
        foreach (var button in TabButtons)
            if (Unseen(button.EnumIndex).Length is > 0 and var count)
                button.ShowNotification($"{count}");
            else
                button.HideNotification();
    }

    private int[] Unseen(int tab) => [.. m_itemIds[tab].Except(m_storageManager.ViewedItems)];

    private void OnUpgradeButtonClicked()
    {
        // UpdateTexts hides the button in these cases, but the building may have changed since it
        // last ran. A tab without a building ends in the first branch too, because null is not
        // true.
        if (m_storageBuilding?.HasUpgrade() != true)
            m_announcer.RefuseVerbatim("Max level achieved");
        else if (m_storageBuilding.IsUpgrading)
            m_announcer.RefuseVerbatim("Already upgrading!");
        else
        {
            m_screenManager
                .GetScreen<UpgradeBuildingScreen>()
                .Show(
                    new(m_storageBuilding, OnUpgradeComplete, startUpgradeAutomatically: true, isUpgradeMode: true),
                    onAfterHide: Return
                );
            Hide();
        }
    }

    /// <summary>Whoever only had a look at the price comes back, unless something else has opened since.</summary>
    private void Return()
    {
        // With a screen still on the stack the player has gone elsewhere and is left there.
        if (m_screenManager.ScreenStackCount == 0)
            OnUpgradeComplete();
    }

    // A tap on the barn brings the player back here. To select the open tab again would mark its goods as seen.
    private void OnUpgradeComplete()
    {
        // Kept in a local because reopening runs OnBeforeShow, which sets m_currentTab to the
        // warehouse. From the shed, 1 then differs from 0 and the shed is selected again; from the
        // warehouse nothing more is done.
        var tab = m_currentTab;
        m_buildingService.FetchFirstBuildingByModelKey(STORAGE_PLACEBO_MODEL_KEY).Behaviour.OnViewClick(Vector2.Zero);
        if (tab != m_currentTab)
            SetActiveTab(TabButtons[tab]);
    }
}
