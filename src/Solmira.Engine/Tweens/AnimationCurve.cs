namespace Solmira.Engine.Tweens;

/// <summary>A smooth curve through keys given in order of time. It is level at its peaks and beyond its ends.</summary>
public sealed class AnimationCurve
{
    private readonly (float Time, float Value)[] m_keys;

    public AnimationCurve(params (float Time, float Value)[] keys)
    {
        ArgumentOutOfRangeException.ThrowIfZero(keys.Length);
        m_keys = keys;
    }

    public float Evaluate(float time)
    {
        if (time <= m_keys[0].Time)
            return m_keys[0].Value;
        if (time >= m_keys[^1].Time)
            return m_keys[^1].Value;

        var index = 0;
        while (m_keys[index + 1].Time <= time)
            index++;

        var (from, to) = (m_keys[index], m_keys[index + 1]);
        var span = to.Time - from.Time;
        return Spline.Hermite(
            from.Value,
            Tangent(index) * span,
            to.Value,
            Tangent(index + 1) * span,
            (time - from.Time) / span
        );
    }

    /// <summary>The harmonic mean of the slopes on both sides, which never overshoots a key.</summary>
    private float Tangent(int key)
    {
        var before = SlopeAfter(Math.Max(key - 1, 0));
        var after = SlopeAfter(Math.Min(key, m_keys.Length - 2));
        return before * after > 0 ? 2 * before * after / (before + after) : 0;
    }

    private float SlopeAfter(int key)
    {
        var span = m_keys[key + 1].Time - m_keys[key].Time;
        return span > 0 ? (m_keys[key + 1].Value - m_keys[key].Value) / span : 0;
    }
}
