using Newtonsoft.Json;
using Solmira.Resort.Levels;
using Solmira.Resort.Shop.Purchases;

namespace Solmira.Resort.Shop.PiggyBank;

/// <summary>From a player level on: which bank is offered, and how many seconds lie between two attempts.</summary>
internal sealed class PiggyBankTimeTriggerData
{
    [JsonProperty("level")]
    public int Level { get; init; }

    [JsonProperty("piggy_id")]
    public int Id { get; init; }

    [JsonProperty("refresh_time")]
    public int RefreshTime { get; init; }
}

/// <summary>Tries at intervals to start a piggy bank. An attempt while one is running is spent.</summary>
internal sealed class PiggyBankTimeTrigger
{
    public const string SETTING = "piggy_bank_time_trigger_data";

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly IJsonNetConverter m_json = null!;

    [Inject]
    private readonly IAPPersistence m_persistence = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private List<PiggyBankTimeTriggerData> m_entries = [];
    private PiggyBankTimeTriggerData? m_inForce;
    private Routine? m_countdown;

    public void Init()
    {
        m_entries = [.. ReadEntries().OfType<PiggyBankTimeTriggerData>().OrderBy(entry => entry.Level)];
        if (m_entries is [])
        {
            Log.Error("Piggy bank time trigger data not found!");
            return;
        }
        SetIndexByLevel();
        StartScheduledTimer();
        m_signalBus.Subscribe<OnPlayerLevelUpSignal>(OnPlayerLevelUp);
        m_signalBus.Subscribe<OnApplicationFocusSignal>(OnApplicationFocus);
    }

    public void OnPlayerLevelUp()
    {
        var wasIdle = m_inForce is null;
        SetIndexByLevel();
        if (wasIdle)
            StartScheduledTimer();
    }

    public void OnApplicationFocus(OnApplicationFocusSignal signal)
    {
        if (signal.Focus)
            StartScheduledTimer();
    }

    /// <summary>An attempt that is overdue is made on the way, and so with the lowest entry.</summary>
    public void SetIndexByLevel()
    {
        foreach (var entry in m_entries.TakeWhile(entry => entry.Level <= m_playerManager.CurrentLevel))
        {
            m_inForce = entry;
            if (m_persistence.RunningPiggyBank is null && m_timeManager.UtcNow > m_persistence.DateTimeNewPiggyBank)
                StartNewPiggyBank();
        }
    }

    public void StartScheduledTimer()
    {
        RemoveScheduledTimer();
        if (m_inForce is null)
            return;
        var next = m_persistence.DateTimeNewPiggyBank ?? PlanNextAttempt(m_inForce);
        m_countdown = Coroutiner.WaitForSeconds(StartNewPiggyBank, (int)(next - m_timeManager.UtcNow).TotalSeconds);
    }

    public void StartNewPiggyBank()
    {
        if (m_inForce is null)
            return;
        m_rewardService.ForceClaim(
            new PiggyBankReward(m_inForce.Id),
            new RewardClaimerInfo(default, ActionType.PiggyBank, AnalyticsOrigin.PiggyBank)
        );
        PlanNextAttempt(m_inForce);
        StartScheduledTimer();
    }

    public void RemoveScheduledTimer() => m_countdown?.Stop();

    private DateTime PlanNextAttempt(PiggyBankTimeTriggerData entry)
    {
        var next = m_timeManager.UtcNow.AddSeconds(entry.RefreshTime);
        m_persistence.AddNewPiggyBankTimeTrigger(next);
        return next;
    }

    private List<PiggyBankTimeTriggerData?> ReadEntries()
    {
        try
        {
            return m_json.Deserialize<List<PiggyBankTimeTriggerData?>>(m_settings.Get("", SETTING, "")) ?? [];
        }
        catch (JsonException)
        {
            Log.Error($"Firebase Key: {SETTING} has errors. Error while deserializing {SETTING} from Firebase");
            return [];
        }
    }
}
