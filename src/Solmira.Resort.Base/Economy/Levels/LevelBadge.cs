using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Levels;

/// <summary>A row of the table "level badge": what a resort level is called.</summary>
[StoredAs("LevelBadge")]
internal sealed record LevelBadge
{
    [JsonProperty("level")]
    public int Level { get; init; }

    /// <summary>The rank, such as "copper".</summary>
    [JsonProperty("badge")]
    public string BadgeType { get; init; } = "";

    /// <summary>The tier within the rank.</summary>
    [JsonProperty("number")]
    public string RomanNumber { get; init; } = "";

    /// <summary>Such as "copper-2": a rank's badge grows grander from I to III.</summary>
    public string Picture => $"{BadgeType}-{RomanNumber.Length}";
}
