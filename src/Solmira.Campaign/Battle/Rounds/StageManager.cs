using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Progress;

namespace Solmira.Campaign.Battle.Rounds;

/// <summary>The campaign: its stages in the table's order, which is also the order in which they unlock.</summary>
internal sealed partial class StageManager(
    IOstrelSettings settings,
    StagePersistence stagePersistence,
    CharacterPersistence characterPersistence,
    ScheduledSaver saver
) : IOnLoadComplete
{
    private const string INITIAL_UNLOCKED_CHARACTERS = "initial_unlocked_character";
    private const string DEFAULT_UNLOCKED_CHARACTERS = """["glof"]""";

    private readonly List<BattleStage> m_battleStages = [];

    [GeneratedRegex(@"stage_fp_\d+")]
    private static partial Regex StageKey { get; }

    public void SetupStages(IEnumerable<BattleStageData> stageDatas)
    {
        // A retry of the loading group brings the same stages again.
        m_battleStages.Clear();
        m_battleStages.AddRange(stageDatas.Select(GenerateStage));
    }

    public IReadOnlyList<BattleStage> GetStages() => m_battleStages;

    public BattleStage? GetStage(string stageKey)
    {
        var stage = m_battleStages.ElementAtOrDefault(GetStageIndex(stageKey));
        if (stage is null)
            Log.Error($"Stage {stageKey} not found!");
        return stage;
    }

    /// <summary>-1 for an unknown key.</summary>
    public int GetStageIndex(string stageKey) => m_battleStages.FindIndex(stage => stage.StageData.Key == stageKey);

    /// <summary>The last stage is followed by itself, and an unknown one by the first.</summary>
    public BattleStage GetNextStageByCurrent(string stageKey) =>
        m_battleStages[Math.Min(m_battleStages.Count - 1, GetStageIndex(stageKey) + 1)];

    public List<Reward>? GetStageRewards(string stageKey) =>
        m_battleStages.ElementAtOrDefault(GetStageIndex(stageKey))?.StageData.Rewards;

    /// <summary>How often the stage has been won.</summary>
    public int GetStageRepeatedNumber(string? stage) => stage is null ? 0 : stagePersistence.StageRepeatedNumber(stage);

    public string? GetStageKeyByReward(Reward reward) =>
        StageKey.Match(reward.Key ?? "") is { Success: true } match ? match.Value : null;

    /// <summary>If the saved stage has left the table, the farthest open one stands in for it.</summary>
    public string GetLastStageUnlockedKey() =>
        GetStageIndex(stagePersistence.LastStageUnlocked) >= 0
            ? stagePersistence.LastStageUnlocked
            : m_battleStages.FindLast(IsUnlocked)?.StageData.Key ?? "";

    /// <summary>Records how a stage has ended, and saves.</summary>
    public void ProcessBattleInfo(BattleInfo info)
    {
        if (info.IsPlayerWon)
        {
            stagePersistence.AddClearedStage(info.StageLevel);
            TryUnlockNextStage();
        }
        saver.TrySaveLocalAndServer();
    }

    public void OnLoadComplete() => UnlockFirstStage();

    private static BattleStage GenerateStage(BattleStageData data) => new(GenerateRounds(data), data);

    private static List<BattleRound> GenerateRounds(BattleStageData data)
    {
        return
        [
            .. from round in Enumerable.Range(1, GetRoundCount(data))
            select new BattleRound(
                GetCellsForRound(data, round),
                Entry(data.ManaPerRound, round, 0),
                Entry(data.Duration, round, 0),
                round,
                Entry(data.HealthScaler, round, 1),
                Entry(data.AttackScaler, round, 1)
            ),
        ];

        T Entry<T>(T[] perRound, int round, T fallback)
        {
            if (round <= perRound.Length)
                return perRound[round - 1];
            Log.Error($"Stage {data.Key} lacks a figure for round {round}");
            return perRound.LastOrDefault(fallback);
        }
    }

    private static List<BattleStageNodeData> GetCellsForRound(BattleStageData data, int round) =>
        data.BattleCellDatas.FindAll(cell => cell.Round == round);

    private static int GetRoundCount(BattleStageData data) =>
        data.BattleCellDatas.Aggregate(0, (count, cell) => Math.Max(count, cell.Round));

    private bool IsUnlocked(BattleStage stage) => stagePersistence.IsStageUnlocked(stage.StageData.Key);

    private void UnlockFirstStage()
    {
        if (m_battleStages is not [var first, ..])
        {
            Log.Error("There is no stage to unlock");
            return;
        }
        if (IsUnlocked(first))
            return;
        SaveUnlockedStageToPersistence(first.StageData);
        UnlockInitialCharacters();
        saver.TrySaveLocalAndServer();
    }

    private void UnlockInitialCharacters()
    {
        var keys = ReadKeys(settings.Get("", INITIAL_UNLOCKED_CHARACTERS, DEFAULT_UNLOCKED_CHARACTERS));
        foreach (var key in keys ?? ReadKeys(DEFAULT_UNLOCKED_CHARACTERS)!)
            characterPersistence.AddUnlockedCharacter(key);
    }

    private static string[]? ReadKeys(string json)
    {
        try
        {
            return JsonConvert.DeserializeObject<string[]>(json);
        }
        catch (JsonException)
        {
            Log.Error($"The setting {INITIAL_UNLOCKED_CHARACTERS} is not a list of keys");
            return null;
        }
    }

    // The first locked stage, rather than the saved count, so that a stage that leaves the table skips no other.
    private void TryUnlockNextStage()
    {
        if (
            stagePersistence.IsStageCleared(GetLastStageUnlockedKey())
            && m_battleStages.Find(stage => !IsUnlocked(stage)) is { } next
        )
            SaveUnlockedStageToPersistence(next.StageData);
    }

    private void SaveUnlockedStageToPersistence(BattleStageData stage)
    {
        stagePersistence.AddUnlockedStage(stage.Key);
        stagePersistence.SetLastStageKey(stage.Key);
        stagePersistence.IncreaseStageProgress();
    }
}
