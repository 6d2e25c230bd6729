using System.Globalization;
using Newtonsoft.Json;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects;

/// <summary>A row of the table "battleeffects". A skill is all rows that share a key, run in the table's order.</summary>
[StoredAs("BattleEffectsData")]
internal sealed class BattleEffectsData
{
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    /// <summary>The effect view that is shown on each unit reached.</summary>
    [JsonProperty("resource")]
    public string Resource { get; init; } = "";

    [JsonProperty("projectile_resource")]
    public string ProjectileResource { get; init; } = "";

    [JsonProperty("is_projectile_visible")]
    public bool IsProjectileVisible { get; init; }

    /// <summary>The effect's class, without "BattleEffect".</summary>
    [JsonProperty("type")]
    public string Type { get; init; } = "";

    [JsonProperty("priority_order")]
    public int PriorityOrder { get; init; }

    [JsonProperty("affect_area_type")]
    public AffectAreaType AffectAreaType { get; init; }

    /// <summary>The area's radius, length or number of units.</summary>
    [JsonProperty("affect_area_parameter", NullValueHandling = NullValueHandling.Ignore)]
    public int AffectAreaParameter { get; init; }

    [JsonProperty("affect_area_filter", NullValueHandling = NullValueHandling.Ignore)]
    public BattleUnitRelativeType AffectAreaRelativeType { get; init; }

    [JsonProperty("value_type")]
    public EffectValueType ValueType { get; init; }

    /// <summary>Seconds before a lasting effect begins.</summary>
    [JsonProperty("delay")]
    public float Delay { get; init; }

    /// <summary>Seconds between the applications of a lasting effect; at 0 it is applied once.</summary>
    [JsonProperty("tick")]
    public int Tick { get; init; }

    /// <summary>Seconds; at 0 or less the effect is instant and is never undone.</summary>
    [JsonProperty("duration")]
    public float Duration { get; init; }

    /// <summary>How often the effect can be applied to one unit while it lasts.</summary>
    [JsonProperty("max_stack")]
    public int MaxStack { get; init; }

    /// <summary>A number, a list such as "[30,20,10]", or the key of the unit to summon.</summary>
    [JsonProperty("value")]
    public string BaseValue { get; init; } = "0";

    public bool FliesAlongRow => Type is "HorizontalProjectile" or "HorizontalPiercingProjectile";

    /// <summary>The value as a list, also when it is a single number. Throws if it is neither.</summary>
    public float[] ValueFloatArray =>
        field ??= TryParseValue(out var value)
            ? [value]
            : JsonConvert.DeserializeObject<float[]>(BaseValue)
                ?? throw new JsonException($"An effect of {Key} has no value.");

    public float ValueFloat
    {
        get
        {
            if (!TryParseValue(out var value))
                Log.Error("Cant parse value to Float");
            return value;
        }
    }

    private bool TryParseValue(out float value) =>
        float.TryParse(BaseValue, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}

/// <summary>How an effect's value becomes an amount.</summary>
internal enum EffectValueType
{
    Flat,

    /// <summary>Percent of the defender's current value of the stat.</summary>
    Percentage,

    /// <summary>Percent of the defender's base value of the stat.</summary>
    BaseStatPercentage,

    /// <summary>Times the attacker's attack.</summary>
    AttackMultiplier,
}
