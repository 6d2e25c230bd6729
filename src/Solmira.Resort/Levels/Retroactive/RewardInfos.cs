using Newtonsoft.Json;

namespace Solmira.Resort.Levels.Retroactive;

/// <summary>A row of the table "versionrewards": the gift of an update, from a player level on.</summary>
[StoredAs("VersionRewardInfo")]
internal sealed record VersionRewardInfo
{
    [JsonProperty("level")]
    public int Level { get; init; }

    [JsonProperty("rewards")]
    public List<Reward> Rewards { get; init; } = [];

    public bool IsThisLevel(int level) => level >= Level;
}

/// <summary>A row of the table "socialrewards".</summary>
[StoredAs("SocialRewardInfo")]
internal sealed record SocialRewardInfo
{
    [JsonProperty("login_rewards")]
    public List<Reward> LoginRewards { get; init; } = [];
}
