namespace Solmira.Campaign.Battle.Progress;

/// <summary>Claims a list of unlocks, and passes over those that the player has already without a signal.</summary>
internal abstract class UnlockCollectionClaimer<T>(IEnumerable<T> rewards) : CollectionRewardClaimer<T>(rewards)
    where T : Reward
{
    [Inject]
    private readonly GenericRewardClaimerFactory m_claimers = null!;

    public override bool CanClaim() => true;

    protected override void OnClaim()
    {
        foreach (var claimer in Rewards.Select(m_claimers.Create))
            if (claimer.CanClaim())
                claimer.Claim();
    }
}
