using Newtonsoft.Json;

namespace Solmira.Campaign.Battle.Grid;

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
