using Newtonsoft.Json;

namespace Solmira.Resort.Production;

/// <summary>A job in a queue or on a machine. It finishes itself against the game's clock.</summary>
[StoredAs("JobItem")]
internal sealed class JobItem()
{
    /// <summary>The machine of a job in a factory's queue.</summary>
    public const int NO_MACHINE = -1;

    [Inject]
    private readonly GameFactoryManager m_factoryManager = null!;

    [Inject]
    private readonly GameFactoryService m_factoryService = null!;

    [Inject]
    private readonly FactoryPersistence m_persistence = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private IPlayerFactory m_playerFactory = null!;

    public JobItem(DateTime? startTime, int jobItemIndexInScreen, Job job, IPlayerFactory playerFactory)
        : this()
    {
        (StartTime, JobItemIndexInScreen) = (startTime, jobItemIndexInScreen);
        (Job, JobId, IsActive, m_playerFactory) = (job, job.Id, true, playerFactory);
    }

    /// <summary>Null while it waits. Setting it does not mark the save as changed.</summary>
    [JsonProperty]
    public DateTime? StartTime { get; set; }

    [JsonProperty]
    public int JobId { get; set; }

    /// <summary>True until it is collected from its machine.</summary>
    [JsonProperty]
    public bool IsActive { get; set; }

    [JsonProperty]
    public bool IsCompleted { get; set; }

    /// <summary>The machine that it runs on.</summary>
    [JsonProperty]
    public int JobItemIndexInScreen { get; set; }

    /// <summary>As it was when it was queued, so that a machine can finish a job that has left the table.</summary>
    [JsonProperty]
    public Job Job { get; set; } = null!;

    /// <summary>In seconds, with the power-ups of this moment.</summary>
    public int TimeToComplete => m_factoryService.GetTimeToCompleteWithPowerup(m_playerFactory.FactoryKey, Job);

    /// <summary>Tells one that was read from the save whose it is.</summary>
    public void InsertClasses(IPlayerFactory playerFactory)
    {
        m_playerFactory = playerFactory;
        Job ??= m_factoryService.GetJobById(playerFactory, JobId) ?? new Job { Id = JobId };
    }

    /// <summary>Only for one that has started.</summary>
    public DateTime GetDateToComplete() => StartTime!.Value.AddSeconds(TimeToComplete);

    public void CustomUpdate(DateTime utcNow)
    {
        if (!IsCompleted && StartTime is not null && GetDateToComplete() < utcNow)
            CompleteJob();
    }

    /// <summary>A factory's job leaves the queue for a shelf; a machine's stays where it is.</summary>
    public void CompleteJob(bool isSpeedUp = false)
    {
        if (IsCompleted)
            return;
        IsCompleted = m_persistence.IsDirty = true;
        if (m_factoryManager.GetGameFactory(m_playerFactory.Guid).GameFactoryData is FactoryData)
        {
            if (Job.Product is { } product)
                m_persistence.AddItemProduced(m_playerFactory, product);
            m_factoryService.CollectProduct(m_playerFactory);
        }
        if (!isSpeedUp)
            m_signalBus.Fire(new OnJobDoneAutomaticallySignal(m_playerFactory));
    }
}
