using Newtonsoft.Json;
using Solmira.Campaign.Battle.Grid;

namespace Solmira.Campaign.Battle.Rounds;

/// <summary>A row of the table "battlestages". The four arrays have one entry for each round.</summary>
[StoredAs("BattleStageData")]
internal sealed class BattleStageData
{
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("result_condition")]
    public StageCondition BattleTransitionCondition { get; init; }

    /// <summary>How often a lost round may be played again, counted over the whole stage.</summary>
    [JsonProperty("retries")]
    public int Retries { get; init; }

    [JsonProperty("retry_mana")]
    public int RetryMana { get; init; }

    /// <summary>The time limits in seconds; 0 or less is no limit.</summary>
    [JsonProperty("round_duration")]
    public float[] Duration { get; init; } = [];

    [JsonProperty("round_mana")]
    public int[] ManaPerRound { get; init; } = [];

    /// <summary>Multiplies the health of every enemy.</summary>
    [JsonProperty("health_scaler")]
    public float[] HealthScaler { get; init; } = [];

    /// <summary>Multiplies the attack of every enemy.</summary>
    [JsonProperty("attack_scaler")]
    public float[] AttackScaler { get; init; } = [];

    [JsonProperty("stage_nodes")]
    public List<BattleStageNodeData> BattleCellDatas { get; init; } = [];

    [JsonProperty("rewards")]
    public List<Reward> Rewards { get; init; } = [];

    [JsonProperty("stage_difficulty")]
    public int Difficulty { get; init; }
}

/// <summary>What stands on a cell when a round begins.</summary>
[StoredAs("BattleStageNodeData")]
internal sealed class BattleStageNodeData
{
    /// <summary>Counted from 1.</summary>
    [JsonProperty("round")]
    public int Round { get; init; }

    /// <summary>The column from the left and the row from the top.</summary>
    [JsonProperty("index")]
    public int[] Index { get; init; } = [];

    [JsonProperty("type")]
    public BattleNodeType Type { get; init; }

    /// <summary>An enemy's key, or one of <see cref="GridModifierKeys"/>.</summary>
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    public Int2 Cell => new(Index[0], Index[1]);
}

/// <summary>What a cell of a stage holds: a hero (never used), a grid modifier or an enemy.</summary>
internal enum BattleNodeType
{
    BattleCharacter,
    BattleEffect,
    BattleEnemy,
}

/// <summary>How the rounds of a stage are won.</summary>
internal enum StageCondition
{
    KillAllEnemies,
}
