using Newtonsoft.Json;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Levels.Celebrations;

namespace Solmira.Resort.Production;

/// <summary>
/// Keeps the rules of production. It checks neither room nor purse before it acts: whoever calls it does. This part
/// finds the producers, which are known everywhere by the ids of their buildings.
/// </summary>
[StoredAs("GameFactoryManager")]
internal sealed partial class GameFactoryManager : BasePersistable<GameFactoryManager>, IProducers, IJobUnlocks
{
    [Inject]
    private readonly FactoryPersistence m_persistence = null!;

    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    [Inject]
    private readonly GameFactory.Factory m_gameFactoryFactory = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [JsonProperty("game_factories", NullValueHandling = NullValueHandling.Ignore)]
    private readonly OrderedDictionary<Guid, GameFactory> m_gameFactories = [];

    private readonly Dictionary<Guid, List<Job>> m_orderedJobs = [];
    private readonly Dictionary<Guid, PlayerFactory> m_playerFactories = [];
    private readonly List<GameFactory> m_reusableGameFactories = [];
    private readonly Dictionary<int, string> m_itemFactories = [];
    private Enum m_speedUpType = null!;
    private bool m_followsEvents;

    /// <summary>Every row of the table, whether the player has such a building or not.</summary>
    public List<IGameFactoryData> FactoriesDatas { get; private set; } = [];

    /// <param name="speedUpType">The kind of timer that speed-ups are priced as.</param>
    public void Load(List<IGameFactoryData> factories, Enum speedUpType)
    {
        (FactoriesDatas, m_speedUpType) = (factories, speedUpType);
        m_signalBus.Fire(new OnFactoriesLoadedSignal());
        SetItemFactories();
    }

    /// <summary>From now on every producer follows the events, also one that is built later.</summary>
    public void RegisterEventDelegates()
    {
        m_followsEvents = true;
        GetGameFactories().ForEach(factory => factory.RegisterEventDelegates());
    }

    public bool IsFactoryData(IGameFactoryData? data) => data is FactoryData;

    /// <summary>Whether it has machines, as the university has too.</summary>
    public bool IsWorkShopData(IGameFactoryData? data) => data is WorkshopData or FennickUniversityData;

    public bool IsFennickUniversityData(IGameFactoryData? data) => data is FennickUniversityData;

    public IGameFactoryData? FindData(int buildingModelId)
    {
        foreach (var row in FactoriesDatas)
            if (row.Id == buildingModelId)
                return row;
        return null;
    }

    /// <summary>The producers that have a building and a row, in a list that the next call overwrites.</summary>
    public List<GameFactory> GetGameFactories()
    {
        m_reusableGameFactories.Clear();
        foreach (var (guid, factory) in m_gameFactories)
            if (m_buildingManager.BuildingExists(guid) && factory.GameFactoryData is not null)
                m_reusableGameFactories.Add(factory);
        return m_reusableGameFactories;
    }

    /// <summary>Those with a queue and shelves.</summary>
    public List<GameFactory> GetFactories() =>
        GetGameFactories().FindAll(factory => IsFactoryData(factory.GameFactoryData));

    /// <summary>Makes the producer of a building that has none yet.</summary>
    public GameFactory FetchGameFactories(Guid guid, int buildingModelId)
    {
        if (!m_gameFactories.TryGetValue(guid, out var factory))
        {
            m_gameFactories[guid] = factory = m_gameFactoryFactory.Create(new(guid, buildingModelId));
            IsDirty = true;
        }
        if (m_followsEvents && factory.GameFactoryData is not null)
            factory.RegisterEventDelegates();
        return factory;
    }

    public GameFactory GetGameFactory(Guid guid) => m_gameFactories[guid];

    public GameFactory GetGameFactory(Guid guid, int buildingModelId) => FetchGameFactories(guid, buildingModelId);

    /// <summary>The empty id and null if there is none.</summary>
    public (Guid Guid, GameFactory? Factory) GetGameFactoryByModelId(int modelId) =>
        m_gameFactories.Values.FirstOrDefault(factory => factory.BuildingModelId == modelId) is { } found
            ? (found.BuildingId, found)
            : default;

    public IBuilding GetBuildingByFactoryGuid(Guid guid) => m_buildingManager.GetBuilding(guid);

    public string GetFactoryKeyByItem(int itemId) => m_itemFactories.GetValueOrDefault(itemId, "");

    public FactoryItemPersistence GetFactoryItemPersistence(Guid guid) =>
        m_persistence.GetFactoryItemPersistence(guid) ?? m_persistence.CreateFactoryItemPersistence(guid);

    /// <summary>Null for a building that is no producer, or whose model has no row.</summary>
    public IPlayerFactory? GetPlayerFactory(Guid guid)
    {
        if (!m_gameFactories.TryGetValue(guid, out var factory) || factory.GameFactoryData is not { } row)
            return null;
        if (!m_playerFactories.TryGetValue(guid, out var view))
            m_playerFactories[guid] = view = new(
                guid,
                factory.BuildingModelId,
                row.Key,
                GetFactoryItemPersistence(guid).GetJobsInTheQueue()
            );
        view.UpdatePlayerFactory(GetBuildingByFactoryGuid(guid).Level, GetOrderedJobsByLevel(factory, guid));
        return view;
    }

    /// <summary>What a screen is opened with. Without a row it logs an error and answers null, and no screen may open.</summary>
    public IPlayerFactory? FetchPlayerFactory(IBuilding building)
    {
        if (FetchGameFactories(building.Id, building.Model.Id).GameFactoryData is null)
            Log.Error($"The table \"factory\" has no row for \"{building.ModelKey}\".");
        return GetPlayerFactory(building.Id);
    }

    /// <summary>The jobs that get a card, by the player level that unlocks them and then in the table's order.</summary>
    public List<Job> GetOrderedJobsByLevel(GameFactory factory, Guid guid)
    {
        if (!m_orderedJobs.TryGetValue(guid, out var jobs))
            m_orderedJobs[guid] = jobs = [
                .. AllOf(factory.Jobs).Where(job => job.PlayerLevel is not null).OrderBy(job => job.PlayerLevel),
            ];
        return jobs;
    }

    /// <summary>A producer's jobs have changed. Whoever holds its view sees the new ones.</summary>
    public void ForgetOrderedJobs(Guid guid)
    {
        if (m_orderedJobs.Remove(guid) && m_buildingManager.BuildingExists(guid))
            GetPlayerFactory(guid);
    }

    private static IEnumerable<Job> AllOf(IReadOnlyDictionary<int, List<Job>> jobsByLevels) =>
        jobsByLevels.Values.SelectMany(jobs => jobs);

    private void SetItemFactories()
    {
        foreach (var row in FactoriesDatas)
        foreach (var product in AllOf(row.JobsByLevels).SelectMany(job => job.GetItemRewardList()))
            if (!m_itemFactories.TryAdd(product.ItemId, row.Key))
                Log.Error("Some item is been delivered from more than one job");
    }

    private GameFactory FactoryOf(IPlayerFactory playerFactory) => GetGameFactory(playerFactory.Guid);

    private FactoryItemPersistence RecordOf(IPlayerFactory playerFactory) =>
        GetFactoryItemPersistence(playerFactory.Guid);

    private bool HasMachines(IPlayerFactory playerFactory) => IsWorkShopData(FactoryOf(playerFactory).GameFactoryData);
}
