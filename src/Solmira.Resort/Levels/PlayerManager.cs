using Newtonsoft.Json;
using Solmira.Common.Services.Analytics;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels.Retroactive;

namespace Solmira.Resort.Levels;

/// <summary>Turns experience into levels, and remembers which of them are still to be celebrated.</summary>
[StoredAs("PlayerManager")]
internal sealed partial class PlayerManager : BasePersistable<PlayerManager>, IPlayerManager, IOnLoadComplete
{
    [Inject(HUDPlayer.HUDPLAYER_INSTACE_ID)]
    private readonly HUDPlayer m_hudPlayer = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    [Inject]
    private readonly PlayerPersistence m_persistence = null!;

    [Inject]
    private readonly XpManager m_xpManager = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly IRetroactiveRewards m_retroactiveRewards = null!;

    [Inject]
    private readonly TrackerService m_trackerService = null!;

    [Inject]
    private readonly IAnalyticsManager m_analyticsManager = null!;

    [JsonProperty("levels_to_collect_rewards_queue", NullValueHandling = NullValueHandling.Ignore)]
    public Queue<int> LevelsToCollectRewardsQueue { get; private set; } = [];

    public int CurrentLevel
    {
        get => m_persistence.CurrentPlayerLevel;
        set => m_persistence.UpdatePlayerLevel(value);
    }

    /// <summary>Held inside the current level.</summary>
    public int CurrentXp
    {
        get => m_persistence.CurrentPlayerXp;
        set => m_persistence.UpdatePlayerXp(value);
    }

    /// <inheritdoc cref="PlayerDataPersisted.m_currentLevelXp"/>
    public int CurrentLevelXp
    {
        get => m_persistence.CurrentLevelXp;
        set => m_persistence.UpdatePlayerLevelXp(value);
    }

    /// <inheritdoc cref="PlayerDataPersisted.m_currentProgression"/>
    public float CurrentProgression
    {
        get => m_persistence.CurrentPlayerProgression;
        set => m_persistence.UpdatePlayerProgression(value);
    }

    /// <inheritdoc cref="LevelUpManager.ShownLevel"/>
    public int ShownLevel => m_levelUpManager.ShownLevel(CurrentLevel);

    public int XpLeftToLevelUp => CurrentTotal - CurrentXp;
    public bool IsXpBlock => m_xpManager.IsBlock;

    /// <summary>How full the level's bar is.</summary>
    public float LevelShare => MathX.Clamp01((float)CurrentXp / CurrentTotal);

    private int CurrentTotal => GetLevelTotalXp(CurrentLevel);

    public int GetLevelTotalXp(int level) => m_levelUpManager.GetLevelExperience(level, LevelType.PlayerLevel);

    public bool AddXp(int xp, ActionType origin, string detailedOrigin)
    {
        if (IsXpBlock && origin is not (ActionType.Tutorial or ActionType.QuestReward or ActionType.DebugOptions))
            return false;
        xp = m_eventManager.MultiplyExperience(xp);
        var held = CurrentXp;
        if (xp < XpLeftToLevelUp)
            GainXp(xp);
        else
            LevelUp(xp);
        if (xp > 0)
            m_signalBus.Fire(new OnPlayerGainXpAnalyticsSignal(xp, held + xp, origin, detailedOrigin));
        return true;
    }

    public void RemoveLevelToCollectRewardsOfQueue()
    {
        LevelsToCollectRewardsQueue.Dequeue();
        IsDirty = true;
    }

    public void OnLoadComplete()
    {
        Coroutiner.WaitOneFrame(CheckVersionUpdate);
        EvaluatePlayerLevelProgression();
        m_hudPlayer.ShowStanding();
        m_xpManager.CheckBlock(CurrentLevel);
    }

    /// <summary>Keeps the player's share of the level when its total has changed since the save.</summary>
    public void EvaluatePlayerLevelProgression()
    {
        var total = CurrentTotal;
        if (total == CurrentLevelXp)
            return;
        if (CurrentLevelXp > 0)
            CurrentXp = (int)MathF.Ceiling((long)total * CurrentXp / (float)CurrentLevelXp);
        else if (CurrentProgression != 0)
            CurrentXp = (int)MathF.Ceiling(CurrentProgression * total);
        CurrentLevelXp = total;
    }

    /// <summary>Sets the level without a signal or a screen; only its retroactive rewards are paid.</summary>
    public void DebugPlayerLevelUp(int value)
    {
        CurrentLevel = value;
        CurrentLevelXp = CurrentTotal;
        m_hudPlayer.DebugUpdatePlayerLevelText();
        m_retroactiveRewards.Init();
    }

    public void DeletePlayerData() => m_analyticsManager.DeletePlayerData();

    private void GainXp(int gain)
    {
        CurrentXp += gain;
        m_signalBus.Fire(new OnPlayerGainXpSignal(CurrentXp, CurrentTotal));
    }

    // Levels that are passed over get no screen; their retroactive rewards come with the next start.
    private void LevelUp(int gain)
    {
        var held = (long)CurrentXp + gain;
        for (; held >= CurrentTotal; CurrentLevel++)
            held -= CurrentTotal;
        (CurrentXp, CurrentLevelXp) = ((int)held, CurrentTotal);
        LevelsToCollectRewardsQueue.Enqueue(CurrentLevel);
        IsDirty = true;
        m_trackerService.OnPlayerLevelUp(CurrentLevel);
        m_signalBus.Fire(new OnPlayerLevelUpSignal(CurrentLevel));
        m_xpManager.CheckBlock(CurrentLevel);
    }
}
