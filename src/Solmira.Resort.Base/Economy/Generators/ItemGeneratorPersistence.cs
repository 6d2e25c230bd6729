using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Generators;

[StoredAs("ItemGeneratorPersistenceData")]
internal sealed class ItemGeneratorPersistenceData
{
    [JsonProperty("id")]
    public int Id { get; init; }

    /// <summary>Handed out and not taken back.</summary>
    [JsonProperty("quantity")]
    public int Quantity { get; set; }
}

/// <summary>How much each generator has handed out, and which ones the player has earned.</summary>
[StoredAs("ItemGeneratorPersistence")]
internal sealed class ItemGeneratorPersistence : BasePersistable<ItemGeneratorPersistence>
{
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly List<ItemGeneratorPersistenceData> m_itemGeneratorPersistences = [];

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly List<int> m_rewardedGenerators = [];

    public IReadOnlyList<ItemGeneratorPersistenceData> ItemGeneratorPersistences => m_itemGeneratorPersistences;

    public int GetItemGeneratorUsedQuantity(IItemGenerator generator) => EntryOf(generator)?.Quantity ?? 0;

    public void SetItemGeneratorPersistence(IItemGenerator generator, int newQuantity)
    {
        if (EntryOf(generator) is { } entry)
            entry.Quantity = newQuantity;
        else
            m_itemGeneratorPersistences.Add(new() { Id = generator.Id, Quantity = newQuantity });
        IsDirty = true;
    }

    public bool HasRewardedGeneratorByID(int id) => m_rewardedGenerators.Contains(id);

    public void AddRewardedGenerator(int id)
    {
        m_rewardedGenerators.Add(id);
        IsDirty = true;
    }

    /// <summary>Null for a generator that has never been used or earned.</summary>
    public ItemGeneratorPersistenceData? EntryOf(IItemGenerator generator) =>
        m_itemGeneratorPersistences.Find(entry => entry.Id == generator.Id);
}
