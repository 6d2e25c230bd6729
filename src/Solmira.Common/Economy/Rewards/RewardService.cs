/*
 * Grants rewards by making a fresh claimer for each call and passing it the claim's context before
 * it runs. The claimer does the actual work, so what a claim changes depends on what is bound for
 * the reward's class.
 */
namespace Solmira.Common.Economy.Rewards;

/// <summary>The one road by which the player is granted anything. Lists are claimed in order, reward by reward.</summary>
public interface IRewardService
{
    /// <summary>Does not ask <see cref="CanClaim(Reward)"/>.</summary>
    void Claim(Reward reward, IRewardClaimerInfo? rewardClaimerInfo);

    void Claim(IEnumerable<Reward> rewards, IRewardClaimerInfo? rewardClaimerInfo);

    /// <summary>Tells whether the reward had its effect.</summary>
    bool TryClaim(Reward reward, IRewardClaimerInfo? rewardClaimerInfo);

    /// <summary>
    /// Claimers built on RewardClaimer do nothing here unless they override OnForceClaim, yet still
    /// fire the claimed signal.
    /// </summary>
    void ForceClaim(Reward reward, IRewardClaimerInfo? rewardClaimerInfo);

    void ForceClaim(IEnumerable<Reward> rewards, IRewardClaimerInfo? rewardClaimerInfo);

    bool CanClaim(Reward reward);

    bool CanClaim(IEnumerable<Reward> rewards);
}

public sealed class RewardService(GenericRewardClaimerFactory claimers) : IRewardService
{
    public void Claim(Reward reward, IRewardClaimerInfo? rewardClaimerInfo) =>
        CreateRewardClaimer(reward, rewardClaimerInfo).Claim();

    public void Claim(IEnumerable<Reward> rewards, IRewardClaimerInfo? rewardClaimerInfo)
    {
        // There is no rollback: if one claim throws, the earlier rewards stay claimed and the
        // later ones are not reached.
        foreach (var reward in rewards)
            Claim(reward, rewardClaimerInfo);
    }

    public bool TryClaim(Reward reward, IRewardClaimerInfo? rewardClaimerInfo) =>
        CreateRewardClaimer(reward, rewardClaimerInfo).TryClaim();

    public void ForceClaim(Reward reward, IRewardClaimerInfo? rewardClaimerInfo) =>
        CreateRewardClaimer(reward, rewardClaimerInfo).ForceClaim();

    public void ForceClaim(IEnumerable<Reward> rewards, IRewardClaimerInfo? rewardClaimerInfo)
    {
        foreach (var reward in rewards)
            ForceClaim(reward, rewardClaimerInfo);
    }

    /// <summary>
    /// This claimer gets no claim info, so its answer must not depend on any.
    /// </summary>
    public bool CanClaim(Reward reward) => claimers.Create(reward).CanClaim();

    /// <summary>
    /// Stops at the first refusal; an empty list gives true.
    /// </summary>
    public bool CanClaim(IEnumerable<Reward> rewards) => rewards.All(CanClaim);

    private IRewardClaimer CreateRewardClaimer(Reward reward, IRewardClaimerInfo? rewardClaimerInfo)
    {
        // Throws KeyNotFoundException if neither the reward's class nor Reward itself has a
        // claimer bound.
        var claimer = claimers.Create(reward);
        (claimer as IRewardClaimerWithInfo)?.SetRewardClaimerInfo(rewardClaimerInfo);
        return claimer;
    }
}
