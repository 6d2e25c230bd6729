using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Shop.Construction.Screens;

internal sealed record ShopItemViewParam(IShopItem ShopItem)
{
    /// <summary>The price.</summary>
    public List<ItemRequirement> ItemRequirements { get; } = [.. ShopItem.Requirements.OfType<ItemRequirement>()];
}

/// <summary>One building on sale. A tap on its button starts placing it; it is paid for once it stands.</summary>
internal sealed partial class ShopItemView : Component
{
    internal required CellList<RequirementView> m_reqViewContainer;
    internal required CellList<RequirementView> m_materials;
    internal required Node m_materialsLine;
    internal required Label m_holdings;
    internal required Countdown m_timerBar;

    [Inject]
    private readonly ShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly ShopItemService m_shopItemService = null!;

    [Inject]
    private readonly ShopPlacement m_placement = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly StorageBuilding m_storageBuilding = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly BuyMissingItemScreenController.Factory m_missingItems = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private IDisposable? m_followingStorage;
    private int m_limitAmount;

    public required Button BuyButton { get; init; }
    public required Button PlaceButton { get; init; }

    /// <summary>Setting it draws the card anew. A spare card has none.</summary>
    public ShopItemViewParam? ShopItemViewParam
    {
        get;
        set
        {
            field = value;
            if (value is not null)
                SetShopItem();
        }
    }

    public bool IsActive => Node.IsActiveSelf;
    public bool IsUnlocked => Stored > 0 || m_shopItemService.IsUnlocked(Item);
    public string ItemKey => m_shopItemManager.GetBuildingModelByShopItem(Item).Key;

    /// <summary>Whether there is room for another copy.</summary>
    public bool HasLimit => Owned < m_limitAmount;

    private IShopItem Item => ShopItemViewParam!.ShopItem;
    private List<ItemRequirement> Price => ShopItemViewParam!.ItemRequirements;
    private int Owned => m_shopItemManager.GetBuildingQuantity(Item.BuildingId);
    private bool IsTooDear => !m_placement.IsTutorialBuilding(Item) && Price.SummedItems().Any(IsShort);
    private int Stored => m_storageBuilding.GetStoredBuildingAmountById(Item.BuildingId);

    /// <summary>From now on the player has seen it.</summary>
    public void Show()
    {
        m_notificationImage.SetActive(m_shopItemService.NeedNotificationNewItem(Item));
        m_notificationText.Text = m_i18N.Get(m_shopItemService.MarkFor([Item]));
        m_shopItemService.AddViewedShopItem(Item.BuildingId, m_shopItemManager.GetLimit(Item));
        Node.SetActive(true);
        m_tooltipShower.SetInfo(m_subjects.Of(Item));
    }

    public void Hide() => Node.SetActive(false);

    public void UpdateRequirementViewColors()
    {
        foreach (var view in m_reqViewContainer.Shown.Concat(m_materials.Shown))
            view.UpdateTextColorByQuantity();
        if (ShopItemViewParam is null)
            return;
        DressBuyButton();
        ShowHoldings();
    }

    protected override void OnCreate()
    {
        BuyButton.Clicked += OnButtonClicked;
        PlaceButton.Clicked += OnButtonClicked;
        m_timerBar.Finished += Hide;
    }

    protected override void OnEnable() =>
        m_followingStorage = m_signalBus.Subscribe<OnStorageUpdateItemSignal>(UpdateRequirementViewColors);

    protected override void OnDisable() => m_followingStorage?.Dispose();

    private void CheckAndUpdateEventState()
    {
        var running = Array.Find(m_eventManager.GetCurrentEvents(), one => one.Data.Id == Item.EventID);
        m_timerBar.Node.SetActive(running is not null);
        if (running?.DateRange is { } dates)
            m_timerBar.Run(dates.End, dates.End - dates.Start);
    }

    private void OnButtonClicked()
    {
        if (Stored == 0 && !HasLimit)
            m_announcer.Refuse("floating_text.limit_reached");
        else if (Stored == 0 && IsTooDear)
            m_missingItems.Offer(Item.Requirements, OnButtonClicked, ActionType.ConstructionShop);
        else
            m_placement.AddNewIsoTileOnShop(Item);
    }

    private bool IsShort(ItemRequirement cost) => m_storageManager.GetItemAmount(cost.ItemId) < cost.Quantity;

    public sealed class Factory : Factory<Node, ShopItemView>
    {
        public override ShopItemView Create(Node parent) => Container.Instantiate<ShopItemView>(Template(), parent);
    }
}
