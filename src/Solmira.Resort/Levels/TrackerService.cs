using Newtonsoft.Json;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Levels;

/// <summary>How long a level has been played, and the money that came and went meanwhile.</summary>
[StoredAs("LevelTracker")]
internal sealed class LevelTracker()
{
    public LevelTracker(int level)
        : this() => Level = level;

    [JsonProperty]
    public int Level { get; private set; }

    /// <summary>Seconds of game time.</summary>
    [JsonProperty]
    public float Time { get; private set; }

    [JsonProperty]
    public int HardCurrencySpent { get; private set; }

    [JsonProperty]
    public int SoftCurrencySpent { get; private set; }

    [JsonProperty]
    public int HardCurrencyWon { get; private set; }

    [JsonProperty]
    public int SoftCurrencyWon { get; private set; }

    public void UpdateTime(float time) => Time += time;

    public void UpdateHardCurrencySpent(int amount) => HardCurrencySpent += amount;

    public void UpdateSoftCurrencySpent(int amount) => SoftCurrencySpent += amount;

    public void UpdateHardCurrencyWon(int amount) => HardCurrencyWon += amount;

    public void UpdateSoftCurrencyWon(int amount) => SoftCurrencyWon += amount;
}

/// <summary>Keeps a tracker for each level of this run, for analytics. Only the current one is saved.</summary>
[StoredAs("TrackerService")]
internal sealed class TrackerService : BasePersistable<TrackerService>, IOnLoadComplete, ITickable
{
    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    /// <summary>Null in a new save until loading has ended.</summary>
    [JsonProperty]
    private LevelTracker m_levelTracker = null!;

    private bool m_isLoaded;

    public Dictionary<int, LevelTracker> TrackerByLevel { get; set; } = [];

    public void OnLoadComplete()
    {
        if (m_isLoaded)
            return;
        m_signalBus.Subscribe<OnStorageAddItemSignal>(OnStorageAddItemSignal);
        m_signalBus.Subscribe<OnStorageRemoveItemSignal>(OnStorageRemoveItemSignal);
        if (m_levelTracker is null)
            (m_levelTracker, IsDirty) = (new(m_playerManager.CurrentLevel), true);
        TrackerByLevel = new() { [m_levelTracker.Level] = m_levelTracker };
        m_isLoaded = true;
    }

    public void OnPlayerLevelUp(int level)
    {
        TrackerByLevel[level] = m_levelTracker = new(level);
        IsDirty = true;
    }

    public void Tick()
    {
        if (!m_isLoaded)
            return;
        m_levelTracker.UpdateTime(Time.Delta);
        IsDirty = true;
    }

    private void OnStorageAddItemSignal(OnStorageAddItemSignal signal) =>
        Count(signal.Item, signal.Amount, m_levelTracker.UpdateSoftCurrencyWon, m_levelTracker.UpdateHardCurrencyWon);

    private void OnStorageRemoveItemSignal(OnStorageRemoveItemSignal signal) =>
        Count(
            signal.Item,
            signal.Amount,
            m_levelTracker.UpdateSoftCurrencySpent,
            m_levelTracker.UpdateHardCurrencySpent
        );

    private void Count(IItem item, int amount, Action<int> soft, Action<int> hard)
    {
        if ((ItemID)item.Id is not (ItemID.Soft_Currency or ItemID.Hard_Currency))
            return;
        ((ItemID)item.Id == ItemID.Soft_Currency ? soft : hard)(amount);
        IsDirty = true;
    }
}
