using Solmira.Campaign.Battle.Units.Figure;

namespace Solmira.Campaign.Battle.Views;

/// <summary>Where a piece is drawn: its sorting offset from the unit or the cell that it is shown on.</summary>
internal enum Depth
{
    Ground = -750,
    Behind = -4,
    Front = 4,

    /// <summary>Over the units of every row, and just under their bars.</summary>
    Sky = UnitSorting.BARS - 6,
}

/// <summary>Something that an effect view shows or does at one time. Pieces are values: changing one makes another.</summary>
internal abstract record VFXPiece
{
    /// <summary>Seconds from the start of the view.</summary>
    public float Start { get; init; }

    /// <summary>Design pixels from the middle of the cell.</summary>
    public Vector2 Place { get; init; }
    public Color Tint { get; init; } = Color.White;
    public Depth Depth { get; init; } = Depth.Front;

    /// <summary>When nothing of it is left to see.</summary>
    public abstract float End { get; }

    /// <summary>Pieces that are moved and delayed as one. Each keeps its own tint and depth.</summary>
    public static VFXPiece Group(params VFXPiece[] pieces) => new PieceGroup(pieces);

    public static VFXPiece Many(int count, Func<int, VFXPiece> make) =>
        Group([.. Enumerable.Range(0, count).Select(make)]);

    public abstract void AddTo(Node art, TimelinePlayer timeline);

    protected string Layer => Depth == Depth.Sky ? UnitSorting.TOP : SortingLayers.WORLD;

    private sealed record PieceGroup(VFXPiece[] Pieces) : VFXPiece
    {
        public override float End => Start + Pieces.Max(piece => piece.End);

        public override void AddTo(Node art, TimelinePlayer timeline)
        {
            foreach (var piece in Pieces)
                (piece with { Start = piece.Start + Start, Place = piece.Place + Place }).AddTo(art, timeline);
        }
    }
}

/// <summary>What can be said of any piece, without losing its kind.</summary>
internal static class VFXPieceExtensions
{
    extension<T>(T piece)
        where T : VFXPiece
    {
        public T After(float seconds) => piece with { Start = piece.Start + seconds };

        public T At(float x, float y) => piece with { Place = piece.Place + new Vector2(x, y) };

        public T Colored(Color tint) => piece with { Tint = tint };

        public T In(Depth depth) => piece with { Depth = depth };
    }
}
