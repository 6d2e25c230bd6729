using Newtonsoft.Json;

namespace Solmira.Resort.Production;

/// <summary>What one producing building has saved: its queue, its shelves, its slots and its ad's cooldown.</summary>
[StoredAs("FactoryItemPersistence")]
internal sealed class FactoryItemPersistence()
{
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly List<JobItem> m_jobsInTheQueue = [];

    // The positions run from 0 without a gap, and are emptied but never removed.
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly Dictionary<int, ItemReward?> m_itemsProduced = [];

    public FactoryItemPersistence(Guid guid, DateTime speedUpAdCooldown)
        : this() => (Guid, SpeedUpAdCooldown) = (guid, speedUpAdCooldown);

    /// <summary>The id of the building.</summary>
    [JsonProperty]
    public Guid Guid { get; set; }

    [JsonProperty]
    public int BoughtSlots { get; set; }

    /// <summary>Always null.</summary>
    [JsonProperty]
    public int? UpgradeStartTime { get; private set; }

    /// <summary>From when an ad is offered again.</summary>
    [JsonProperty]
    public DateTime SpeedUpAdCooldown { get; set; }

    public IReadOnlyList<JobItem> JobsInTheQueue => m_jobsInTheQueue;
    public IReadOnlyDictionary<int, ItemReward?> ItemsProduced => m_itemsProduced;

    public List<JobItem> GetJobsInTheQueue() => m_jobsInTheQueue;

    public void BuySlot() => BoughtSlots++;

    public void SetSpeedUpAdCooldown(DateTime cooldown) => SpeedUpAdCooldown = cooldown;

    public int GetLastEmptyPosInQueue() => m_jobsInTheQueue.FindLastIndex(job => job.IsActive) + 1;

    public void AddJobAtLastEmptyPos(JobItem jobItem) => m_jobsInTheQueue.Insert(GetLastEmptyPosInQueue(), jobItem);

    public void AddJobAtTheEnd(JobItem jobItem) => m_jobsInTheQueue.Add(jobItem);

    public JobItem? GetFirstActiveJob() => m_jobsInTheQueue.Find(job => job.IsActive);

    /// <summary>It starts when the one before it ended, which may have been while the game was closed.</summary>
    public void StartNextJob(DateTime? previousJobEndDate, ITimeManager clock) =>
        GetFirstActiveJob()?.StartTime = previousJobEndDate < clock.UtcNow ? previousJobEndDate : clock.UtcNow;

    /// <summary>Takes the first job off the queue.</summary>
    public void Collect()
    {
        if (m_jobsInTheQueue is not [])
            m_jobsInTheQueue.RemoveAt(0);
    }

    /// <summary>Only marks it: <see cref="RemoveJob"/> takes it off the queue.</summary>
    public void Collect(JobItem jobItem) => (jobItem.IsActive, jobItem.IsCompleted) = (false, true);

    public void RemoveJob(JobItem jobItem) => m_jobsInTheQueue.Remove(jobItem);

    public void CleanJobsInTheQueue() => m_jobsInTheQueue.Clear();

    /// <summary>Onto the first empty shelf, or a new one.</summary>
    public void AddItemProduced(ItemReward itemReward)
    {
        var position = 0;
        while (m_itemsProduced.GetValueOrDefault(position) is not null)
            position++;
        m_itemsProduced[position] = itemReward;
    }

    public void RemoveItemProduced(int index)
    {
        if (m_itemsProduced.ContainsKey(index))
            m_itemsProduced[index] = null;
    }

    /// <summary>By position, with null for an empty shelf.</summary>
    public List<ItemReward?> GetItemsProduced() =>
        [.. Enumerable.Range(0, m_itemsProduced.Count).Select(m_itemsProduced.GetValueOrDefault)];

    /// <summary>The same, once the products have closed ranks.</summary>
    public List<ItemReward?> GetItemsProducedOrdenBy()
    {
        var products = GetListOccupiedShelves();
        for (var position = 0; position < m_itemsProduced.Count; position++)
            m_itemsProduced[position] = products.ElementAtOrDefault(position);
        return GetItemsProduced();
    }

    public int GetQuantityOccupiedShelves()
    {
        // The open screen asks every frame, so this makes no list.
        var occupied = 0;
        foreach (var product in m_itemsProduced.Values)
            occupied += product is null ? 0 : 1;
        return occupied;
    }

    public List<ItemReward> GetListOccupiedShelves() => [.. GetItemsProduced().OfType<ItemReward>()];
}
