using Solmira.Common.Tutorial;
using Solmira.Resort.Friends.Profile;

namespace Solmira.Resort.Lessons.Steps.Names;

/// <summary>Asks for a name without a way out, which <see cref="ClickOnNickNameConfirmTutorialStep"/> gives back.</summary>
internal sealed class OpenNickNameScreenTutorialStep : TutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void OnStart()
    {
        var screen = m_screenManager.GetScreen<ChangeNickNameScreen>();
        if (screen.IsShown())
        {
            CompleteStep();
            return;
        }
        CompleteOn<OnScreenAfterShowSignal>(signal => signal.Screen is ChangeNickNameScreen);
        screen.CancelButton.Node.SetActive(false);
        screen.Show(new ChangeNickNameScreenController());
    }
}
