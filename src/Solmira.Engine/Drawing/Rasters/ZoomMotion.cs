namespace Solmira.Engine.Drawing.Rasters;

/// <summary>Watches a zoom from frame to frame, and guesses where it will rest.</summary>
internal sealed class ZoomMotion
{
    private const float SECONDS_AHEAD = 0.2f;

    // A zoom is slow below a fifth of itself in a second, or below most of its top speed of late.
    private const float SLOW = 0.2f;
    private const float SLOWING_SHARE = 0.8f;

    /// <summary>Grows as the view comes nearer.</summary>
    private float m_speed;
    private float m_topSpeed;

    /// <summary>The pixels to a world unit.</summary>
    public float Zoom { get; private set; }

    /// <summary>The zoom that it will soon have.</summary>
    public float ZoomAhead => Zoom * MathF.Exp(m_speed * SECONDS_AHEAD);

    /// <summary>Whether it rests, or is clearly slower than a moment ago.</summary>
    public bool IsSlowing => MathF.Abs(m_speed) < MathF.Max(SLOW, m_topSpeed * SLOWING_SHARE);

    public void Follow(float zoom)
    {
        var seconds = Time.UnscaledDelta;
        m_speed = Zoom > 0 && seconds > 0 ? MathF.Log(zoom / Zoom) / seconds : 0;
        m_topSpeed = MathF.Max(m_topSpeed * MathF.Exp(-seconds), MathF.Abs(m_speed));
        Zoom = zoom;
    }
}
