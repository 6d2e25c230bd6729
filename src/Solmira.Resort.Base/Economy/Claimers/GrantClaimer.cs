namespace Solmira.Resort.Economy.Claimers;

/// <summary>A claimer whose forced claim is its ordinary one, and that can always claim unless it says otherwise.</summary>
internal abstract class GrantClaimer<T>(T reward) : RewardClaimer<T>(reward), IRewardClaimerWithInfo
    where T : Reward
{
    private static readonly RewardClaimerInfo s_nowhere = new(Vector2.Zero, ActionType.None, AnalyticsOrigin.None);

    protected IRewardClaimerInfo Info { get; private set; } = s_nowhere;
    protected string Detail => Info.DetailedOrigin ?? "";

    public void SetRewardClaimerInfo(IRewardClaimerInfo? rewardClaimerInfo) => Info = rewardClaimerInfo ?? s_nowhere;

    public override bool CanClaim() => true;

    protected override void OnForceClaim() => OnClaim();
}
