using Solmira.Engine.Tweens;

namespace Solmira.Engine.Animation;

/// <summary>A timeline's flight of a node between two others, which are bound before playing and may move meanwhile.</summary>
public sealed class MoveClip(Node moved)
{
    private Vector2 m_from;
    private Vector2 m_to;

    public Node? Start { get; set; }

    public Node? End { get; set; }

    /// <summary>Where the flight ends, seen from <see cref="End"/>.</summary>
    public Vector2 EndOffset { get; set; }

    /// <summary>How far above the straight line the middle of the flight lies, as a share of its length.</summary>
    public float Arc { get; init; }

    /// <summary>Keeps the node's X axis pointing the way it flies.</summary>
    public bool FacesForward { get; init; }

    public Ease Ease { get; init; } = Ease.Linear;

    internal void Apply(float progress)
    {
        if (Start is null || End is null)
            return;

        // An end that is destroyed in mid-flight stays where it was last seen.
        m_from = Start.IsDestroyed ? m_from : Start.Position;
        m_to = End.IsDestroyed ? m_to : End.Position + EndOffset;
        var rise = Vector2.UnitY * (4 * Arc * Vector2.Distance(m_from, m_to));

        // Vector2.Lerp cannot be compiled ahead, and the first shot of a fight would wait for the compiler.
        moved.Position = m_from + (m_to - m_from + rise * (1 - progress)) * progress;
        if (FacesForward)
            moved.Rotation = (m_to - m_from + rise * (1 - 2 * progress)).Angle();
    }
}
