using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Rounds;

/// <summary>How a round stood at one moment. The lists are its own; times are in seconds.</summary>
internal readonly record struct BattleInfo(
    BattleRound RoundSettings,
    List<BattleUnit> PlayerTeam,
    List<BattleUnit> EnemyTeam,
    int CurrentMana,
    bool IsPlayerWon,
    string StageLevel,
    int RetryCount,
    float BattleTimeRemaining,
    int ManaEarned,
    int ManaSpent,
    float PreparationTimeSpent
)
{
    public float BattleTimeSpent => RoundSettings.Duration - BattleTimeRemaining;

    /// <summary>The outcome, as analytics names it.</summary>
    public string Result => IsPlayerWon ? "Victory" : "Defeat";
}
