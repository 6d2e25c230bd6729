using Solmira.Resort.Shop.Construction;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.Shop.Store;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private const int COINS_PER_GEM = 100;

    /// <summary>Visitors pay about five times the price of late goods.</summary>
    private const float PRICE_PER_GEM = 20;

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
        CheckWorthOfGems(cards);
    }

    /// <summary>A gem buys as much in coins as in goods or time.</summary>
    private void CheckWorthOfGems(List<IAPStoreProduct> cards)
    {
        foreach (var card in cards.Where(card => card.StoreGroup == IAPStoreProduct.SOFT_CURRENCY_GROUP))
            Require(
                card.ItemRewardQuantity / card.RequirementQuantity is >= COINS_PER_GEM and <= COINS_PER_GEM * 5 / 4,
                $"the card {card.UniqueKey} sells a gem for other than 100 to 125 coins"
            );
        foreach (var item in m_items)
            Require(
                item.Id == (int)ItemID.Soft_Currency ? item.MissingCostHardCurrency == 1f / COINS_PER_GEM
                    : item.ItemType is ItemType.BUD or ItemType.FACTORY_PRODUCT or ItemType.WEED_MILL_ITEM
                        ? item.MissingCostHardCurrency == item.BasePrice / PRICE_PER_GEM
                    : true,
                $"a missing {item.Key} has a price of its own"
            );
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
