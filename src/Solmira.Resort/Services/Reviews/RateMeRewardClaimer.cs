using Solmira.Resort.Economy.Claimers;
using Solmira.Resort.Economy.Levels;

namespace Solmira.Resort.Services.Reviews;

/// <summary>Asks whether the player likes the game, if they may be asked at all.</summary>
internal sealed class RateMeRewardClaimer(
    RateMeReward reward,
    AppReviewManager reviews,
    PlayerPersistence player,
    ITimeManager time,
    ScreenManager screens,
    SignalBus signals
) : GrantClaimer<RateMeReward>(reward)
{
    protected override void OnClaim()
    {
        if (!reviews.ShouldAskForReview())
            return;
        signals.Fire(new OnRateMeRewardSignal(Info.DetailedOrigin, RateMeRewardActions.POPUP_TRIGGERED));
        screens.GetScreen<RateMeScreen>().Show(new(Info));
        player.SetLastAskedReviewTime(time);
    }
}
