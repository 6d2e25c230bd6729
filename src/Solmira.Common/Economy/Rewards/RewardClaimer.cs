namespace Solmira.Common.Economy.Rewards;

/// <summary>Carries out one reward. A new one is made for every claim.</summary>
public interface IRewardClaimer
{
    /// <summary>Does not ask <see cref="CanClaim"/>.</summary>
    void Claim();

    bool TryClaim();

    void ForceClaim();

    bool CanClaim();
}

/// <summary>A claimer that is told where and why its reward is claimed.</summary>
public interface IRewardClaimerWithInfo : IRewardClaimer
{
    void SetRewardClaimerInfo(IRewardClaimerInfo? rewardClaimerInfo);
}

/// <summary>The frame of every claimer: the kind's own step, and then <see cref="RewardClaimedSignal"/>.</summary>
public abstract class RewardClaimer<T>(T reward) : IRewardClaimer
    where T : Reward
{
    [Inject]
    private readonly SignalBus m_signalBus = null!;

    protected T Reward => reward;

    public void Claim()
    {
        OnClaim();
        OnAfterClaim();
    }

    public bool TryClaim()
    {
        if (!OnTryClaim())
            return false;
        OnAfterClaim();
        return true;
    }

    public void ForceClaim()
    {
        OnForceClaim();
        OnAfterClaim();
    }

    public abstract bool CanClaim();

    protected abstract void OnClaim();

    protected virtual bool OnTryClaim()
    {
        OnClaim();
        return true;
    }

    protected virtual void OnForceClaim() { }

    protected virtual void OnAfterClaim() => m_signalBus.Fire(new RewardClaimedSignal(reward));
}

/// <summary>Carries out a list of rewards through their single claimers, which fire the signals.</summary>
public abstract class CollectionRewardClaimer<T>(IEnumerable<T> rewards)
    where T : Reward
{
    protected IEnumerable<T> Rewards { get; set; } = rewards;

    public void Claim() => OnClaim();

    public void ForceClaim() => OnForceClaim();

    public abstract bool CanClaim();

    protected abstract void OnClaim();

    protected virtual void OnForceClaim() { }
}
