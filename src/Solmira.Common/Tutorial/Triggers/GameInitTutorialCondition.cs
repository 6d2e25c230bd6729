namespace Solmira.Common.Tutorial.Triggers;

/// <summary>When a scene has loaded, starts the first tutorial or else that of the first row that is due.</summary>
internal sealed class GameInitTutorialCondition(
    SignalBus signalBus,
    TutorialTriggerManager triggerManager,
    TutorialManager tutorialManager,
    ILoadingManager loadingManager
) : ITutorialTriggerCondition
{
    public TutorialStartCondition Condition => TutorialStartCondition.GameInit;

    public void StartListening() => signalBus.Subscribe<OnEndLoadingSignal>(OnSignalReceived);

    private void OnSignalReceived()
    {
        // A group that has failed ends too, and the lock would deafen its dialog.
        if (!loadingManager.IsLoaded)
            return;
        if (tutorialManager.GetTutorial(TutorialManager.GAME_INTRO) is { IsCompleted: false })
            tutorialManager.TryStartTutorial(TutorialManager.GAME_INTRO);
        triggerManager.RowsFor(TutorialStartCondition.GameInit).ForEach(triggerManager.StartTutorial);
    }
}
