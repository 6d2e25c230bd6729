namespace Solmira.Common.Tutorial.Spotlights;

/// <summary>A darker spotlight, with a square hole of an exact size.</summary>
internal sealed class SquareVignetteEffect : Spotlight
{
    protected override float HeavyAlpha => 0.85f;

    /// <param name="positionOffset">Where the hole lies if there is no target.</param>
    public void SetOverlay(
        Node? target,
        Vector2 vignetteSize,
        Vector2 positionOffset,
        OverlayDarkness darkness,
        string overlayLayer
    ) => Show(target, vignetteSize, positionOffset, darkness, overlayLayer);
}
