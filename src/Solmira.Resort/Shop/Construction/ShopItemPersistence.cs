using Newtonsoft.Json;
using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Shop.Construction;

/// <summary>Quantities bought, by shop item id.</summary>
[StoredAs("ShopItemPersistence")]
internal sealed class ShopItemPersistence : BasePersistable<ShopItemPersistence>
{
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly OrderedDictionary<int, int> m_shopItemsStorage = [];

    public void AddShopItem(IShopItem shopItem, int quantity) =>
        (m_shopItemsStorage[shopItem.Id], IsDirty) = (GetTotalShopItemQuantity(shopItem) + quantity, true);

    public int GetTotalShopItemQuantity(IShopItem shopItem) => m_shopItemsStorage.GetValueOrDefault(shopItem.Id);
}
