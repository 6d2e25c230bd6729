/*
 * Holds the data of rewards that advance or unlock something rather than hand over an item. The
 * classes only carry values; claimers, chosen by the exact class of the reward, carry them out.
 */
using Newtonsoft.Json;

namespace Solmira.Common.Economy.Rewards;

/// <summary>Player experience.</summary>
[StoredAs("ExperienceReward")]
public sealed class ExperienceReward() : Reward, IRewardWithQuantity
{
    public ExperienceReward(int quantity)
        : this() => Quantity = quantity;

    [JsonProperty("quantity")]
    public int Quantity { get; set; }
}

/// <summary>Appeal points towards the resort's level.</summary>
[StoredAs("AppealReward")]
public sealed class AppealReward() : Reward
{
    /// <summary>
    /// Unlike ExperienceReward, this class does not implement IRewardWithQuantity, so code that
    /// looks for that interface passes it by.
    /// </summary>
    public AppealReward(int quantity)
        : this() => Quantity = quantity;

    [JsonProperty("quantity")]
    public int Quantity { get; set; }
}

/// <summary>Unlocks a feature.</summary>
[StoredAs("FeatureUnlockReward")]
public sealed class FeatureUnlockReward : Reward
{
    [JsonProperty("p1")]
    public string FeatureKey { get; set; } = "";

    [JsonProperty("quantity")]
    public int Quantity { get; set; }
}

/// <summary>Unlocks a town character.</summary>
[StoredAs("ActorUnlockReward")]
public sealed class ActorUnlockReward() : Reward
{
    public ActorUnlockReward(int actorId)
        : this() => ActorId = actorId;

    [JsonProperty("p1")]
    public int ActorId { get; set; }
}

/// <summary>Enables a rewarded item generator.</summary>
[StoredAs("ItemGeneratorElementReward")]
public sealed class ItemGeneratorElementReward() : Reward
{
    public ItemGeneratorElementReward(int id)
        : this() => ID = id;

    [JsonProperty("p1")]
    public int ID { get; set; }
}

/// <summary>Adds a profile avatar.</summary>
[StoredAs("ProfileAvatarReward")]
public sealed class ProfileAvatarReward() : Reward
{
    public ProfileAvatarReward(string key)
        : this() => Key = key;

    /// <summary>
    /// Hides the base Key instead of overriding it, so the two hold separate values. Read through a
    /// Reward reference, Key gives the base one, not the avatar's.
    /// </summary>
    [JsonProperty("p1")]
    public new string Key { get; set; } = "";

    /// <summary>
    /// Replaces the name derived from the class, which would be "profile_avatar_reward".
    /// </summary>
    public override string RewardType => "avatar";
}
