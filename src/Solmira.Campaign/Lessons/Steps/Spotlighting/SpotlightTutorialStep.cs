using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Spotlighting;

/// <summary>Puts up a spotlight, which stays over the steps that follow until it is hidden or moved.</summary>
internal abstract class SpotlightTutorialStep(int vignetteOrderLayer = 100, float pivotX = 0.5f) : InstantTutorialStep
{
    [Inject]
    protected readonly VignetteEffect m_vignette = null!;

    public OverlayDarkness Darkness { get; init; } = OverlayDarkness.Heavy;
    public Vector2 Pivot { get; init; } = new(pivotX, 0.5f);
    public int VignetteOrderLayer { get; init; } = vignetteOrderLayer;

    /// <summary>Lights a node, with a hole of a size in design pixels.</summary>
    /// <param name="name">What the log calls the node if it is missing.</param>
    protected void Light(Node? target, string name, OverlayType type, Vector2 size, string layer)
    {
        if (target is null)
            ReportMissing(name);
        else
            m_vignette.KeepPlaced(() =>
                m_vignette.SetOverlay(
                    target,
                    type,
                    OverlaySize.Custom,
                    size,
                    default,
                    Darkness,
                    layer,
                    VignetteOrderLayer,
                    Pivot
                )
            );
    }

    protected static void ReportMissing(string target) => Log.Error($"Can't find the target of a spotlight: {target}");
}
