using Newtonsoft.Json;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Buildings.Powerups;

/// <summary>The members' names are saved, and are part of text keys.</summary>
[StoredAs("PowerupType")]
internal enum PowerupType
{
    GainSoftCurrency,
    IncreaseXP,
    DecreaseTime,
    IncreaseShelves,
    None,
}

/// <summary>A row of the table "buildingpowerup": one way in which a building can be improved, step by step.</summary>
[StoredAs("BuildingPowerup")]
internal sealed class BuildingPowerup
{
    /// <summary>A model's key, or a <see cref="BuildingType"/> for all its models that have no rows of their own.</summary>
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("upgrade_type")]
    public PowerupType UpgradeType { get; init; }

    /// <summary>The value of one step: a factor, or a number of shelves.</summary>
    [JsonProperty("multiplier_increase_per_level")]
    public float Multiplier { get; init; }

    [JsonProperty("max_level")]
    public int MaxLevel { get; init; }

    /// <summary>The overall level at which each step opens. Without any, all <see cref="MaxLevel"/> steps are open.</summary>
    [JsonProperty("level_requirements", NullValueHandling = NullValueHandling.Ignore)]
    public List<int> LevelRequirements { get; init; } = [];
}

/// <summary>A row of the table "powerupbuildinglevel": the cost of the step, of any type, that reaches an overall level.</summary>
[StoredAs("PowerupBuildingLevelData")]
internal sealed class PowerupBuildingLevelData
{
    /// <summary>A model's key, or a lane's.</summary>
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("requirement_target")]
    public string? RequirementTarget { get; init; }

    [JsonProperty("level")]
    public int Level { get; init; }

    [JsonProperty("requirements")]
    public List<Requirement>? Requirements { get; init; }
}
