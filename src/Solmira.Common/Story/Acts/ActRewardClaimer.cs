/*
 * Shows the act named by a reward, at once if the screen manager is at home and otherwise after
 * the first hide signal that finds it there. A forced claim takes the same path, so it waits too.
 */
namespace Solmira.Common.Story.Acts;

/// <summary>Shows an act as soon as the player is not busy with another screen.</summary>
internal sealed class ActRewardClaimer(
    ActReward reward,
    ScreenManager screenManager,
    ActScreenController.Factory controllerFactory,
    SignalBus signalBus
) : RewardClaimer<ActReward>(reward)
{
    public override bool CanClaim() => !screenManager.IsShown<ActScreen>();

    protected override void OnClaim()
    {
        if (screenManager.IsAtHome)
            Show();
        else
            signalBus.Subscribe<OnScreenAfterHideSignal>(OnScreenAfterHide);
    }

    protected override void OnForceClaim() => OnClaim();

    private void OnScreenAfterHide(OnScreenAfterHideSignal signal)
    {
        // Hiding one screen can leave another up, so the subscription stays until the manager is
        // at home.
        if (!screenManager.IsAtHome)
            return;
        // Ends the subscription first, so that a later hide cannot show the same act again.
        signalBus.Unsubscribe<OnScreenAfterHideSignal>(OnScreenAfterHide);
        Show();
    }

    private void Show() => screenManager.GetScreen<ActScreen>().Show(controllerFactory.Create(Reward.ActKey));
}
