using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Editing;
using Solmira.Resort.Shop.Construction;

namespace Solmira.Resort.Shop.Store.Cards;

/// <summary>A building, which is paid for once the player has found a place for it.</summary>
internal sealed class IAPScreenBuildingItem : IAPScreenProductItem
{
    [Inject]
    private readonly ShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly WorldManager m_worldManager = null!;

    [Inject]
    private readonly PlotFinder m_plotFinder = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    public static Node Template()
    {
        var parts = CardParts.Make("teal", ButtonStyle.Primary);
        return parts.Assemble(new IAPScreenBuildingItem { Parts = parts });
    }

    public override void OnBuy()
    {
        if (m_shopItemManager.GetShopItemByKey(Product.ItemRewardID) is not { } item)
            Log.Error($"[IAPScreenBuildingItem] \"{Product.ItemRewardID}\" is no building.");
        else if (m_shopItemManager.GetBuildingQuantity(item.BuildingId) >= m_shopItemManager.GetLimit(item))
            m_announcer.Refuse("floating_text.limit_reached");
        else
            PutOnMap(item);
    }

    private void PutOnMap(IShopItem item)
    {
        if (m_assetService.GetBuildingIsoTile(item.Key) is not { } tile)
            return;

        // Not the store alone: whichever screen sent the player here would cover the map.
        m_screenManager.CloseAllScreens();
        var copy = m_worldManager.PlaceIsoTile(
            tile,
            m_shopItemManager.GenerateBuildingGuid(item),
            m_plotFinder.StartOf(tile),
            isBuying: true
        );
        if (copy is null)
            return;
        m_plotFinder.LeadTo(copy);
        copy.EnterEditMode(isBuying: true, item, OnPlaced, resetHiddenBuildings: false);
    }

    private void OnPlaced()
    {
        if (Product.IsRealMoney)
            m_iapService.Buy(Product);
        else if (CheckPrice())
        {
            PayAndGrant(AnalyticsOrigin.Building, AnalyticsOrigin.Diamond);
            m_signalBus.Fire<OnBuildingPurchaseSuccessSignal>();
        }
        else
            m_signalBus.Fire<OnBuildingPurchaseFailedSignal>();
    }
}
