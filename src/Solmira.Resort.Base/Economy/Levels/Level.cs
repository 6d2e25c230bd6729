using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Levels;

internal enum LevelType
{
    PlayerLevel,
    ResortLevel,
}

/// <summary>A row of a level table. Rows are looked up by their position, not by their number.</summary>
[StoredAs("Level")]
internal abstract record Level
{
    /// <summary>Beyond any table and all play, but soon counted up to.</summary>
    private const int HIGHEST = 1000;

    [JsonProperty("level")]
    public int CurrentLevel { get; init; }

    /// <summary>What it takes to pass from this level to the next.</summary>
    [JsonProperty("experience")]
    public int Experience { get; init; }

    /// <summary>For reaching this level.</summary>
    [JsonProperty("rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Rewards { get; init; } = [];

    /// <summary>A level as a save has it, which may be another player's or damaged.</summary>
    public static int Within(int saved) => Math.Clamp(saved, 1, HIGHEST);
}

/// <summary>A row of the table "level up".</summary>
[StoredAs("PlayerLevel")]
internal sealed record PlayerLevel : Level
{
    /// <summary>The coins by which the trading post sizes its deals.</summary>
    [JsonProperty("tp_soft_currency")]
    public int TpSofCurrency { get; init; }
}

/// <summary>A row of the table "resort level".</summary>
[StoredAs("ResortLevel")]
internal sealed record ResortLevel : Level
{
    [JsonProperty("visitors")]
    public int Visitors { get; init; }
}
