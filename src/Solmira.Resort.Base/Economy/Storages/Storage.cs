using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Storages;

/// <summary>A row of the table "storage", and the amounts that lie in it.</summary>
[StoredAs("Storage")]
internal sealed class Storage
{
    private readonly OrderedDictionary<int, int> m_amounts = [];
    private IHasLevel? m_building;

    [JsonProperty("id")]
    public int Id { get; init; }

    /// <summary>One of <see cref="StorageKeys"/>, and the model key of its building.</summary>
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    /// <summary>Any value says that there is a building whose level sets the capacity.</summary>
    [JsonProperty("building_id")]
    public int? BuildingId { get; init; }

    [JsonProperty("unlimited")]
    public bool IsUnlimited { get; init; }

    /// <summary>The share of an item's base price that selling it from here pays.</summary>
    [JsonProperty("modifier_price")]
    public float ModifierPrice { get; init; }

    [JsonProperty("modifier_xp")]
    public float ModifierXp { get; init; }

    [JsonProperty("capacity")]
    public Dictionary<int, int> StorageCapacityByLevel { get; init; } = [];

    /// <summary>Amounts by item id, oldest first. An id may stay with none left.</summary>
    public IReadOnlyDictionary<int, int> StorageData => m_amounts;
    public int Level => m_building?.Level ?? 0;

    public void SetBuilding(IHasLevel? building) => m_building = building;

    public int GetStorageCapacity() => GetStorageCapacityByLevel(Level);

    /// <summary>That of the highest row that is not above the level.</summary>
    public int GetStorageCapacityByLevel(int level)
    {
        for (; level >= 0; level--)
            if (StorageCapacityByLevel.TryGetValue(level, out var capacity))
                return capacity;
        return 0;
    }

    public void SetItem(int id, int amount) => m_amounts[id] = amount;

    public int AddItem(int id, int amount) => m_amounts[id] = int.CreateSaturating((long)GetItemAmount(id) + amount);

    public int RemoveItem(int id, int amount) =>
        m_amounts.TryGetValue(id, out var held) ? m_amounts[id] = Math.Max(0, held - amount) : 0;

    public int GetItemAmount(int id) => m_amounts.GetValueOrDefault(id);

    public int GetTotalAmount() => int.CreateSaturating(m_amounts.Values.Sum(amount => (long)amount));

    public int GetUniqueItemsAmount() => GetItemsId().Length;

    public int[] GetItemsId() => [.. from entry in m_amounts where entry.Value != 0 select entry.Key];

    public void ClearStorage() => m_amounts.Clear();
}
