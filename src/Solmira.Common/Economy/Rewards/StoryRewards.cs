using Newtonsoft.Json;

namespace Solmira.Common.Economy.Rewards;

/// <summary>A reward that the player is shown, not given: it has no place in a list of prizes.</summary>
public interface IStoryReward;

/// <summary>Shows the screen of a story act.</summary>
[StoredAs("ActReward")]
public sealed class ActReward : Reward, IStoryReward
{
    [JsonProperty("p1")]
    public string ActKey { get; set; } = "";

    [JsonProperty("quantity")]
    public int Quantity { get; set; }
}

/// <summary>Starts a quest.</summary>
[StoredAs("QuestReward")]
public sealed class QuestReward() : Reward
{
    public QuestReward(string questKey, bool isRetroactive)
        : this() => (QuestKey, IsRetroactive) = (questKey, isRetroactive);

    [JsonProperty("p1")]
    public string QuestKey { get; set; } = "";
}

/// <summary>Starts a tutorial.</summary>
[StoredAs("TutorialReward")]
public sealed class TutorialReward() : Reward, IStoryReward
{
    public TutorialReward(string tutorialKey)
        : this() => TutorialKey = tutorialKey;

    [JsonProperty("p1")]
    public string TutorialKey { get; set; } = "";
}

/// <summary>Replaces the daily tasks by the one whose key contains <see cref="Key"/>.</summary>
[StoredAs("DailyTaskReward")]
public sealed class DailyTaskReward : Reward
{
    [JsonProperty("p1")]
    public new string Key { get; set; } = "";

    /// <summary>Seconds; 0 is until the next midnight (UTC) and -1 has no end.</summary>
    [JsonProperty("quantity")]
    public int Duration { get; set; }
}

/// <summary>Puts an authored cargo-ship deal back at the end of its lane's list.</summary>
[StoredAs("CargoShipDealOverrideReward")]
public sealed class CargoShipDealOverrideReward() : Reward
{
    public CargoShipDealOverrideReward(string guid, string laneKey)
        : this() => (Guid, LaneKey) = (guid, laneKey);

    [JsonProperty("p1")]
    public string Guid { get; set; } = "";

    [JsonProperty("p2")]
    public string LaneKey { get; set; } = "";
}

/// <summary>Asks the player to rate the game.</summary>
[StoredAs("RateMeReward")]
public sealed class RateMeReward : Reward;
