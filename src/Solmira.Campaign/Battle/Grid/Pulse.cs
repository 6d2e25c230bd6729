namespace Solmira.Campaign.Battle.Grid;

/// <summary>Keeps a picture alive: it swells, sways and fades to a beat, and may spin. It runs on real time.</summary>
internal sealed class Pulse : Component
{
    private Vector2 m_restScale;
    private Visual? m_visual;

    /// <summary>Seconds from beat to beat.</summary>
    public float Period { get; init; } = 1;

    /// <summary>The share of a beat by which it runs ahead of others.</summary>
    public float Phase { get; init; }

    /// <summary>The share by which the width and the height grow and shrink.</summary>
    public Vector2 Swell { get; init; }

    /// <summary>Degrees to each side.</summary>
    public float Sway { get; init; }

    /// <summary>Degrees a second.</summary>
    public float Spin { get; init; }

    /// <summary>How much of its opacity the node's picture loses between beats.</summary>
    public float Fade { get; init; }

    protected override void OnCreate() => (m_restScale, m_visual) = (Node.LocalScale, Node.Find<Visual>());

    protected override void OnUpdate()
    {
        var now = Time.UnscaledNow;
        var (beat, offBeat) = Math.SinCos((now / Period + Phase) * Math.Tau);
        Node.LocalScale = m_restScale * (Vector2.One + Swell * (float)beat);
        Node.LocalRotation = (float)(Sway * offBeat + Spin * now % 360);
        if (Fade > 0)
            m_visual?.Alpha = 1 - Fade * (float)(1 - beat) / 2;
    }
}
