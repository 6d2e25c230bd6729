namespace Solmira.Resort.World.Island.Scenery;

/// <summary>A plant, stone or prop that is only looked at.</summary>
/// <param name="Cell">Where it stands; the origin of something large.</param>
internal sealed record Piece(Sprite Sprite, Int2 Cell, Matrix3x2 Placement)
{
    public Rect Bounds { get; } = Sprite.Bounds.Transform(Placement);

    /// <summary>It is grey while this lasts.</summary>
    public Spell? Lock { get; init; }

    /// <summary>It goes when this ends.</summary>
    public Spell? Life { get; init; }

    /// <summary>How far its top leans in the wind, for each unit of its height.</summary>
    public float Sway { get; init; }

    /// <summary>It comes up when its <see cref="Lock"/> ends, and is gone while something stands on its cell.</summary>
    public bool GivesWay { get; init; }

    /// <summary>It lies on the ground, under streets and feet.</summary>
    public bool IsFlat { get; init; }

    /// <summary>It covers several cells, and its parts move as a building's do.</summary>
    public bool IsLarge { get; init; }

    public void Draw(Painter painter)
    {
        var color = Color.White.WithAlpha(GivesWay ? 1 - (Lock?.Strength ?? 0) : Life?.Strength ?? 1);
        if (color.A <= 0)
            return;
        var lean = Sway == 0 ? 0 : Sway * (float)Math.Sin(Time.Now * 1.7 + Placement.M31 * 0.8 + Placement.M32);
        var placement = Placement with { M21 = lean };
        if (Lock is { IsOver: false })
            painter.DrawFaded(Sprite, placement, color);
        else if (IsLarge)
            AnimatedSprite.DrawMoving(painter, Sprite, placement);
        else
            painter.Draw(Sprite, placement, color);
    }
}

/// <summary>A state of the island that ends once: a neighborhood is locked, or a building lies in ruins.</summary>
internal sealed class Spell(Func<bool> lasts)
{
    private const float FADE_SECONDS = 1.6f;

    private double? m_endedAt = lasts() ? null : double.NegativeInfinity;

    public bool IsOver => m_endedAt is not null;

    /// <summary>1 while it lasts, and then falling to 0.</summary>
    public float Strength => m_endedAt is { } end ? MathX.Clamp01(1 - (float)(Time.Now - end) / FADE_SECONDS) : 1;

    public bool IsFading => Strength is > 0 and < 1;

    public void Update() => m_endedAt ??= lasts() ? null : Time.Now;
}

/// <summary>Draws those of its pieces that are in view, in their order.</summary>
internal sealed class PieceBatch : Visual
{
    private Rect m_bounds;

    public Piece[] Pieces
    {
        get;
        set
        {
            field = value;
            m_bounds = value is [] ? default : value.Select(piece => piece.Bounds).Aggregate((a, b) => a.Union(b));
        }
    } = [];

    public override Rect LocalBounds => m_bounds;

    /// <summary>Set it for as long as none of its pieces moves.</summary>
    public int? Version { get; set; }

    protected override int? StillVersion => Version;

    protected override void Draw(Painter painter)
    {
        var view = painter.LocalWindow.Inflate(1);
        foreach (var piece in Pieces)
            if (piece.Bounds.Overlaps(view))
                piece.Draw(painter);
    }
}
