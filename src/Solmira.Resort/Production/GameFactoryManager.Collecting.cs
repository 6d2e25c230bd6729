using Solmira.Resort.Economy.Drops;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.SpeedUps;

namespace Solmira.Resort.Production;

// Finished products, and ways to have them sooner. Granting them is the service's part.
internal sealed partial class GameFactoryManager
{
    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly ISpeedUpManager m_speedUpManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly AdvertiseSpeedUpBase m_advertiseSpeedUpBase = null!;

    [Inject]
    private readonly AdvertiseSpeedUpWaitItemFinish m_advertiseSpeedUpWaitItemFinish = null!;

    [Inject]
    private readonly AdvertiseSpeedUpFactoryWaitItemFinish m_advertiseSpeedUpFactoryWaitItemFinish = null!;

    /// <summary>Takes the first job off the queue. In a factory the next one starts from its end, if a shelf is free.</summary>
    public void CollectProduct(IPlayerFactory playerFactory)
    {
        DateTime? end = playerFactory.JobsInTheQueue is [{ StartTime: not null } first, ..]
            ? first.GetDateToComplete()
            : null;
        m_persistence.CollectProduct(playerFactory);
        if (!HasMachines(playerFactory))
            m_persistence.StartNextJob(playerFactory, this, end);
    }

    /// <summary>Marks a machine's job as collected. <see cref="GameFactoryService.ClaimWorkshopJob"/> must follow.</summary>
    public void CollectWorkshopProduct(
        IPlayerFactory playerFactory,
        JobItem jobItem,
        int itemId,
        Vector2 explosionPosition
    )
    {
        m_persistence.CollectProduct(playerFactory, jobItem);
        m_signalBus.Fire(
            new OnCollectParallelFactoryProductSignal(playerFactory, itemId, jobItem.JobId, explosionPosition)
        );
        if (GetWorkshopCompletedJobs(playerFactory).Count <= 1)
            m_signalBus.Fire(new OnAllProducedItemsWereCollectedSignal(playerFactory));
    }

    public void RemoveItemProduced(
        IPlayerFactory playerFactory,
        int index,
        ItemReward itemReward,
        Vector2 explosionPosition
    )
    {
        var jobId = GetJobByProductId(playerFactory, itemReward.ItemId)?.Id ?? OnRemoveFactoryProductSignal.NO_JOB;
        EmptyShelf(index, new(itemReward.ItemId, playerFactory, jobId, explosionPosition));
    }

    public List<JobItem> GetWorkshopCompletedJobs(IPlayerFactory playerFactory) =>
        playerFactory.JobsInTheQueue.FindAll(item => item.IsCompleted);

    /// <inheritdoc cref="FactoryItemPersistence.GetItemsProduced"/>
    public List<ItemReward?> GetItemsProduced(IPlayerFactory playerFactory) =>
        m_persistence.GetItemsProduced(playerFactory);

    /// <inheritdoc cref="FactoryItemPersistence.GetItemsProduced"/>
    public List<ItemReward?> GetFactoryCompletedJobs(IPlayerFactory playerFactory) => GetItemsProduced(playerFactory);

    /// <summary>The shelves, once the products have closed ranks.</summary>
    public List<ItemReward?> GetItemsProducedOrdenBy(IPlayerFactory playerFactory) =>
        m_persistence.GetItemsProducedOrdenBy(playerFactory);

    public void AddItemProduced(IPlayerFactory playerFactory, ItemReward itemReward) =>
        m_persistence.AddItemProduced(playerFactory, itemReward);

    /// <summary>Whether the storage has room for it.</summary>
    public bool CanClaimProduced(ItemReward itemReward) => m_rewardService.CanClaim(itemReward);

    public void RemoveProduct(IPlayerFactory playerFactory, JobItem jobItem) =>
        m_persistence.RemoveProduct(playerFactory, jobItem);

    public Job? GetJobByProductId(IPlayerFactory playerFactory, int productId) =>
        playerFactory.Jobs.Find(job => job.GetItemRewardList().Exists(reward => reward.ItemId == productId));

    /// <summary>Has the producer's building drop it on the map.</summary>
    public void DropItem(ItemReward itemReward, IPlayerFactory playerFactory, bool hasTime) =>
        m_signalBus.Fire(
            new DropItemRewardFromBuildingSignal(
                itemReward,
                playerFactory.FactoryModelId,
                ActionType.Produce,
                AnalyticsOrigin.Factory,
                hasTime
            )
        );

    /// <summary>The gems that finish a job now. One that has not started costs its whole time.</summary>
    public ItemRequirement GetSpeedUpCost(IPlayerFactory playerFactory, JobItem jobItem)
    {
        if (playerFactory.JobsInTheQueue is [])
        {
            Log.Error("Can't calculate speed up cost. There's no jobs being produced");
            return new(HARD_CURRENCY, PRICELESS);
        }
        var secondsLeft = jobItem.StartTime is null
            ? jobItem.TimeToComplete
            : (int)(jobItem.GetDateToComplete() - m_timeManager.UtcNow).TotalSeconds;
        return new(HARD_CURRENCY, m_speedUpManager.Cost(m_speedUpType, new Duration(seconds: secondsLeft)));
    }

    public void SpeedUp(IPlayerFactory playerFactory, JobItem jobItem)
    {
        var cost = GetSpeedUpCost(playerFactory, jobItem);
        m_requirementService.Consume(cost, Spending(ActionType.SpeedUp, playerFactory));
        jobItem.CompleteJob(isSpeedUp: true);
        m_signalBus.Fire(new OnSpeedUpProductSignal(playerFactory));
    }

    public AdvertiseSpeedUpBase GetAdvertiseFactory(FactoryAdvertiseType type) =>
        type switch
        {
            FactoryAdvertiseType.FACTORY_WAIT_ITEM_FINISH => m_advertiseSpeedUpFactoryWaitItemFinish,
            FactoryAdvertiseType.WAIT_ITEM_FINISH => m_advertiseSpeedUpWaitItemFinish,
            _ => m_advertiseSpeedUpBase,
        };

    private void EmptyShelf(int index, OnRemoveFactoryProductSignal removal)
    {
        m_persistence.RemoveItemProduced(removal.PlayerFactory, index);
        m_signalBus.Fire(removal);
        if (RecordOf(removal.PlayerFactory).GetQuantityOccupiedShelves() == 0)
            m_signalBus.Fire(new OnAllProducedItemsWereCollectedSignal(removal.PlayerFactory));
    }
}
