namespace Solmira.Common.Tutorial.Spotlights;

/// <summary>The spotlight with a round or square hole, sized by class or in design pixels.</summary>
internal sealed class VignetteEffect : Spotlight
{
    /// <summary>The id of the one that lies over the map and the other screens.</summary>
    public const string MAP_SCREEN = "mapScreen";

    protected override float HeavyAlpha => 0.65f;

    /// <param name="positionOffset">Where the hole lies if there is no target.</param>
    public void SetOverlay(
        Node? target,
        OverlayType type,
        OverlaySize size,
        Vector2 vignetteSize = default,
        Vector2 positionOffset = default,
        OverlayDarkness darkness = OverlayDarkness.Normal,
        string overlayLayer = SortingLayers.HUD,
        int orderLayer = 0,
        Vector2? pivot = null
    )
    {
        Node.SetActive(true);
        HoleSprite = type == OverlayType.Circular ? RoundHole : null;
        VignetteCanvas.SortingOrder = orderLayer;
        m_rect.Pivot = pivot ?? m_rect.Pivot;
        Show(
            target,
            size == OverlaySize.Custom ? vignetteSize : GetScreenSize(size),
            positionOffset,
            darkness,
            overlayLayer
        );
    }

    public Vector2 GetScreenSize(OverlaySize size) =>
        CanvasRect.Size
        * size switch
        {
            OverlaySize.VerySmall => 1 / 3f,
            OverlaySize.Small => 0.5f,
            OverlaySize.Large => 1.5f,
            _ => 1,
        };

    public override void HideOverlay()
    {
        m_rect.Pivot = new Vector2(0.5f);
        base.HideOverlay();
    }
}
