using Solmira.Common.Tutorial;
using Solmira.Resort.Friends.Profile;

namespace Solmira.Resort.Lessons.Steps.Names;

/// <summary>The base of the steps that happen on the screen which asks for a name.</summary>
internal abstract class NickNameTutorialStep : TutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected abstract void Ask(ChangeNickNameScreen screen);

    protected sealed override void OnStart()
    {
        var screen = m_screenManager.GetScreen<ChangeNickNameScreen>();
        if (screen.IsShown())
            Ask(screen);
        else
            GiveUp("The screen that asks for a nickname should be open");
    }
}
