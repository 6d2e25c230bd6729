namespace Solmira.Engine.Tweens;

/// <summary>A tween of one value, from what it is when the tween starts to an end value.</summary>
public sealed class Tween<T> : Tween
    where T : struct
{
    private readonly Func<T> m_get;
    private readonly Action<T> m_set;
    private readonly Func<T, T, float, T> m_blend;
    private readonly T m_end;
    private T? m_start;

    internal Tween(Func<T> get, Action<T> set, Func<T, T, float, T> blend, T end, float seconds)
        : base(null, seconds, default)
    {
        (m_get, m_set, m_blend, m_end) = (get, set, blend, end);
    }

    /// <summary>Starts from this value, and shows it at once, also through a delay.</summary>
    public Tween From(T start)
    {
        m_start = start;
        m_set(start);
        return this;
    }

    public new Tween<T> For(object target) => (Tween<T>)base.For(target);

    private protected override void Capture() => m_start ??= m_get();

    private protected override void Apply(float progress) => m_set(m_blend(m_start!.Value, m_end, progress));
}
