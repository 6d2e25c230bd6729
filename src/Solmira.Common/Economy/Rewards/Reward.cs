using Newtonsoft.Json;

namespace Solmira.Common.Economy.Rewards;

public interface IReward
{
    /// <summary>The kind's name as widgets and analytics know it, such as "item_reward".</summary>
    string RewardType { get; }
}

/// <summary>A reward whose amount can be rolled.</summary>
public interface IRewardWithQuantity : IReward
{
    int Quantity { get; set; }
}

/// <summary>
/// Something that the player gets. Data names the kind under "$type"; "p1" is its main id or key, "p2" its second
/// parameter and "quantity" its amount. Rewards are shared by reference, so that a feature can recognise its own.
/// </summary>
[StoredAs("Reward")]
public abstract class Reward : IReward
{
    /// <summary>Whether it is owed to players who passed its source before it was added.</summary>
    [JsonProperty("is_retroactive")]
    public bool IsRetroactive { get; set; }

    /// <summary>Names the reward within its source. That of a stage's reward contains the stage's key.</summary>
    [JsonProperty("key")]
    public string? Key { get; set; }

    public virtual string RewardType => GetType().Name.ToSnakeCase();

    public Reward Copy() => (Reward)MemberwiseClone();
}
