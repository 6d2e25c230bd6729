using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Rounds;

/// <summary>What a retry needs to know to bring a unit back.</summary>
internal readonly record struct UnitInfo(
    BattleUnitType UnitType,
    BattleGridNode? InitialNode,
    int MergeLevel,
    int Level,
    bool IsTeleported
);

/// <summary>The round being played, and what a stage carries from round to round and into a retry.</summary>
internal sealed class RoundSharedInfo
{
    public BattleStageData StageSettings { get; private set; } = null!;
    public BattleRound Settings { get; private set; } = null!;

    /// <summary>From the first recording on, the unit manager's own list.</summary>
    public List<BattleUnit> Teams { get; private set; } = [];
    public OrderedDictionary<BattleUnitData, UnitInfo> UnitsInfo { get; private set; } = [];

    /// <summary>Counts over the whole stage.</summary>
    public int RetryCount { get; private set; }
    public bool IsRetryRound { get; private set; }
    public int CurrentMana { get; private set; }
    public int EarnedMana { get; private set; }
    public int SpentMana { get; private set; }
    public bool IsPlayerWon { get; private set; }
    public float BattleTimeRemaining { get; private set; }

    /// <summary>The seconds spent in preparation, which has no limit.</summary>
    public float PreparationTimeRemaining { get; private set; }

    public RoundSharedInfo CreateNewData(
        BattleStageData stageSettings,
        BattleRound roundSettings,
        List<BattleUnit>? teams,
        int mana,
        int manaSpent,
        int manaEarned,
        OrderedDictionary<BattleUnitData, UnitInfo>? unitsInfo,
        int retryCount,
        bool isPlayerWon,
        float battleTime
    )
    {
        (StageSettings, Settings) = (stageSettings, roundSettings);
        (Teams, UnitsInfo) = (teams ?? [], unitsInfo ?? []);
        (RetryCount, IsPlayerWon) = (retryCount, isPlayerWon);
        (BattleTimeRemaining, PreparationTimeRemaining) = (battleTime, 0);
        UpdateMana(mana, manaEarned, manaSpent);
        return this;
    }

    /// <summary>Records the units. Summons last for their round only, so a retry must not bring them back.</summary>
    public void UpdateData(List<BattleUnit> team)
    {
        Teams = team;
        UnitsInfo.Clear();
        foreach (var unit in team.Where(unit => !unit.Conditions.Has(UnitConditions.Summoned)))
        {
            var stats = unit.CurrentMergeStatsData;
            UnitsInfo[unit.BattleUnitData] = new UnitInfo(
                unit.UnitType,
                unit.InitialGridNode,
                stats.MergeLevel,
                stats.Level,
                unit.Conditions.Has(UnitConditions.Teleported)
            );
        }
    }

    public void UpdateData(bool isPlayerWon) => IsPlayerWon = isPlayerWon;

    public void UpdateData(float timeRemaining) => BattleTimeRemaining = timeRemaining;

    public void UpdateMana(int currentMana, int earnedMana, int manaSpent) =>
        (CurrentMana, EarnedMana, SpentMana) = (currentMana, earnedMana, manaSpent);

    public void UpdatePreparationTime(float value) => PreparationTimeRemaining = value;

    public void SetRetryRound()
    {
        IsRetryRound = true;
        RetryCount++;
    }

    /// <summary>Forgets what must not reach the stage's next round.</summary>
    public void ClearUnpersistenceData()
    {
        UnitsInfo.Clear();
        BattleTimeRemaining = 0;
        IsRetryRound = false;
    }

    public List<BattleUnit> GetTeamByType(BattleUnitType type) => Teams.FindAll(unit => unit.UnitType == type);

    public BattleInfo TakeRoundDataSnapshot() =>
        new(
            Settings,
            GetTeamByType(BattleUnitType.Ally),
            GetTeamByType(BattleUnitType.Enemy),
            CurrentMana,
            IsPlayerWon,
            StageSettings.Key,
            RetryCount,
            BattleTimeRemaining,
            EarnedMana,
            SpentMana,
            PreparationTimeRemaining
        );
}
