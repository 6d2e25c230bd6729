using Solmira.Common.Tutorial;
using Solmira.Resort.Loading;

namespace Solmira.Resort.Lessons.Steps.Screens;

/// <summary>Waits until the loading cover has faded to an opacity, so that the lesson does not begin behind it.</summary>
internal sealed class WaitLoadingScreenFadeTutorialStep(float alphaFade = 0.02f) : TutorialStep
{
    [Inject(FadeOutLoadingOperation.COVER)]
    private readonly CanvasGroup m_cover = null!;

    protected override void OnStart() => Run(WaitForFade());

    private IEnumerator<Wait> WaitForFade()
    {
        yield return Wait.Until(() => m_cover.Alpha <= alphaFade);
        yield return Wait.Frame;
        CompleteStep();
    }
}
