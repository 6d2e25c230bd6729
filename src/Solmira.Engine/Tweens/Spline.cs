/*
 * Measures a curve once, as a running sum of straight distances between samples. Evaluate finds
 * the wanted distance in that table and turns it back into a fractional sample for AtSample.
 * AnimationCurve shares the Hermite formula.
 */
namespace Solmira.Engine.Tweens;

/// <summary>A Catmull-Rom curve through points, walked at an even pace.</summary>
internal sealed class Spline
{
    private const int SAMPLES_PER_SEGMENT = 10;

    private readonly Vector2[] m_points;
    private readonly float[] m_distances;

    public Spline(Vector2[] points)
    {
        m_points = points;
        m_distances = new float[(points.Length - 1) * SAMPLES_PER_SEGMENT + 1];
        for (var i = 1; i < m_distances.Length; i++)
            m_distances[i] = m_distances[i - 1] + Vector2.Distance(AtSample(i - 1), AtSample(i));
    }

    /// <summary>
    /// Tangents are per whole run of t from 0 to 1, so slopes over time must first be multiplied by
    /// the span.
    /// </summary>
    public static float Hermite(float from, float fromTangent, float to, float toTangent, float t)
    {
        var rise = to - from;
        return from
            + t
                * (
                    fromTangent
                    + t * (3 * rise - 2 * fromTangent - toTangent + t * (fromTangent + toTangent - 2 * rise))
                );
    }

    /// <summary>The point at a fraction of the curve's length.</summary>
    public Vector2 Evaluate(float fraction)
    {
        var distance = Math.Max(fraction, 0) * m_distances[^1];
        for (var i = 1; i < m_distances.Length; i++)
        {
            // The entry before is at most distance, so the divisor is above zero even where points
            // coincide.
            if (distance < m_distances[i])
                return AtSample(i - (m_distances[i] - distance) / (m_distances[i] - m_distances[i - 1]));
        }
        return m_points[^1];
    }

    private Vector2 AtSample(float sample)
    {
        // The last sample belongs to the last segment at t = 1: with three points, sample 20 gives
        // segment 1, not 2.
        var segment = Math.Min((int)(sample / SAMPLES_PER_SEGMENT), m_points.Length - 2);
        var t = sample / SAMPLES_PER_SEGMENT - segment;
        var (from, to) = (m_points[segment], m_points[segment + 1]);
        var (leaving, arriving) = (Tangent(segment), Tangent(segment + 1));
        return new(Hermite(from.X, leaving.X, to.X, arriving.X, t), Hermite(from.Y, leaving.Y, to.Y, arriving.Y, t));
    }

    /// <summary>
    /// An end point stands in for its missing neighbour.
    /// </summary>
    private Vector2 Tangent(int point) =>
        (m_points[Math.Min(point + 1, m_points.Length - 1)] - m_points[Math.Max(point - 1, 0)]) / 2;
}
