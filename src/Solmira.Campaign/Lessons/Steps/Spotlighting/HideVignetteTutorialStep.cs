using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Spotlighting;

/// <summary>Takes down the spotlight over the screens, or both of those over the fight.</summary>
internal sealed class HideVignetteTutorialStep(bool isToHideWorldVignette = false) : InstantTutorialStep
{
    [Inject]
    private readonly VignetteEffect m_vignette = null!;

    [Inject(VignetteEffect.MAP_SCREEN)]
    private readonly VignetteEffect m_mapVignette = null!;

    [Inject]
    private readonly SquareVignetteEffect m_squareVignette = null!;

    protected override void Execute()
    {
        Spotlight[] overlays = isToHideWorldVignette ? [m_mapVignette] : [m_vignette, m_squareVignette];
        foreach (var overlay in overlays)
            overlay.HideOverlay();
    }
}
