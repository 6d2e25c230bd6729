namespace Solmira.Common.Tutorial.Steps.Flow;

/// <summary>Waits for a press anywhere, but no longer than some seconds of game time. Nothing calls this yet.</summary>
internal sealed class WaitPlayerTapOrXSecondsTutorialStep(
    float duration = float.PositiveInfinity,
    LightVignetteData? vignette = null
) : TutorialStep
{
    [Inject]
    private readonly VignetteEffect m_vignetteEffect = null!;

    protected override void OnStart()
    {
        if (vignette is var (size, darkness, _))
        {
            var offset = vignette.GetPositionOffset() ?? Vector2.Zero;
            m_vignetteEffect.SetOverlay(null, OverlayType.Circular, size, positionOffset: offset, darkness: darkness);
            OnLeaving(m_vignetteEffect.HideOverlay);
        }

        Run(WaitForTap());
    }

    private IEnumerator<Wait> WaitForTap()
    {
        var end = Time.Now + duration;
        yield return Wait.Until(() => Pointer.WentDown || Time.Now >= end);
        CompleteStep();
    }
}
