namespace Solmira.Common.Economy.Rewards;

/// <summary>Makes one class of claimer for one class of reward.</summary>
public interface IRewardClaimerFactory
{
    Type RewardType { get; }
    Type RewardClaimer { get; }

    IRewardClaimer Create(Reward reward);
}

public sealed class RewardClaimerFactory<TReward, TClaimer>(Container container) : IRewardClaimerFactory
    where TReward : Reward
    where TClaimer : IRewardClaimer
{
    public Type RewardType => typeof(TReward);
    public Type RewardClaimer => typeof(TClaimer);

    public IRewardClaimer Create(Reward reward) => container.Create<TClaimer>((TReward)reward);
}

/// <summary>Finds the claimer of a reward by its exact class. The first one bound for a class is its default.</summary>
public sealed class GenericRewardClaimerFactory(List<IRewardClaimerFactory> factories)
{
    private readonly ILookup<Type, IRewardClaimerFactory> m_factories = factories.ToLookup(factory =>
        factory.RewardType
    );

    public IRewardClaimer Create(Reward reward) => Create(reward, m_factories[reward.GetType()].FirstOrDefault());

    public IRewardClaimer CreateFromFactory<TClaimer>(Reward reward)
        where TClaimer : IRewardClaimer =>
        Create(
            reward,
            m_factories[reward.GetType()].FirstOrDefault(factory => factory.RewardClaimer == typeof(TClaimer))
        );

    private IRewardClaimer Create(Reward reward, IRewardClaimerFactory? factory) =>
        (factory ?? m_factories[typeof(Reward)].FirstOrDefault())?.Create(reward)
        ?? throw new KeyNotFoundException($"No claimer is bound for {reward.GetType().Name}.");
}
