namespace Solmira.Common.Tutorial.Steps.Flow;

/// <summary>Waits in game time, so never use it while the game is paused.</summary>
internal sealed class DelayTutorialStep(float delay, bool playerCanInteractDuringDelay = false) : TutorialStep
{
    public override string Description() => $"{base.Description()} [{delay} s]";

    protected override void OnStart()
    {
        if (playerCanInteractDuringDelay)
            LockManager.Unlock();
        Run(Coroutiner.DoWaitForSeconds(CompleteStep, delay));
    }
}
