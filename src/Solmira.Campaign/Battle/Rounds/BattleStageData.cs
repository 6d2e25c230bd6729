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

/// <summary>How the rounds of a stage are won.</summary>
internal enum StageCondition
{
    KillAllEnemies,
}
