using Newtonsoft.Json;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Economy.Catalogue;

/// <summary>What it takes to reach one level of a building, and what arriving there gives.</summary>
[StoredAs("BuildingUpgrade")]
internal sealed record BuildingUpgrade
{
    /// <summary>Stands for a row that names no level to show.</summary>
    public const int DEFAULT_TARGET_LEVEL = -999;

    [JsonProperty("duration")]
    public int DurationInSeconds { get; init; }

    [JsonProperty("requirements", NullValueHandling = NullValueHandling.Ignore)]
    public List<Requirement> Requirements { get; init; } = [];

    /// <summary>The level number that the upgrade screen shows.</summary>
    [JsonProperty("target_level")]
    public string? TargetLevel { get; init; }

    [JsonProperty("rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Rewards { get; init; } = [];

    public int TargetLevelAsInt => int.TryParse(TargetLevel, out var level) ? level : DEFAULT_TARGET_LEVEL;
}
