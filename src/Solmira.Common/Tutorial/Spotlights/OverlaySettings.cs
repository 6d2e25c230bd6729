namespace Solmira.Common.Tutorial.Spotlights;

internal enum OverlayType
{
    Circular,
    Square,
}

internal enum OverlaySize
{
    VerySmall,
    Small,
    Medium,
    Large,
    VeryLarge,
    Custom,
}

internal enum OverlayDarkness
{
    Light,
    Normal,
    Heavy,
    Black,
}

/// <summary>A round spotlight that aims at nothing in particular.</summary>
/// <param name="PositionOffset">From the middle of the screen, in design pixels.</param>
internal sealed record LightVignetteData(
    OverlaySize Size = OverlaySize.Medium,
    OverlayDarkness Darkness = OverlayDarkness.Normal,
    Vector2 PositionOffset = default
)
{
    /// <summary>Null if no offset is set.</summary>
    public Vector2? GetPositionOffset() => PositionOffset.LengthSquared() < 1e-10f ? null : PositionOffset;
}
