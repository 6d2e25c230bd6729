using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Production;

// Slots, shelves, and the jobs that wait for them.
internal sealed partial class GameFactoryManager
{
    private const int HARD_CURRENCY = (int)ItemID.Hard_Currency;
    private const int PRICELESS = int.MaxValue;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly BuildingPowerupManager m_powerupManager = null!;

    /// <summary>Places in a factory's queue, the running one included; or machines.</summary>
    public int GetTotalSlotsByFactory(IPlayerFactory playerFactory) =>
        FactoryOf(playerFactory).InitialQueueSlots + RecordOf(playerFactory).BoughtSlots;

    public int GetTotalEmptySlotsByFactory(IPlayerFactory playerFactory) =>
        GetTotalSlotsByFactory(playerFactory) - JobsInTheQueue(playerFactory).Count;

    public bool HasEmptySlot(IPlayerFactory playerFactory) => GetTotalEmptySlotsByFactory(playerFactory) > 0;

    /// <summary>Whether one is on sale, whatever the purse holds. A row without prices sells none.</summary>
    public bool CanBuySlot(IPlayerFactory playerFactory) =>
        FactoryOf(playerFactory) is { PriceBySlot: not [] } factory
        && GetTotalSlotsByFactory(playerFactory) < factory.MaxSlots;

    public int GetSlotPrice(IPlayerFactory playerFactory, int currentSlotCount) =>
        FactoryOf(playerFactory) is { PriceBySlot: [_, ..] prices } factory
            ? prices[Math.Clamp(currentSlotCount - factory.InitialQueueSlots, 0, prices.Count - 1)]
            : PRICELESS;

    public int GetItemIdToBuySlot(IPlayerFactory playerFactory) =>
        FactoryOf(playerFactory).ItemIdToBuySlot is var itemId and > 0 ? itemId : HARD_CURRENCY;

    public ItemRequirement GetSlotCost(IPlayerFactory playerFactory) =>
        new(
            m_itemManager.GetItem(GetItemIdToBuySlot(playerFactory)).Id,
            GetSlotPrice(playerFactory, GetTotalSlotsByFactory(playerFactory))
        );

    public ItemRequirement GetItemRequirementSlotCost(IPlayerFactory playerFactory) => GetSlotCost(playerFactory);

    public void BuySlot(IPlayerFactory playerFactory)
    {
        m_requirementService.Consume(GetSlotCost(playerFactory), Spending(ActionType.Slot, playerFactory));
        m_persistence.BuySlot(playerFactory);
    }

    public bool IsFactoryMaxLevel(IPlayerFactory playerFactory) =>
        playerFactory.Level >= FactoryOf(playerFactory).MaxLevel;

    public int GetShelveSlotsQuantity(IPlayerFactory playerFactory) =>
        FactoryOf(playerFactory).InitialShelveSlots
        + (int)
            m_powerupManager.GetActivePowerupMultiplier(
                m_buildingManager.GetBuildingModel(playerFactory.FactoryModelId),
                PowerupType.IncreaseShelves
            );

    /// <summary>Whether a shelf is free for its product.</summary>
    public bool CanJobStart(IPlayerFactory playerFactory) => CanStartJobByPositionInQueue(playerFactory, 0);

    /// <summary>Whether a shelf is still free when the jobs before it have taken theirs.</summary>
    public bool CanStartJobByPositionInQueue(IPlayerFactory playerFactory, int index) =>
        GetShelveSlotsQuantity(playerFactory) - RecordOf(playerFactory).GetQuantityOccupiedShelves() > index;

    public List<ItemReward> GetListOccupiedShelves(IPlayerFactory playerFactory) =>
        RecordOf(playerFactory).GetListOccupiedShelves();

    /// <summary>Takes the inputs and queues the job. Throws for a job that the producer does not offer.</summary>
    /// <param name="jobViewIndex">The machine that it was dropped on, or -1 in a factory.</param>
    public void AddProductInQueue(IPlayerFactory playerFactory, int jobId, int jobViewIndex)
    {
        var job = playerFactory.Jobs.First(job => job.Id == jobId);
        var factory = FactoryOf(playerFactory);
        m_requirementService.ConsumeCollection(job.Requirements, Spending(ActionType.Produce, playerFactory));
        if (HasMachines(playerFactory))
            m_persistence.AddWorkshopProductInQueue(playerFactory, job, jobViewIndex);
        else if (IsFactoryData(factory.GameFactoryData))
            m_persistence.AddFactoryProductInQueue(playerFactory, job, factory);

        m_signalBus.Fire(new OnAddFactoryJobSignal(job, playerFactory, jobViewIndex));
        if (HasMachines(playerFactory) && GetTotalEmptySlotsByFactory(playerFactory) == 0)
            m_signalBus.Fire(new OnFullProductionInWorkshopSignal(playerFactory));
    }

    public IReadOnlyList<JobItem> JobsInTheQueue(IPlayerFactory playerFactory) => JobsInTheQueue(playerFactory.Guid);

    public IReadOnlyList<JobItem> JobsInTheQueue(Guid guid) =>
        m_persistence.GetFactoryItemPersistence(guid)?.JobsInTheQueue ?? [];

    public List<JobItem> GetUncompletedJobs(IPlayerFactory? playerFactory) =>
        playerFactory?.JobsInTheQueue.FindAll(item => item is { IsActive: true, IsCompleted: false }) ?? [];

    public Job? GetFirstJobFromQueue(IPlayerFactory playerFactory) =>
        GetUncompletedJobs(playerFactory) is [var first, ..]
            ? GetJobFromQueueByJobId(playerFactory, first.JobId)
            : null;

    /// <summary>Any job of the producer, queued or not, as long as it has something to do.</summary>
    public Job? GetJobFromQueueByJobId(IPlayerFactory playerFactory, int jobId) =>
        GetUncompletedJobs(playerFactory) is [] ? null : playerFactory.Jobs.Find(job => job.Id == jobId);

    public JobItem? GetJobItemById(int jobId, IPlayerFactory playerFactory) =>
        playerFactory.JobsInTheQueue.Find(item => item.JobId == jobId);

    /// <summary>Sends the first queued copy of a job to the back of a factory's queue.</summary>
    public bool TryMoveJob(Job job, IPlayerFactory playerFactory)
    {
        if (HasMachines(playerFactory) || GetJobItemById(job.Id, playerFactory) is not { } jobItem)
            return false;
        MoveJobItemToEnd(jobItem, playerFactory);
        return true;
    }

    public void MoveJobItemToEnd(JobItem jobItem, IPlayerFactory playerFactory)
    {
        playerFactory.JobsInTheQueue.Remove(jobItem);
        playerFactory.JobsInTheQueue.Add(jobItem);
    }

    private static RequirementAnalyticsInfo Spending(ActionType action, IPlayerFactory playerFactory) =>
        new(action, AnalyticsOrigin.Factory, $"Factory Key: {playerFactory.FactoryKey}");
}
