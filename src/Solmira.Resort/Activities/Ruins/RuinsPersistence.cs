using Newtonsoft.Json;
using Solmira.Resort.Activities.Ruins.Blocks;
using Solmira.Resort.Activities.Ruins.Tools;

namespace Solmira.Resort.Activities.Ruins;

/// <summary>The dig: the columns still in play, how far it has come, and which floors may follow.</summary>
[StoredAs("RuinsPersistence")]
internal sealed class RuinsPersistence : BasePersistable<RuinsPersistence>
{
    [JsonProperty(
        "last_block_visited",
        NullValueHandling = NullValueHandling.Ignore,
        ObjectCreationHandling = ObjectCreationHandling.Replace
    )]
    private List<int> m_lastBlockVisited = [-1, -1];

    [JsonProperty("ruins_grid", NullValueHandling = NullValueHandling.Ignore)]
    private readonly List<RuinsColumnPersistence> m_ruinsGrid = [];

    [JsonProperty("floors_on_interval", NullValueHandling = NullValueHandling.Ignore)]
    private readonly OrderedDictionary<string, RuinsFloorInfo> m_floorsOnCooldown = [];

    [JsonProperty("floors_on_pool", NullValueHandling = NullValueHandling.Ignore)]
    private readonly OrderedDictionary<string, RuinsFloorInfo> m_floorsOnPool = [];

    /// <summary>The line and column of the block whose slide is not finished; off the grid if there is none.</summary>
    public Int2 LastBlockVisited => m_lastBlockVisited is [var line, var column] ? new(line, column) : new(-1, -1);

    /// <summary>The leftmost first. It may reach beyond the columns on show.</summary>
    public IReadOnlyList<RuinsColumnPersistence> RuinsGrid => m_ruinsGrid;

    public IReadOnlyDictionary<string, RuinsFloorInfo> FloorsOnCooldown => m_floorsOnCooldown;
    public IReadOnlyDictionary<string, RuinsFloorInfo> FloorsOnPool => m_floorsOnPool;

    /// <summary>The depth: how many columns have slid out.</summary>
    [JsonProperty("ruins_progress")]
    public int RuinsProgress { get; private set; }

    [JsonProperty("ruins_last_floor_key")]
    public string LastFloorKey { get; private set; } = "";

    /// <summary>0 until the ruins are first entered.</summary>
    [JsonProperty("current_floor_group")]
    public int CurrentFloorGroup { get; private set; }

    /// <summary>Whether the pools have been checked against the table in this run.</summary>
    public bool HasInitializedFloorService { get; set; }

    public void AddNewColumn(RuinsColumnData columnData, string floorKey)
    {
        var column = new RuinsColumnPersistence();
        foreach (var block in columnData.RuinsBlockDatas)
            column.AddBlockPersistence(new RuinsBlockPersistence(block, floorKey));
        m_ruinsGrid.Add(column);
        IsDirty = true;
    }

    public void DeleteColumn()
    {
        if (m_ruinsGrid.Count == 0)
            return;
        m_ruinsGrid.RemoveAt(0);
        IsDirty = true;
    }

    public void IncreaseRuinsProgress() => (RuinsProgress, IsDirty) = (RuinsProgress + 1, true);

    public void SetLastBlockVisited(RuinsBlock block) =>
        (m_lastBlockVisited, IsDirty) = ([block.LineIndex, block.ColumnIndex], true);

    public void ClearLastBlockVisited() => (m_lastBlockVisited, IsDirty) = ([-1, -1], true);

    public void SetLastFloorKey(string floorKey) => (LastFloorKey, IsDirty) = (floorKey, true);

    public void SetCurrentFloorGroup(int group) => (CurrentFloorGroup, IsDirty) = (group, true);

    public void AddFloorOnPool(string key, RuinsFloorInfo ruinsFloorInfo) =>
        (m_floorsOnPool[key], IsDirty) = (ruinsFloorInfo, true);

    public void AddFloorOnCooldown(string key, RuinsFloorInfo ruinsFloorInfo)
    {
        m_floorsOnPool.Remove(key);
        (m_floorsOnCooldown[key], IsDirty) = (ruinsFloorInfo, true);
    }

