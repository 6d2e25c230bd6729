using Solmira.Resort.Shop.Construction;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.Shop.Store;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckStore()
    {
        var products = files.Table<IAPData>("iapproducts");
        RequireUnique("store product", products.Select(product => product.ID));
        RequireUnique("store id", products.Select(product => product.GoogleID));
        foreach (var product in products)
        {
            Require(product.Cost > 0, $"the store product {product.ID} needs a price");
            RequireTexts("billing.product.", product.GoogleID);
        }

        var (cards, buildings) = (files.Table<IAPStoreProduct>("iapstores"), files.Table<ShopItem>("shopitem"));
        RequireUnique("store card id", cards.Select(card => card.ID));
        RequireUnique("store card", cards.Select(card => card.UniqueKey));
        foreach (var card in cards)
        {
            CheckCardPrice(card, products);
            CheckCardWare(card, buildings.Find(building => building.Key == card.ItemRewardID));
        }
    }

    private void CheckCardPrice(IAPStoreProduct card, List<IAPData> products)
    {
        var isGift = card.StoreGroup == IAPStoreProduct.FREE_FERTILIZER_GROUP;
        var costsMoney = products.Exists(product => product.ID == card.RequirementKey);
        var costsItem = m_items.Exists(item => $"item.{item.Key}" == card.RequirementID);
        Require(
            card.StoreGroup switch
            {
                IAPStoreProduct.HARD_CURRENCY_GROUP => costsMoney,
                "buildings" => costsMoney != costsItem,
                _ => !costsMoney && (costsItem || isGift || card.IsAdFunded),
            },
            $"the card {card.UniqueKey} has a price that its group cannot take"
        );
        Require(
            isGift == card is { IsFree: true, RefreshTimeSeconds: > 0 },
            $"the card {card.UniqueKey} must be free and timed if, and only if, it is a gift"
        );
        if (isGift || card.IsAdFunded)
            RequireTexts($"screen.iap.group.{card.StoreGroup}.", "subtitle");
    }

    private void CheckCardWare(IAPStoreProduct card, ShopItem? building)
    {
        Require(StoreAssets.CanShow(card.StoreGroup), $"the store group {card.StoreGroup} has no template");
        RequireTexts("screen.iap.group.", card.StoreGroup);
        if (card.ItemResource != "")
            RequirePicture($"resort/packs/{card.ItemResource}");
        Require(card.ItemRewardQuantity > 0, $"the card {card.UniqueKey} gives nothing");
        Require(
            card.StoreGroup == "buildings"
                ? building is { ShopItemLimits.Count: > 0, Requirements: [] }
                : m_items.Exists(item => item.Key == card.ItemRewardID),
            $"the card {card.UniqueKey} must sell an item, or a building that has a limit and no other price"
        );
    }
}
