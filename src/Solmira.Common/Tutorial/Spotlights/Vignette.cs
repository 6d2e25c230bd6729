namespace Solmira.Common.Tutorial.Spotlights;

/// <summary>Dark corners over the whole picture, set by five numbers.</summary>
internal sealed class Vignette : Shade
{
    private float m_size = 5;
    private float m_shape;
    private Vector2 m_position;

    /// <summary>At size 10 the hole is as large as the screen; 5 along an axis moves it by half the screen.</summary>
    public override Rect Hole =>
        Rect.Around(
            m_position / 10 * Node.Size,
            m_size / 10 * Node.Size * new Vector2(1 + m_shape / 200, 1 - m_shape / 200)
        );

    public void SetVignetteVariables(float size, float shape, float x, float y, float alpha)
    {
        (m_size, m_shape, m_position) = (Math.Clamp(size, 0, 15), Math.Clamp(shape, -100, 100), new Vector2(x, y));
        (HoleSprite, Color) = (RoundHole, Theme.Ink.WithAlpha(Math.Clamp(alpha, 0, 1)));
    }
}
