namespace Solmira.Common.Story.Cinematics;

/// <summary>Fits a cinematic's frame to the shape of the window. It lies on a node that covers the window.</summary>
internal sealed class CinematicScaler : Component
{
    internal required Node m_container;
    internal required Vector2 m_referenceSize;

    /// <summary>The scale in a window of the reference's shape.</summary>
    internal required float m_margin;

    protected override void OnEnable() => Fit();

    protected override void OnRectChanged() => Fit();

    private void Fit()
    {
        var window = Runtime.Current.ScreenSize;
        var stretch = window.X / window.Y / (m_referenceSize.X / m_referenceSize.Y);

        // In a narrower window the canvas grows taller instead of narrower, so the frame must grow there too.
        m_container.LocalScale = new Vector2(m_margin * MathF.Max(stretch, 1 / stretch));
    }
}
