using Newtonsoft.Json;

namespace Solmira.Resort.Production;

/// <summary>The saved state of every producer that the player has ever had. What changes it here marks it as changed.</summary>
[StoredAs("FactoryPersistence")]
internal sealed class FactoryPersistence : BasePersistable<FactoryPersistence>
{
    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly Container m_container = null!;

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly List<FactoryItemPersistence> m_factoryItemPersistences = [];

    public IReadOnlyList<FactoryItemPersistence> FactoryItemPersistences => m_factoryItemPersistences;

    public FactoryItemPersistence? GetFactoryItemPersistence(Guid guid)
    {
        foreach (var record in m_factoryItemPersistences)
            if (record.Guid == guid)
                return record;
        return null;
    }

    public FactoryItemPersistence CreateFactoryItemPersistence(Guid guid)
    {
        m_factoryItemPersistences.Add(new(guid, m_timeManager.UtcNow));
        return Change(guid);
    }

    public IReadOnlyList<JobItem> JobsInTheQueue(IPlayerFactory playerFactory) =>
        GetFactoryItemPersistence(playerFactory.Guid)!.JobsInTheQueue;

    /// <summary>It starts at once if nothing is queued and one of the base shelves is free, whatever power-ups add.</summary>
    public void AddFactoryProductInQueue(IPlayerFactory playerFactory, Job job, GameFactory factory)
    {
        var record = Change(playerFactory.Guid);
        var starts = record.JobsInTheQueue is [] && record.GetQuantityOccupiedShelves() < factory.InitialShelveSlots;
        AddFactoryProductInQueue(playerFactory, job, starts ? m_timeManager.UtcNow : null);
    }

    public void AddFactoryProductInQueue(IPlayerFactory playerFactory, Job job, DateTime? startTime) =>
        Change(playerFactory.Guid)
            .AddJobAtLastEmptyPos(Injected(new(startTime, JobItem.NO_MACHINE, job, playerFactory)));

    /// <summary>Only the first job starts here. The others are started by the machines that show them.</summary>
    public void AddWorkshopProductInQueue(IPlayerFactory playerFactory, Job job, int jobItemIndexInScreen)
    {
        var record = Change(playerFactory.Guid);
        DateTime? startTime = record.JobsInTheQueue is [] ? m_timeManager.UtcNow : null;
        record.AddJobAtTheEnd(Injected(new(startTime, jobItemIndexInScreen, job, playerFactory)));
    }

    /// <summary>Marks a machine's job as collected; without one, takes the first job off the queue.</summary>
    public void CollectProduct(IPlayerFactory playerFactory, JobItem? jobItem = null)
    {
        if (jobItem is null)
            Change(playerFactory.Guid).Collect();
        else
            Change(playerFactory.Guid).Collect(jobItem);
    }

    public void StartNextJob(IPlayerFactory playerFactory, GameFactoryManager manager, DateTime? previousJobEndDate)
    {
        if (manager.CanJobStart(playerFactory))
            Change(playerFactory.Guid).StartNextJob(previousJobEndDate, m_timeManager);
    }

    public void RemoveProduct(IPlayerFactory playerFactory, JobItem jobItem) =>
        Change(playerFactory.Guid).RemoveJob(jobItem);

    public void CleanJobsInTheQueue(IPlayerFactory playerFactory) => Change(playerFactory.Guid).CleanJobsInTheQueue();

    public void BuySlot(IPlayerFactory playerFactory) => Change(playerFactory.Guid).BuySlot();

    public void AddItemProduced(IPlayerFactory playerFactory, ItemReward itemReward) =>
        Change(playerFactory.Guid).AddItemProduced(itemReward);

    public void RemoveItemProduced(IPlayerFactory playerFactory, int index) =>
        Change(playerFactory.Guid).RemoveItemProduced(index);

    public List<ItemReward?> GetItemsProduced(IPlayerFactory playerFactory) =>
        Change(playerFactory.Guid).GetItemsProduced();

    public List<ItemReward?> GetItemsProducedOrdenBy(IPlayerFactory playerFactory) =>
        Change(playerFactory.Guid).GetItemsProducedOrdenBy();

    public void SetSpeedUpCooldown(Guid guid, DateTime cooldown) => Change(guid).SetSpeedUpAdCooldown(cooldown);

    public void ResetSpeedUpAdCooldown(Guid guid) => SetSpeedUpCooldown(guid, DateTime.MinValue);

    private FactoryItemPersistence Change(Guid guid)
    {
        IsDirty = true;
        return GetFactoryItemPersistence(guid)!;
    }

    private JobItem Injected(JobItem jobItem)
    {
        m_container.Inject(jobItem);
        return jobItem;
    }
}
