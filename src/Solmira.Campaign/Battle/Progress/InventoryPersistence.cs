using Newtonsoft.Json;

namespace Solmira.Campaign.Battle.Progress;

/// <summary>The purse of the battle mode, apart from the resort's storage.</summary>
[StoredAs("InventoryPersistence")]
internal sealed class InventoryPersistence : BasePersistable<InventoryPersistence>
{
    [JsonProperty("m_items", NullValueHandling = NullValueHandling.Ignore)]
    private readonly Dictionary<string, int> m_items = [];

    public int GetItemQuantity(string item) => m_items.GetValueOrDefault(item);

    /// <summary>A negative quantity removes, and nothing stops the result at 0.</summary>
    public void AddItemToInventory(string item, int quantity)
    {
        if (quantity == 0)
            return;
        m_items[item] = GetItemQuantity(item) + quantity;
        IsDirty = true;
    }
}
