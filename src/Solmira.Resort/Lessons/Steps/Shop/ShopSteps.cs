using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Shop.Construction.Screens;
using Solmira.Resort.UI.Tabs;

namespace Solmira.Resort.Lessons.Steps.Shop;

/// <summary>Has a category of the construction shop opened: the one of the tutorial's building, if it is about one.</summary>
internal sealed class ClickOnShopTabTutorialStep(ShopItemCategory category) : TutorialStep<OnTabChangeSignal>
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    public PointerDirection PointerDirection { get; init; } = PointerDirection.Down;

    /// <summary>The building that the tutorial is about from now on, and that it therefore gives away.</summary>
    public string FreeBuildingKey { get; init; } = "";

    protected override void OnStart()
    {
        var wanted = category;
        if (TutorialManager.CurrentTutorialBuilding is "")
            TutorialManager.SetTutorialBuilding(FreeBuildingKey);
        else if (m_buildingService.GetBuildingModel(TutorialManager.CurrentTutorialBuilding) is { } model)
            wanted = m_shopItemManager.GetShopItemByBuildingId(model.Id)?.Category ?? category;

        var tabs = m_screenManager.GetScreen<ShopScreen>().Tabs;
        if (tabs.ElementAtOrDefault((int)wanted) is { Node.IsActive: true } tab)
            Point(new(tab.Picture, PointerDirection, PointerType.CURVE_ARROW), [tab.Node]);
        else
            GiveUp($"The shop does not show the category {wanted}");
    }
}

/// <summary>Scrolls the shop to a card, sees that the player can pay for it, and has it clicked.</summary>
/// <param name="itemNameKey">Empty for the building that the tutorial is about, which costs nothing.</param>
internal sealed class ClickOnShopItemTutorial(string itemNameKey = "") : TutorialStep<OnBuyShopItemSignal>
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly StorageBuilding m_storageBuilding = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    public PointerDirection PointerDirection { get; init; } = PointerDirection.Down;

    protected override void OnStart()
    {
        var (shop, key) = (
            m_screenManager.GetScreen<ShopScreen>(),
            itemNameKey is "" ? TutorialManager.CurrentTutorialBuilding : itemNameKey
        );
        if (!shop.IsShown())
            GiveUp("ShopScreen was not open.");
        else if (shop.GetActiveItens().Find(card => card.ItemKey == key) is { } card)
            Offer(shop, card);
        else
            GiveUp($"The shop does not show a card for \"{key}\"");
    }

    private void Offer(ShopScreen shop, ShopItemView card)
    {
        var item = card.ShopItemViewParam!.ShopItem;
        var isStored = m_storageBuilding.GetStoredBuildingAmountById(item.BuildingId) > 0;
        if (!isStored && !card.HasLimit)
        {
            EndTutorial();
            return;
        }
        if (!isStored && card.ItemKey != TutorialManager.CurrentTutorialBuilding)
            m_storageManager.Provide(
                item.Requirements,
                AnalyticsOrigin.ConstructionShop,
                nameof(ClickOnShopItemTutorial),
                isExact: true
            );
        shop.Scroll.Interactable = false;
        OnLeaving(() => shop.Scroll.Interactable = true);
        Run(ScrollTo(shop, card));
    }

    private IEnumerator<Wait> ScrollTo(ShopScreen shop, ShopItemView card)
    {
        shop.FastScrollToItem(card);
        yield return Wait.While(() => shop.IsScrollingByFunction);
        var button = card.PlaceButton.Node.IsActive ? card.PlaceButton : card.BuyButton;
        Point(new(button.Node, PointerDirection, PointerType.CURVE_ARROW), [card.Node]);
    }
}
