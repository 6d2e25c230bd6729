using Solmira.Common.Tutorial;

namespace Solmira.Common.Modes;

/// <summary>Leaves one mode for the other with everything saved. The backend's answer is not waited for.</summary>
internal sealed class ModeSwitch
{
    [Inject]
    private readonly ScheduledSaver m_saver = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    /// <summary>Does nothing during a tutorial, when saving is locked.</summary>
    public void Leave(Action loadScene)
    {
        if (m_tutorialManager.HasActiveTutorial)
            return;
        m_saver.TrySaveLocalAndServer();
        loadScene();
    }

    public void GoToResort() => Leave(() => Runtime.Current.Scenes.Load(SceneNames.CITY));
}
