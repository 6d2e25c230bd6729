/*
 * Drives a lesson through its steps and reports the start and completion of each. InjectMe must
 * have run before StartTutorial, which begins step 0; from then on each completing step calls back
 * into NextStep or, after a jump, GoToStep, until an index past the end leads to Finish. These
 * calls nest, so a later step can start and even end inside the call that began an earlier one.
 * CurrentStepIndex is what captions, reports and the next move are worked out from, while started
 * and completed are looked up in TutorialPersistence.
 */
namespace Solmira.Common.Tutorial;

/// <summary>What other features may know about the running tutorial.</summary>
internal enum TutorialCategory
{
    NONE,
    FTUE,
    VISITING_NPC,
    RUINS_TUTORIAL,
}

/// <summary>A named list of steps that run one after another under the input lock, and then hand over to a successor.</summary>
internal sealed class Tutorial(string tutorialName, TutorialBaseStep[] tutorialSteps)
{
    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly LockManager m_lockManager = null!;

    [Inject]
    private readonly TutorialPersistence m_persistence = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    private TutorialStopWatch? m_stopWatch;

    public string TutorialName => tutorialName;
    public string NextTutorialName { get; init; } = "";
    public TutorialCategory TutorialCategory { get; init; }
    public IReadOnlyList<TutorialBaseStep> TutorialSteps => tutorialSteps;
    public int TutorialTotalSteps => tutorialSteps.Length;
    public int CurrentStepIndex { get; private set; }
    /// <summary>
    /// The base Description puts a space after each word, as in "Wait Open Screen ", hence the
    /// trim.
    /// </summary>
    public string CurrentStepName => tutorialSteps.ElementAtOrDefault(CurrentStepIndex)?.Description().Trim() ?? "";
    public float StepTimeElapsed => m_stopWatch?.TimeElapsed ?? 0;
    public bool IsStarted => m_persistence.IsTutorialStarted(tutorialName);
    public bool IsCompleted => m_persistence.IsTutorialCompleted(tutorialName);

    private string StepCaption => $"[{tutorialName} TUTORIAL] (Step {CurrentStepIndex}) {CurrentStepName}";

    public void InjectMe(Container container)
    {
        container.Inject(this);
        foreach (var step in tutorialSteps)
            container.Inject(step);
    }

    /// <summary>
    /// Gives -1 for a step that is not in this list, an index StartStep cannot use, so a jump must
    /// aim at a step of the same tutorial.
    /// </summary>
    public int IndexOf(TutorialBaseStep step) => Array.IndexOf(tutorialSteps, step);

    public void StartTutorial()
    {
        m_screenManager.AllowHideUsingEscape = false;
        m_lockManager.LockedScreenTypes = LockShowScreenTypes.Helper;
        StartStep(0);
    }

    public void NextStep() => GoToStep(CurrentStepIndex + 1);

    /// <summary>For a step that has completed. An index past the last step finishes the tutorial.</summary>
    public void GoToStep(int stepIndex)
    {
        Log.Info($"<color=cyan>{StepCaption} completed.</color>");
        m_stopWatch?.End();
        // The signal reads the index and the elapsed time from this object, so it is fired before
        // the watch is dropped and StartStep moves the index.
        Report(TutorialAnalyticsSignal.TutorialStepTrigger.Completed);
        m_stopWatch = null;

        if (stepIndex < TutorialTotalSteps)
            StartStep(stepIndex);
        else
            Finish();
    }

    /// <summary>Ends the tutorial at once. What the remaining steps would have undone stays as it is.</summary>
    public void CompleteTutorialAndAllSteps()
    {
        var running = tutorialSteps[CurrentStepIndex];
        // Makes the running step's usual callback finish the tutorial: with 5 steps the index
        // becomes 4, NextStep asks for 5, and GoToStep calls Finish. The last completion is
        // therefore reported under the last step's name.
        CurrentStepIndex = TutorialTotalSteps - 1;
        running.ForceComplete();
        // Finish may already have started a successor, whose dialog and escape lock must be left
        // alone.
        if (m_tutorialManager.CurrentTutorial is null || m_tutorialManager.CurrentTutorial == this)
            ReleaseScreens();
    }

    public void StartNextTutorial()
    {
        if (
            !m_tutorialManager.HasActiveTutorial
            && NextTutorialName != ""
            && !m_tutorialManager.IsAlreadyDone(NextTutorialName)
        )
            m_tutorialManager.TryStartTutorial(NextTutorialName);
    }

    private void StartStep(int stepIndex)
    {
        CurrentStepIndex = stepIndex;
        m_lockManager.Lock();
        m_lockManager.DisallowClickOnGameObject();

        Log.Info($"<color=yellow>{StepCaption} started.</color>");
        m_stopWatch = new TutorialStopWatch();
        Report(TutorialAnalyticsSignal.TutorialStepTrigger.Start);

        var step = tutorialSteps[stepIndex];
        // Set anew at each start, because a jump replaces the callback and the same step may be
        // run again.
        step.CompleteStepCallback = NextStep;
        step.Begin();
        m_stopWatch.Start();
        // Comes last because the step may complete in here and start the next one, after which
        // m_stopWatch and CurrentStepIndex belong to that later step.
        step.ListenAll();
    }

    private void Finish()
    {
        m_lockManager.LockedScreenTypes = LockShowScreenTypes.None;
        // Cleared before the completion is recorded, since recording fires signals whose listeners
        // may start another tutorial, and the check below must see only that one.
        m_tutorialManager.ClearCurrentTutorial();
        m_persistence.AddCompletedTutorial(tutorialName);
        if (m_tutorialManager.HasActiveTutorial)
            return; // A listener has started another, and the lock is now that one's.

        m_lockManager.Unlock();
        m_lockManager.DisallowClickOnGameObject();
        ReleaseScreens();
        StartNextTutorial();
    }

    private void ReleaseScreens()
    {
        m_screenManager.AllowHideUsingEscape = true;
        m_screenManager.CloseDialog();
    }

    private void Report(TutorialAnalyticsSignal.TutorialStepTrigger trigger) =>
        m_signalBus.Fire(new TutorialAnalyticsSignal(this, trigger));
}
