using Newtonsoft.Json;

namespace Solmira.Campaign.Battle.Progress;

/// <summary>Which stages are open, and how often each has been won.</summary>
[StoredAs("VeldranGames.Modules.AutoChess.StagePersistence")]
internal sealed class StagePersistence : BasePersistable<StagePersistence>
{
    [JsonProperty("m_unlockedStages", NullValueHandling = NullValueHandling.Ignore)]
    private readonly HashSet<string> m_unlockedStages = [];

    [JsonProperty("m_clearedStages", NullValueHandling = NullValueHandling.Ignore)]
    private readonly Dictionary<string, int> m_clearedStages = [];

    public IReadOnlySet<string> UnlockedStages => m_unlockedStages;
    public IReadOnlyDictionary<string, int> ClearedStages => m_clearedStages;

    /// <summary>How many stages the campaign has unlocked, and so the index of the next one.</summary>
    [JsonProperty("stages_progress")]
    public int StagesProgress { get; private set; }

    [JsonProperty("last_stage_key", NullValueHandling = NullValueHandling.Ignore)]
    public string LastStageUnlocked { get; private set; } = "";

    /// <summary>The stage that has been won and whose rewards are still to be granted.</summary>
    [JsonProperty("unclaimed_stage_key", NullValueHandling = NullValueHandling.Ignore)]
    public string? UnclaimedStage { get; private set; }

    /// <summary>The won stage whose title card or cinematic the player has not seen to its end.</summary>
    [JsonProperty("untold_stage_key", NullValueHandling = NullValueHandling.Ignore)]
    public string? UntoldStage { get; private set; }

    public void SetUntoldStage(string? stageKey) => (UntoldStage, IsDirty) = (stageKey, true);

    public void SetUnclaimedStage(string? stageKey) => (UnclaimedStage, IsDirty) = (stageKey, true);

    public void SetLastStageKey(string stageKey) => (LastStageUnlocked, IsDirty) = (stageKey, true);

    public void IncreaseStageProgress() => (StagesProgress, IsDirty) = (StagesProgress + 1, true);

    public bool IsStageUnlocked(string stageKey) => m_unlockedStages.Contains(stageKey);

    public void AddUnlockedStage(string stageKey) => IsDirty |= m_unlockedStages.Add(stageKey);

    public void RemoveUnlockedStage(string stageKey)
    {
        m_unlockedStages.Remove(stageKey);
        IsDirty = true;
    }

    public bool IsStageCleared(string stageKey) => m_clearedStages.ContainsKey(stageKey);

    public int StageRepeatedNumber(string stageKey) => m_clearedStages.GetValueOrDefault(stageKey);

    public void AddClearedStage(string stageKey)
    {
        m_clearedStages[stageKey] = StageRepeatedNumber(stageKey) + 1;
        IsDirty = true;
    }

    public void RemoveClearedStage(string stageKey)
    {
        m_clearedStages.Remove(stageKey);
        IsDirty = true;
    }

    public void ClearStagePersistence()
    {
        m_unlockedStages.Clear();
        m_clearedStages.Clear();
        (StagesProgress, LastStageUnlocked, UnclaimedStage, UntoldStage, IsDirty) = (0, "", null, null, true);
    }
}
