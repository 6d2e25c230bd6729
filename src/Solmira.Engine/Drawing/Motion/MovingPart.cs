using System.Xml.Linq;

namespace Solmira.Engine.Drawing.Motion;

/// <summary>One layer of an <see cref="AnimatedSprite"/>. It moves in the picture's pixels, with Y turned up.</summary>
internal sealed class MovingPart(XElement group, int index, MovingPart? parent, Sprite[] frames)
{
    private const int FLOW_FRAMES = 4;

    private readonly Kind m_kind = KindOf(group);
    private readonly bool m_needsWork = (string?)group.Attribute("data-when") == "working";
    private readonly float? m_seconds = (float?)group.Attribute("data-seconds");
    private readonly Vector2 m_pivot =
        Sprite.ReadPoints((string?)group.Attribute("data-pivot")).FirstOrDefault() * new Vector2(1, -1);

    /// <summary>From a flat wall to the wall as it is seen.</summary>
    private readonly Matrix3x2 m_plane = (string?)group.Attribute("data-plane") switch
    {
        "left" => new(0.86f, -0.5f, 0, 1, 0, 0),
        "right" => new(0.86f, 0.5f, 0, 1, 0, 0),
        _ => Matrix3x2.Identity,
    };

    private enum Kind
    {
        Still,
        Spin,
        Ride,
        Sway,
        Rock,
        Bob,
        Wave,
        Flicker,
        Rise,
        Pulse,
        Flow,
    }

    public string Id { get; } = (string?)group.Attribute("id") ?? "";
    public Sprite[] Frames => frames;

    private float Period =>
        m_seconds
        ?? m_kind switch
        {
            Kind.Spin => 6,
            Kind.Sway or Kind.Ride => 3,
            Kind.Bob => 2.4f,
            Kind.Pulse => 1.5f,
            Kind.Wave => 0.8f,
            Kind.Flow => 0.4f,
            Kind.Flicker => 0.3f,
            _ => 2,
        };

    /// <summary>What sets each frame of a layer apart. Only running dashes need more than one.</summary>
    public static IEnumerable<XAttribute?> Variants(List<XElement> layer)
    {
        if (KindOf(layer[0]) != Kind.Flow)
            return [null];
        var dashes = layer[0].DescendantsAndSelf().Attributes("stroke-dasharray").FirstOrDefault();
        var dash = Sprite.ReadPoints(dashes?.Value).FirstOrDefault();
        return Enumerable
            .Range(0, FLOW_FRAMES)
            .Select(frame => new XAttribute(
                "stroke-dashoffset",
                (dash.X + dash.Y) * (FLOW_FRAMES - frame) / FLOW_FRAMES
            ));
    }

    public void Draw(Painter painter, double seconds, bool isWorking, in Matrix3x2 fromPicture)
    {
        // At rest a machine's parts stand still, while its steam, flames and lights are gone.
        if (m_needsWork && !isWorking && m_kind is Kind.Rise or Kind.Pulse or Kind.Flicker or Kind.Flow)
            return;
        var phase = PhaseAt(seconds, isWorking);
        var alpha = m_kind switch
        {
            Kind.Rise => MathF.Min(5 * phase, 1.25f * (1 - phase)),
            Kind.Pulse => 0.8f + 0.2f * MathF.Sin(MathF.Tau * phase),
            _ => 1,
        };
        var frame = frames[(int)(phase * frames.Length) % frames.Length];
        painter.Draw(frame, PoseAt(seconds, isWorking) * fromPicture, Color.White.WithAlpha(alpha));
    }

    private static Kind KindOf(XElement group) =>
        Enum.TryParse((string?)group.Attribute("data-motion"), ignoreCase: true, out Kind kind) ? kind : Kind.Still;

    private float PhaseAt(double seconds, bool isWorking) =>
        m_needsWork && !isWorking ? 0 : (float)((seconds / Period + index * 0.382) % 1);

    private Matrix3x2 PoseAt(double seconds, bool isWorking)
    {
        var phase = PhaseAt(seconds, isWorking);
        var swing = MathF.Sin(MathF.Tau * phase);
        var own = m_kind switch
        {
            Kind.Spin => Turn(-360 * phase),
            Kind.Sway or Kind.Ride => Turn(4 * swing),
            Kind.Rock => Turn(6 * swing),
            Kind.Bob => Matrix3x2.CreateTranslation(0, 4 * swing),
            Kind.Wave => Matrix3x2.CreateScale(0.925f + 0.075f * swing, 1, m_pivot),
            Kind.Flicker => Matrix3x2.CreateScale(1, 1 + 0.06f * swing, m_pivot),
            Kind.Rise => Matrix3x2.CreateTranslation(0, 40 * phase),
            _ => Matrix3x2.Identity,
        };
        if (parent is null)
            return own;
        var carrier = parent.PoseAt(seconds, isWorking);

        // A gondola is carried round by the wheel, but stays upright.
        return m_kind == Kind.Ride
            ? own * Matrix3x2.CreateTranslation(Vector2.Transform(m_pivot, carrier) - m_pivot)
            : own * carrier;
    }

    private Matrix3x2 Turn(float degrees)
    {
        var fromWall = m_plane * Matrix3x2.CreateTranslation(m_pivot);
        Matrix3x2.Invert(fromWall, out var toWall);
        return toWall * Matrix3x2.CreateRotation(float.DegreesToRadians(degrees)) * fromWall;
    }
}
