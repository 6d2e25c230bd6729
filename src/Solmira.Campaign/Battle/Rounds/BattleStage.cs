using Solmira.Campaign.Battle.Grid;

namespace Solmira.Campaign.Battle.Rounds;

/// <summary>A stage, split into its rounds.</summary>
internal sealed class BattleStage(List<BattleRound> battleRounds, BattleStageData stageData)
{
    public List<BattleRound> BattleRounds => battleRounds;
    public BattleStageData StageData => stageData;
}

/// <param name="BattleCellDatas">The round's enemies and grid modifiers.</param>
/// <param name="Mana">What the player gets when preparation begins.</param>
/// <param name="Duration">The time limit in seconds; 0 or less is no limit.</param>
/// <param name="RoundIndex">Counted from 1.</param>
/// <param name="HealthScaler">Multiplies the health of every enemy.</param>
/// <param name="AttackScaler">Multiplies the attack of every enemy.</param>
internal sealed record BattleRound(
    List<BattleStageNodeData> BattleCellDatas,
    int Mana,
    float Duration,
    int RoundIndex,
    float HealthScaler,
    float AttackScaler
);
