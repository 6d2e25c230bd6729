using Newtonsoft.Json;
using Solmira.Common.Tutorial;
using Solmira.Resort.UI;

namespace Solmira.Resort.Events.Modules;

[StoredAs("InterludeEventModuleData")]
internal sealed class InterludeEventModuleData
    : BaseEventModuleData<InterludeEventModule, InterludeEventModulePersistence>
{
    [JsonProperty("dialog_key")]
    public string? DialogKey { get; init; }

    [JsonProperty("tutorial_key")]
    public string? TutorialKey { get; init; }
}

[StoredAs("InterludeEventModulePersistence")]
internal sealed class InterludeEventModulePersistence : BaseEventModulePersistence
{
    [JsonProperty("was_shown")]
    public bool WasShown { get; private set; }

    public void SetAsShown()
    {
        WasShown = true;
        MakeDirty();
    }
}

/// <summary>Opens each run of an event with a conversation and then a lesson. If it meets another lesson, it waits for the next load.</summary>
internal sealed class InterludeEventModule(
    string instanceId,
    InterludeEventModuleData data,
    InterludeEventModulePersistence persistence
) : BaseEventModule<InterludeEventModuleData, InterludeEventModulePersistence>(instanceId, data, persistence)
{
    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly TutorialPersistence m_tutorialPersistence = null!;

    [Inject]
    private readonly IDialogService m_dialogService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    private string? m_tutorialName;
    private Routine? m_opening;

    /// <summary>Its conversation or its lesson is under way.</summary>
    public bool IsActive { get; private set; }

    public override void OnActivated()
    {
        if (Persistence.WasShown)
            return;

        // The lesson that is running may be its own, resumed after a restart.
        m_signalBus.Subscribe<OnCompleteTutorialSignal>(OnInterludeTutorialFinish);
        SetTutorialKey();
        if (!m_tutorialManager.HasActiveTutorial)
            m_opening = Coroutiner.DoCoroutine(OpenOnTheMap());
    }

    public override void OnDeactivated() => Coroutiner.StopDoCoroutine(m_opening);

    public override void OnEventFinished()
    {
        if (m_tutorialManager.CurrentTutorial is not { } running || running.TutorialName != m_tutorialName)
            return;
        running.CompleteTutorialAndAllSteps();
        m_tutorialManager.ClearCurrentTutorial();
    }

    public void SetTutorialKey()
    {
        if (!string.IsNullOrEmpty(Data.TutorialKey))
            m_tutorialName = Data.TutorialKey;
    }

    public void ShowTutorial()
    {
        if (m_tutorialName is null)
            End();
        else if (m_tutorialManager.HasActiveTutorial)
            IsActive = false;
        else
        {
            m_tutorialPersistence.RemoveTutorialFromPersistence(m_tutorialName);
            m_tutorialManager.TryStartTutorial(m_tutorialName);
        }
    }

    public void OnInterludeTutorialFinish(OnCompleteTutorialSignal signal)
    {
        if (signal.TutorialName == m_tutorialName)
            End();
    }

    /// <summary>It speaks of the HUD, which any open screen hides.</summary>
    private IEnumerator<Wait> OpenOnTheMap()
    {
        if (m_screenManager.ScreenStackCount > 0)
            yield return Wait.Until(() => m_screenManager.ScreenStackCount == 0);
        IsActive = !m_tutorialManager.HasActiveTutorial;
        if (IsActive)
            m_dialogService.ShowDialog(Data.DialogKey ?? "", ShowTutorial);
    }

    private void End()
    {
        IsActive = false;
        Persistence.SetAsShown();
        m_signalBus.Unsubscribe<OnCompleteTutorialSignal>(OnInterludeTutorialFinish);
    }
}