    public void RemoveFloorFromPool(string key) => IsDirty |= m_floorsOnPool.Remove(key);

    public void RemoveFloorOnCooldown(string key) => IsDirty |= m_floorsOnCooldown.Remove(key);

    public void ClearCurrentGroup()
    {
        m_floorsOnPool.Clear();
        m_floorsOnCooldown.Clear();
        IsDirty = true;
    }

    public void ClearRuinsPersistence()
    {
        m_ruinsGrid.Clear();
        (RuinsProgress, LastFloorKey, CurrentFloorGroup, HasInitializedFloorService) = (0, "", 0, false);
        ClearCurrentGroup();
    }
}

[StoredAs("RuinsColumnPersistence")]
internal sealed class RuinsColumnPersistence
{
    /// <summary>The top one first.</summary>
    [JsonProperty("blocks_persistence", NullValueHandling = NullValueHandling.Ignore)]
    public List<RuinsBlockPersistence> BlocksPersistence { get; } = [];

    public void AddBlockPersistence(RuinsBlockPersistence ruinsBlockPersistence) =>
        BlocksPersistence.Add(ruinsBlockPersistence);
}

/// <summary>One cell. Whoever changes it marks the <see cref="RuinsPersistence"/> for saving.</summary>
[StoredAs("RuinsBlockPersistence")]
internal sealed class RuinsBlockPersistence()
{
    private const int VARIATIONS = 100;

    public RuinsBlockPersistence(RuinsBlockData data, string floorKey)
        : this()
    {
        SetSavedData(data.Id, data.Key, data.MaxHealth, hasCollectedReward: false, Rng.Range(0, VARIATIONS));
        FloorKey = floorKey;
    }

    [JsonProperty("data_id")]
    public int DataId { get; private set; }

    [JsonProperty("key")]
    public string Key { get; private set; } = "";

    [JsonProperty("health")]
    public int Health { get; private set; }

    [JsonProperty("has_collected_reward")]
    public bool HasCollectedReward { get; private set; }

    /// <summary>From 0 to 99. It chooses a rock's picture and its grass.</summary>
    [JsonProperty("variation")]
    public int Variation { get; private set; }

    /// <summary>The dig has reached it.</summary>
    [JsonProperty("is_interactable")]
    public bool IsInteractable { get; private set; }

    /// <summary>A broken explosive block that has not gone off yet.</summary>
    [JsonProperty("shouldExplode")]
    public bool ShouldExplode { get; private set; }

    /// <summary>By the kind of tool, which is paid already. A blast takes a moment to reach this block.</summary>
    [JsonProperty("pending_hits")]
    public List<DamageType> PendingHits { get; } = [];

    /// <summary>Not saved: only the debug label shows it.</summary>
    public string FloorKey { get; } = "";

    public bool ShouldSerializePendingHits() => PendingHits.Count > 0;

    public void ApplyDamage(int value) => Health = Math.Max(0, Health - value);

    public void CollectReward() => HasCollectedReward = true;

    public void SetInteractable(bool value) => IsInteractable = value;

    public void SetShouldExplode(bool value) => ShouldExplode = value;

    public void SetSavedData(int id, string key, int health, bool hasCollectedReward, int variation) =>
        (DataId, Key, Health, HasCollectedReward, Variation) = (id, key, health, hasCollectedReward, variation);
}

/// <summary>A floor's standing in its group's pool.</summary>
[StoredAs("RuinsFloorInfo")]
internal sealed class RuinsFloorInfo()
{
    public RuinsFloorInfo(RuinsFloorData floor)
        : this() =>
        (IntervalCount, RepetitionCount, FloorKey) = (floor.FloorsInterval, floor.RepetitionCount, floor.Key);

    /// <summary>The floors still to pass before it rejoins the pool.</summary>
    [JsonProperty("interval_count")]
    public int IntervalCount { get; set; }

    /// <summary>The draws that it has left.</summary>
    [JsonProperty("repetition_count")]
    public int RepetitionCount { get; set; }

    [JsonProperty("floor_key")]
    public string FloorKey { get; private set; } = "";
}
