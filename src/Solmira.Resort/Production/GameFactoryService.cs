using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.SpeedUps;

namespace Solmira.Resort.Production;

/// <summary>Brings the saved queues to life, advances them every frame, and grants their products.</summary>
internal sealed class GameFactoryService : IOnLoadComplete, ITickable
{
    [Inject]
    private readonly GameFactoryManager m_factoryManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly BuildingPowerupManager m_powerupManager = null!;

    private bool m_jobsInitialized;

    public void LoadFactories(IEnumerable<IGameFactoryData> rows) =>
        m_factoryManager.Load([.. rows], SpeedUpType.FACTORY_GOODS);

    public void OnLoadComplete()
    {
        if (m_jobsInitialized)
            return;
        m_factoryManager.RegisterEventDelegates();
        LoadRunningJobs();
        m_eventManager.OnEventFinished += UpdateJobItemsByEvent;
        // An added shelf starts the job that waited for one.
        m_signalBus.Subscribe<OnBuildingPowerupUpgradeSignal>(LoadRunningJobs);
    }

    /// <summary>A job that moves up the queue is looked at in the next frame, so overdue ones finish one a frame.</summary>
    public void Tick()
    {
        if (!m_jobsInitialized)
            return;

        // By index, as those who hear of a finished job may refill the one list and change the other.
        var (factories, now) = (m_factoryManager.GetGameFactories(), m_timeManager.UtcNow);
        for (var i = 0; i < factories.Count; i++)
        {
            var queue = m_factoryManager.JobsInTheQueue(factories[i].BuildingId);
            for (var position = 0; position < queue.Count; position++)
                queue[position].CustomUpdate(now);
        }
    }

    /// <summary>Clears out what belongs to events that are over, and sets the rest running.</summary>
    public void LoadRunningJobs()
    {
        foreach (var factory in m_factoryManager.GetGameFactories().ToArray())
        {
            var playerFactory = m_factoryManager.GetPlayerFactory(factory.BuildingId)!;
            m_factoryManager.CheckEventItemInShelves(playerFactory);
            if (m_factoryManager.IsFactoryData(factory.GameFactoryData))
                m_factoryManager.CheckEventItemInQueue(playerFactory);
            LoadJobs(playerFactory);
        }
        m_jobsInitialized = true;
    }

    public void LoadJobs(IPlayerFactory playerFactory)
    {
        playerFactory.JobsInTheQueue.ForEach(jobItem => jobItem.InsertClasses(playerFactory));
        m_signalBus.Fire(new OnJobsLoadedSignal(playerFactory));
    }

    public void UpdateJobItems(Guid guid)
    {
        if (m_factoryManager.GetPlayerFactory(guid) is { } playerFactory)
            LoadJobs(playerFactory);
    }

    /// <summary>In whole seconds.</summary>
    public int GetTimeToCompleteWithPowerup(string factoryKey, Job job) =>
        (int)(m_powerupManager.GetActivePowerupMultiplier(factoryKey, PowerupType.DecreaseTime) * job.BaseTime);

    public Job? GetJobById(IPlayerFactory playerFactory, int jobId) => playerFactory.Jobs.Find(job => job.Id == jobId);

    public ItemReward? GetItemRewardByJobId(IPlayerFactory playerFactory, int jobId) =>
        playerFactory.Jobs.Find(job => job.Id == jobId && job.Product is not null)?.Product;

    /// <summary>What a machine will hand over, also if its job has left the table.</summary>
    public ItemReward? GetProduct(IPlayerFactory playerFactory, JobItem jobItem) =>
        GetItemRewardByJobId(playerFactory, jobItem.JobId) ?? jobItem.Job?.Product;

    /// <summary>What is ready on the shelves of a factory, or on the machines of a workshop.</summary>
    public IEnumerable<ItemReward> GetWaitingProducts(IPlayerFactory playerFactory, bool isWorkshop) =>
        (
            isWorkshop
                ? m_factoryManager
                    .GetWorkshopCompletedJobs(playerFactory)
                    .Select(item => GetProduct(playerFactory, item))
                : m_factoryManager.GetFactoryCompletedJobs(playerFactory)
        ).OfType<ItemReward>();

    /// <summary>A factory's first job has finished, and makes way for the next.</summary>
    public void CollectProduct(IPlayerFactory playerFactory)
    {
        var next = m_factoryManager.GetFirstJobFromQueue(playerFactory);
        m_factoryManager.CollectProduct(playerFactory);
        m_signalBus.Fire(new OnCollectFactoryJobSignal(next, playerFactory, IsRefresh: true));
    }

    /// <summary>Grants a shelved product. <see cref="RemoveItemProduced"/> must follow, to empty its shelf.</summary>
    public void ClaimJob(IPlayerFactory playerFactory, ItemReward product)
    {
        if (m_factoryManager.GetListOccupiedShelves(playerFactory).Contains(product))
            Claim(product, $"Factory Key: {playerFactory.FactoryKey}");
        else
            Log.Error("[GameFacotyService][ClaimJob] it wasn't found the product");
    }

    /// <summary>Frees a machine and grants its product.</summary>
    public void ClaimWorkshopJob(IPlayerFactory playerFactory, JobItem jobItem)
    {
        if (GetProduct(playerFactory, jobItem) is not { } product)
        {
            Log.Error("[GameFacotyService][ClaimWorkshopJob] itemReward is null");
            return;
        }
        m_factoryManager.RemoveProduct(playerFactory, jobItem);
        Claim(product, $"Workshop Key: {playerFactory.FactoryKey}");
    }

    /// <inheritdoc cref="GameFactoryManager.CanClaimProduced"/>
    public bool CanClaimProduced(ItemReward itemReward) => m_factoryManager.CanClaimProduced(itemReward);

    public void RemoveItemProduced(
        IPlayerFactory playerFactory,
        int index,
        ItemReward itemReward,
        Vector2 explosionPosition
    ) => m_factoryManager.RemoveItemProduced(playerFactory, index, itemReward, explosionPosition);

    private void UpdateJobItemsByEvent(IEvent _) => LoadRunningJobs();

    private void Claim(ItemReward product, string detail) =>
        m_rewardService.Claim(
            product,
            new RewardClaimerInfo(Vector2.Zero, ActionType.Produce, AnalyticsOrigin.Factory, detail)
        );
}
