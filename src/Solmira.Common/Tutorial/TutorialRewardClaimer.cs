namespace Solmira.Common.Tutorial;

/// <summary>Starts a tutorial one frame later, unless it is done or another is running by then.</summary>
internal sealed class TutorialRewardClaimer(TutorialReward reward, TutorialManager tutorialManager)
    : RewardClaimer<TutorialReward>(reward)
{
    public override bool CanClaim() => true;

    protected override void OnClaim() => Coroutiner.WaitOneFrame(StartTutorial);

    protected override void OnForceClaim() => OnClaim();

    private void StartTutorial()
    {
        var key = Reward.TutorialKey;
        if (!string.IsNullOrEmpty(key) && !tutorialManager.IsAlreadyDone(key) && !tutorialManager.HasActiveTutorial)
            tutorialManager.TryStartTutorial(key);
    }
}
