namespace Solmira.Common.UI.Feedback;

/// <summary>What combat numbers leave in sight of a fighter, in the world.</summary>
internal readonly record struct FighterSight(Rect Face, Rect Bars);

/// <summary>
/// Where a combat number comes up: as near to its own place as it can without hiding anything or being taken for a
/// neighbour's.
/// </summary>
internal sealed partial class FloatingText
{
    /// <summary>What it costs to lie whole on something, or nearer to another's face than to its own.</summary>
    private const float NUMBER_COST = 3;
    private const float BARS_COST = 1.5f;
    private const float OWN_BARS_COST = 0.5f;
    private const float FACE_COST = 1;
    private const float MISTAKE_COST = 1;

    /// <summary>What each pixel costs by which it stands further off.</summary>
    private const float STRAYING_COST = 0.006f;

    /// <summary>How much nearer to its own face than to any other a number must be to leave no doubt.</summary>
    private const float CLEARLY_NEARER = 20;

    /// <summary>From this share of its time on, a number is too faint to be in another's way.</summary>
    private const float FAINT_FROM = 0.85f;

    /// <summary>How much of a line's height digits fill.</summary>
    private const float DIGIT_SHARE = 0.65f;

    private const int COLUMNS = 11;
    private const int ROWS = 15;
    private static readonly Vector2 s_sidestep = new(24, 12);

    /// <summary>Between two numbers side by side, which would else be read as one.</summary>
    private static readonly Vector2 s_numberGap = new(28, 2);

    private Vector2 m_size;

    /// <summary>Where it comes to rest, and is read.</summary>
    private Rect Area => Rect.Around(m_origin + m_motion.Rise, m_size);

    /// <summary>What it covers from now on.</summary>
    private Rect Path => Area.Union(Rect.Around(m_place, m_size));

    private bool IsFaint => m_realSeconds > FAINT_FROM * m_motion.Seconds;

    private static float Size(Rect rect) => rect.Width * rect.Height;

    /// <summary>How much of the smaller of the two lies within the other.</summary>
    private static float Overlap(Rect a, Rect b) => Size(a.Intersect(b)) / MathF.Max(1, MathF.Min(Size(a), Size(b)));

    private static float Distance(Rect area, Vector2 point) =>
        Vector2.Distance(point, Vector2.Clamp(point, area.Min, area.Max));

    private void Measure() => m_size = Layout.Measure(Node) * m_motion.Scale * new Vector2(1, DIGIT_SHARE);

    private Vector2 FindRoom(Vector2 wanted, List<FloatingText> others, List<FighterSight>? fighters)
    {
        Span<FighterSight> seen = stackalloc FighterSight[fighters?.Count ?? 0];
        for (var i = 0; i < seen.Length; i++)
            seen[i] = new(WorldToCanvas(fighters![i].Face), WorldToCanvas(fighters[i].Bars));

        var (best, least) = (wanted, float.PositiveInfinity);
        for (var row = 0; row < ROWS; row++)
        for (var column = 0; column < COLUMNS; column++)
        {
            var step = new Vector2(Outwards(column), Outwards(row)) * s_sidestep;
            var straying = STRAYING_COST * step.Length();
            if (straying < least && straying + CostAt(wanted + step, others, seen) is var cost && cost < least)
                (best, least) = (wanted + step, cost);
        }
        return best;
    }

    /// <summary>Counts 0, 1, -1, 2, -2 and so on, for the near places rule out most of the far ones.</summary>
    private static int Outwards(int index) => index % 2 == 0 ? -index / 2 : index / 2 + 1;

    private float CostAt(Vector2 origin, List<FloatingText> others, ReadOnlySpan<FighterSight> fighters)
    {
        m_origin = m_place = origin;
        return CostAmong(others) + CostAmong(fighters);
    }

    private float CostAmong(List<FloatingText> others)
    {
        var (cost, room) = (0f, Rect.Around(Path.Center, Path.Size + 2 * s_numberGap));
        foreach (var other in others)
            if (other != this && other.Node.IsActiveSelf && !other.IsFaint)
                cost += NUMBER_COST * Overlap(room, other.Path);
        return cost;
    }

    private float CostAmong(ReadOnlySpan<FighterSight> fighters)
    {
        var (cost, toOwn, toOther) = (0f, 0f, float.PositiveInfinity);
        for (var i = 0; i < fighters.Length; i++)
        {
            var (face, bars) = fighters[i];
            cost += FACE_COST * Overlap(Area, face) + (i == 0 ? OWN_BARS_COST : BARS_COST) * Overlap(Area, bars);
            if (i == 0)
                toOwn = Distance(face, Area.Center);
            else
                toOther = MathF.Min(toOther, Distance(face, Area.Center));
        }
        return cost + MISTAKE_COST * MathX.InverseLerp(-CLEARLY_NEARER, CLEARLY_NEARER, toOwn - toOther);
    }
}
