using Solmira.Campaign.Battle.Rounds;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Rounds;

/// <summary>Lets the player act freely until a stage starts. Nothing calls this yet.</summary>
internal sealed class WaitStageStartTutorialStep(string stageKey) : TutorialStep
{
    protected override void OnStart()
    {
        LockManager.Unlock();
        CompleteOn<OnStageStartedSignal>(signal => signal.Data.Key == stageKey);
    }
}

/// <summary>Lets the player act freely until a stage is won or lost. The finish screen is not open yet by then.</summary>
internal sealed class WaitStageEndTutorialStep(string stageKey) : TutorialStep
{
    protected override void OnStart()
    {
        LockManager.Unlock();
        CompleteOn<OnStageEndedSignal>(signal => signal.StageResultData.StageLevel == stageKey);
    }
}
