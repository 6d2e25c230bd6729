namespace Solmira.Common.Economy.Rewards;

/// <summary>The reward service of a scene. Each feature of the scene binds the claimers of its own kinds.</summary>
public sealed class RewardModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<IRewardService, RewardService>();
        container.Bind<GenericRewardClaimerFactory>();
    }
}

public static class RewardBindings
{
    /// <summary>The first claimer bound for a kind is its default.</summary>
    public static void BindClaimer<TReward, TClaimer>(this Container container)
        where TReward : Reward
        where TClaimer : IRewardClaimer =>
        container.Bind<IRewardClaimerFactory, RewardClaimerFactory<TReward, TClaimer>>();
}
