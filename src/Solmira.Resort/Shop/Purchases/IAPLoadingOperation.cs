using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Loading;
using Solmira.Resort.Shop.Chains;
using Solmira.Resort.Shop.PiggyBank;

namespace Solmira.Resort.Shop.Purchases;

/// <summary>Links all that is sold to the store's products, and starts the store. A faulty table or row costs only itself.</summary>
[LoadingGroup(GroupNames.GAME)]
internal sealed class IAPLoadingOperation(
    IAPService service,
    IItemManager items,
    IShopItemManager shopItems,
    ChainOfferManager chainOffers,
    PiggyBankTimeTrigger piggyBankTrigger
) : TableLoadingOperation
{
    private const string ITEM_PRICE = "item.";

    private List<IAPData> m_products = [];

    public override string FailTitle => "Failed to load IAP";
    public override string FailDescription => "There was an error loading IAPs." + TRY_AGAIN;

    protected override void LoadTables()
    {
        m_products = Rows<IAPData>("iapproducts");
        var cards = Linked<IAPStoreProduct>("iapstores").FindAll(IsSound);
        var offers = Linked<IAPSpecialOfferData>("specialoffers");
        var banks = Linked<PiggyBankData>("piggybank");
        foreach (var row in offers.Concat<ProductRow>(banks).Where(row => row.IAPData is null))
            Report(row, $"the unknown product \"{row.RequirementID}\"");
        foreach (var offer in offers.Where(offer => offer.Discount >= 100))
            Report(offer, $"a discount of {offer.Discount}");
        var chains = Rows<ChainOfferData>("chainoffers");
        service.Initialize(cards, offers, banks, [.. chains.SelectMany(LinkedPrices)]);
        chainOffers.Initialize(chains);
        piggyBankTrigger.Init();
    }

    private IEnumerable<IAPRequirement> LinkedPrices(ChainOfferData chain)
    {
        foreach (var step in chain.ChainOfferStepDatas)
        {
            if (step.Requirements is not [IAPRequirement price, ..])
                continue;
            if (FindProduct(price.ProductId) is { } product)
                price.Initialize(step.Key, product, IAPRequirement.TargetType.ChainOffer, chain.Store);
            else
                Log.Error(
                    $"[IAPLoadingOperation] The step \"{step.Key}\" has the unknown product \"{price.ProductId}\"."
                );
            yield return price;
        }
    }

    private static void Report(ProductRow row, string fault) =>
        Log.Error($"[IAPLoadingOperation] The row \"{row.UniqueKey}\" has {fault}.");

    private List<T> Rows<T>(string table)
    {
        var rows = Find<T>(table);
        if (rows is null)
            Log.Error($"[IAPLoadingOperation] The table \"{table}\" is missing.");
        return rows ?? [];
    }

    private IAPData? FindProduct(string? id) => m_products.FindLast(product => product.ID == id);

    private List<T> Linked<T>(string table)
        where T : ProductRow
    {
        var rows = Rows<T>(table);
        foreach (var row in rows)
            if (FindProduct(row.RequirementKey) is { } product)
                row.Initialize(product);
        return rows;
    }

    // The catalogue answers an unknown item with coins, which nobody should pay or be paid by mistake.
    private bool IsSound(IAPStoreProduct card)
    {
        var costsItem = card.RequirementID.StartsWith(ITEM_PRICE, StringComparison.Ordinal);
        var needsProduct =
            !costsItem && card is { IsAdFunded: false, StoreGroup: not IAPStoreProduct.FREE_FERTILIZER_GROUP };
        if (!IsItem(card.ItemRewardID) && shopItems.GetShopItemByKey(card.ItemRewardID) is null)
            Report(card, $"the unknown item \"{card.ItemRewardID}\"");
        else if (costsItem && !IsItem(card.RequirementKey))
            Report(card, $"the unknown item \"{card.RequirementKey}\"");
        else if (needsProduct && !card.IsRealMoney)
            Report(card, $"the unknown product \"{card.RequirementID}\"");
        else
            return true;
        return false;
    }

    private bool IsItem(string key) => items.GetItems().Any(item => item.Key == key);
}
