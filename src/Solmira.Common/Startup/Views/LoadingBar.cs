namespace Solmira.Common.Startup.Views;

/// <summary>The loading screen's bar: it glides after the progress, with a sparkling sun at its tip.</summary>
internal sealed class LoadingBar : Component
{
    private const float EAGERNESS = 14;
    private const float DEGREES_PER_SECOND = -140;

    internal required ProgressBar m_bar;
    internal required Node m_tip;
    internal required Node m_sun;
    internal required float m_start;

    /// <summary>From 0 to 1. The bar never runs back, although a retry starts a new group at 0.</summary>
    public float Progress
    {
        get;
        set => field = MathF.Max(field, value);
    }

    /// <param name="start">How full the bar is at a progress of 0.</param>
    /// <param name="bar">The component, for the owner to drive.</param>
    public static Node Template(float start, out LoadingBar bar)
    {
        var sun = Kit.Icon("sun", 92).Pinned(Anchor.Center);
        var tip = new Node("Tip").Sized(0).Pinned(Anchor.Left).Add(new Node("Sparkles").With(Sparkles()), sun);
        var tree = Kit.Bar(ButtonStyle.Reward, out var level, 52, tip);
        return tree.With(
            bar = new LoadingBar
            {
                m_bar = level,
                m_tip = tip,
                m_sun = sun,
                m_start = start,
            }
        );
    }

    protected override void OnCreate() => Show(m_start);

    protected override void OnUpdate() =>
        Show(float.Lerp(float.Lerp(m_start, 1, Progress), m_bar.Value, MathF.Exp(-EAGERNESS * Time.UnscaledDelta)));

    private static ParticleEmitter Sparkles() =>
        new()
        {
            Sprites = [Art.Get("effects/glint")],
            Rate = 14,
            Loop = true,
            UnscaledTime = true,
            LeavesTrail = true,
            Speed = (90, 170),
            Size = (16, 30),
            Spin = (-200, 200),
            EndScale = 0.3f,
        };

    private void Show(float share)
    {
        m_bar.Jump(share);
        m_tip.AnchorMin = m_tip.AnchorMax = new Vector2(share, 0.5f);
        m_sun.LocalRotation = (float)(Time.UnscaledNow * DEGREES_PER_SECOND % 360);
    }
}
