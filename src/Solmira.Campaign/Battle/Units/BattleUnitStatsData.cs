using Newtonsoft.Json;

namespace Solmira.Campaign.Battle.Units;

/// <summary>A unit's figures and skills at one level and merge level. Chances and shares run from 0 to 1.</summary>
[StoredAs("BattleUnitStatsData")]
internal sealed record BattleUnitStatsData
{
    [JsonProperty("level")]
    public int Level { get; init; }

    /// <summary>The number of stars; -1 shows a skull instead.</summary>
    [JsonProperty("merge_level")]
    public int MergeLevel { get; init; }

    [JsonProperty("health")]
    public float Health { get; init; }

    [JsonProperty("attack")]
    public float Attack { get; init; }

    /// <summary>The speed at which the attack's animation plays.</summary>
    [JsonProperty("attack_speed")]
    public float AttackSpeed { get; init; }

    /// <summary>Cells a second.</summary>
    [JsonProperty("movement_speed")]
    public float MovementSpeed { get; init; }

    /// <summary>In cells.</summary>
    [JsonProperty("range")]
    public float Range { get; init; }

    [JsonProperty("critical_chance")]
    public float CriticalChance { get; init; }

    /// <summary>The share of its damage that a critical hit deals on top.</summary>
    [JsonProperty("critical_damage")]
    public float CriticalDamage { get; init; }

    [JsonProperty("blocking_chance")]
    public float BlockingChance { get; init; }

    /// <summary>The share of the damage that a block removes.</summary>
    [JsonProperty("blocking_effectiveness")]
    public float BlockingEffectiveness { get; init; }

    [JsonProperty("start_energy")]
    public float StartEnergy { get; init; }

    /// <summary>What the ultimate costs; at 0 the unit has none.</summary>
    [JsonProperty("ultimate_energy")]
    public float UltimateEnergy { get; init; }

    [JsonProperty("energy_per_second")]
    public float EnergyPerSecond { get; init; }

    [JsonProperty("energy_per_hit_taken")]
    public float EnergyPerHitTaken { get; init; }

    [JsonProperty("energy_per_hit_applied")]
    public float EnergyPerHitApplied { get; init; }

    [JsonProperty("energy_per_critical")]
    public float EnergyPerCritical { get; init; }

    [JsonProperty("energy_per_blocking")]
    public float EnergyPerBlocking { get; init; }

    [JsonProperty("normal_attack")]
    public string NormalAttackKey { get; init; } = "";

    [JsonProperty("special_attack")]
    public string SpecialAttackKey { get; init; } = "";

    [JsonProperty("ultimate_attack")]
    public string UltimateAttackKey { get; init; } = "";

    [JsonProperty("special_attack_trigger")]
    public BattleSpecialSkillTriggerEnum SpecialAttackTrigger { get; init; }

    /// <summary>Seconds for a delay, and otherwise a number of hits.</summary>
    [JsonProperty("special_attack_parameter", NullValueHandling = NullValueHandling.Ignore)]
    public string SpecialAttackTriggerParameter { get; init; } = "";

    /// <summary>The unit's strength as one figure, for the screens only.</summary>
    [JsonProperty("power_level")]
    public float PowerLevel { get; init; }

    public BattleUnitStatsData Scaled(float healthScaler, float attackScaler) =>
        this with
        {
            Health = Health * healthScaler,
            Attack = Attack * attackScaler,
        };
}

/// <summary>What sets off a unit's special skill.</summary>
internal enum BattleSpecialSkillTriggerEnum
{
    None,
    Entry,
    Death,
    AllyDeath,
    Delay,
    AttackReceived,
    AttackDone,
}
