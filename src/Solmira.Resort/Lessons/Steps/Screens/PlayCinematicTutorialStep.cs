using Solmira.Common.Tutorial;

namespace Solmira.Resort.Lessons.Steps.Screens;

/// <summary>Shows a title card, or a cinematic if the key holds that word, and waits for its end.</summary>
internal sealed class PlayCinematicTutorialStep(string cinematicKey) : TutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly ActScreenController.Factory m_controllerFactory = null!;

    public string CinematicKey => cinematicKey;

    protected override void OnStart()
    {
        CompleteOn<OnScreenAfterHideSignal>(signal => signal.Screen is ActScreen);
        var act = m_screenManager.GetScreen<ActScreen>();
        act.Show(
            m_controllerFactory.Create(cinematicKey),
            onAfterShow: () => LockManager.AllowClickOnGameObjects([act.Node])
        );
    }
}
