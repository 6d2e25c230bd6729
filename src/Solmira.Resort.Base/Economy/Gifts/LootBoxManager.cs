using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Gifts;

/// <summary>What boxes may hold, and the gifts that wait to be opened.</summary>
internal interface ILootBoxManager
{
    /// <summary>The next one first.</summary>
    IReadOnlyList<LootBoxInfo> LootBoxQueue { get; }

    void LoadLootBoxesData(List<LootBoxData> lootBoxes);

    List<LootBoxData> GetLootBoxData(string key);

    void AddLootBoxInQueue(LootBoxInfo lootBoxInfo, bool isNext = false);

    void RemoveLootBoxOfQueue();
}

/// <inheritdoc cref="ILootBoxManager"/>
[StoredAs("LootBoxManager")]
internal sealed class LootBoxManager : BasePersistable<LootBoxManager>, ILootBoxManager
{
    [JsonProperty("loot_box_queue", NullValueHandling = NullValueHandling.Ignore)]
    private readonly List<LootBoxInfo> m_queue = [];

    private List<LootBoxData> m_rows = [];

    public IReadOnlyList<LootBoxInfo> LootBoxQueue => m_queue;

    public void LoadLootBoxesData(List<LootBoxData> lootBoxes) => m_rows = lootBoxes;

    public List<LootBoxData> GetLootBoxData(string key) => m_rows.FindAll(row => row.Key == key);

    public void AddLootBoxInQueue(LootBoxInfo lootBoxInfo, bool isNext = false)
    {
        m_queue.Insert(isNext ? 0 : m_queue.Count, lootBoxInfo);
        IsDirty = true;
    }

    public void RemoveLootBoxOfQueue()
    {
        m_queue.RemoveAt(0);
        IsDirty = true;
    }
}
