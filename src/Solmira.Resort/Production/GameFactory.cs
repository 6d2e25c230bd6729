using Newtonsoft.Json;
using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Production;

/// <summary>Ties one producing building to its row, and knows which of the row's jobs the running events allow.</summary>
[StoredAs("GameFactory")]
internal sealed class GameFactory
{
    [Inject]
    private readonly GameFactoryManager m_factoryManager = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    private Dictionary<int, List<Job>>? m_jobs;
    private bool m_followsEvents;

    [JsonProperty("building_id")]
    public Guid BuildingId { get; set; }

    [JsonProperty("building_model_id")]
    public int BuildingModelId { get; set; }

    /// <summary>Null if the table has no row for its model. Such a producer lies dormant, and keeps what it has saved.</summary>
    public IGameFactoryData? GameFactoryData => field ??= m_factoryManager.FindData(BuildingModelId);

    public int Id => Row.Id;
    public string FactoryKey => Row.Key;
    public int InitialQueueSlots => Row.InitialQueueSlots;
    public int MaxSlots => Row.MaxSlots;
    public List<int> PriceBySlot => Row.PriceBySlot;
    public int ItemIdToBuySlot => Row.ItemIdToBuySlot;
    public int InitialShelveSlots => Row.InitialShelveSlots;

    /// <summary>By building level, without the products of events that are not running.</summary>
    public IReadOnlyDictionary<int, List<Job>> Jobs => m_jobs ?? Row.JobsByLevels;

    /// <summary>How many levels its row has.</summary>
    public int MaxLevel => Jobs.Count;

    private IGameFactoryData Row =>
        GameFactoryData ?? throw new InvalidOperationException($"The producer {BuildingModelId} has no row.");

    public void RegisterEventDelegates()
    {
        if (m_followsEvents)
            return;
        m_followsEvents = true;
        UpdateJobsByEvent(null);
        m_eventManager.OnEventStarted += UpdateJobsByEvent;
        m_eventManager.OnEventFinished += UpdateJobsByEvent;
    }

    public void UpdateJobsByEvent(IEvent? _)
    {
        m_jobs = Row.JobsByLevels.ToDictionary(level => level.Key, level => level.Value.FindAll(IsInSeason));
        m_factoryManager.ForgetOrderedJobs(BuildingId);
    }

    /// <summary>What its ad placement and the ad's settings are named after.</summary>
    public string GetFactoryCategoryKey(string baseType) =>
        Row.IsDifferentPlacementKey() ? Row.GetPlacementKey()! : baseType;

    public AdvertiseSpeedUpBase GetAdvertiseSpeedUp() => m_factoryManager.GetAdvertiseFactory(Row.AdvertiseSpeepUpType);

    private bool IsInSeason(Job job) => job.GetItemRewardList().TrueForAll(m_factoryManager.IsInSeason);

    public sealed class Factory : Factory<Factory.Data, GameFactory>
    {
        public override GameFactory Create(Data data)
        {
            var factory = Container.Create<GameFactory>();
            (factory.BuildingId, factory.BuildingModelId) = data;
            return factory;
        }

        public sealed record Data(Guid BuildingId, int BuildingModelId);
    }
}
