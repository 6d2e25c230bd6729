namespace Solmira.Resort.Economy.Claimers;

/// <summary>Claims a list in order, each reward through its default claimer and without a context.</summary>
internal abstract class ListClaimer<T>(IEnumerable<T> rewards) : CollectionRewardClaimer<T>(rewards)
    where T : Reward
{
    [Inject]
    protected readonly GenericRewardClaimerFactory m_claimers = null!;

    public override bool CanClaim() => true;

    protected override void OnClaim() => ClaimEach(Rewards);

    protected override void OnForceClaim()
    {
        foreach (var reward in Rewards)
            m_claimers.Create(reward).ForceClaim();
    }

    protected void ClaimEach(IEnumerable<Reward> some)
    {
        foreach (var reward in some)
            m_claimers.Create(reward).Claim();
    }

    protected bool CanClaimEach(IEnumerable<Reward> some) => some.All(reward => m_claimers.Create(reward).CanClaim());

    /// <summary>Asks <see cref="CanClaim"/>, and reports a refusal.</summary>
    protected bool HasSpace(string reporter)
    {
        if (CanClaim())
            return true;
        Log.Error($"[{reporter}] {{OnClaim}} You do not have space to claim.");
        return false;
    }
}
