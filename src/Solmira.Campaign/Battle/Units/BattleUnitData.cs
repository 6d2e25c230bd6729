using Newtonsoft.Json;

namespace Solmira.Campaign.Battle.Units;

/// <summary>What heroes and enemies have in common in the tables.</summary>
internal abstract class BattleUnitData
{
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    /// <summary>Names the unit's rig, portraits and texts.</summary>
    [JsonProperty("prefab_key")]
    public string PrefabKey { get; init; } = "";

    [JsonProperty("race")]
    public string Race { get; init; } = "";

    /// <summary>Empty for heroes, who have <see cref="PlayerBattleUnitData.Category"/> instead.</summary>
    [JsonProperty("category")]
    public string Class { get; init; } = "";

    /// <summary>From 1, common, to 5, legendary.</summary>
    [JsonProperty("rarity")]
    public int Rarity { get; init; }

    /// <summary>The first finder picks candidates, and each further one reorders or narrows them.</summary>
    [JsonProperty("target_type")]
    public List<TargetFinderEnum> TargetFinderList { get; init; } = [];

    /// <summary>One entry for each pair of level and merge level.</summary>
    [JsonProperty("character_stats")]
    public List<BattleUnitStatsData> UnitStatsList { get; init; } = [];
}

/// <summary>A hero: a row of the table "battlecharacter".</summary>
[StoredAs("PlayerBattleUnitData")]
internal sealed class PlayerBattleUnitData : BattleUnitData
{
    /// <summary>The price of buying the hero, and then that of each further star.</summary>
    [JsonProperty("mana_cost")]
    public int[] ManaCost { get; init; } = [];

    /// <summary>The hero's class.</summary>
    [JsonProperty("category")]
    public string Category { get; init; } = "";
}

/// <summary>An enemy or a summon: a row of the table "battleenemy".</summary>
[StoredAs("EnemyBattleUnitData")]
internal sealed class EnemyBattleUnitData : BattleUnitData;

/// <summary>A way to choose a target. Enemies and allies are the seeker's own.</summary>
[StoredAs("TargetFinderEnum")]
internal enum TargetFinderEnum
{
    ClosestEnemy,
    LowestHPEnemy,
    LowestHPAlly,
    FarthestEnemy,
    RandomEnemy,
    RandomAlly,
    LowestHP,
    HighestHP,
}
