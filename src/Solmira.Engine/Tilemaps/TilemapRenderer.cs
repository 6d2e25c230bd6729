using Solmira.Engine.Drawing;

namespace Solmira.Engine.Tilemaps;

/// <summary>Draws the sprites of the tilemap on its node as one visual, back to front, and only those in view.</summary>
public sealed class TilemapRenderer : Visual
{
    // The soft edges of two neighbours would let the background through, so solid cells overlap by so many pixels.
    private const float OVERLAP_PIXELS = 1.5f;

    private readonly List<Piece> m_pieces = [];
    private Rect m_bounds;
    private int m_version = -1;

    public override Rect LocalBounds
    {
        get
        {
            CatchUp();
            return m_bounds;
        }
    }

    private Tilemap Tilemap => field ??= Node.Get<Tilemap>();

    protected internal override void Draw(Painter painter)
    {
        CatchUp();
        var (view, cellSize) = (painter.LocalWindow, Tilemap.Grid.CellSize);
        var growth = 1 + 2 * OVERLAP_PIXELS / (painter.PixelsPerUnit * cellSize.Y);
        var overlap = Matrix3x2.CreateScale(growth, new Vector2(0, cellSize.Y / 2));
        foreach (var (sprite, placement, color, bounds) in m_pieces)
            if (bounds.Overlaps(view))
                painter.Draw(sprite, color.A < 1 ? placement : overlap * placement, color);
    }

    private void CatchUp()
    {
        if (m_version == Tilemap.Version)
            return;
        m_version = Tilemap.Version;
        m_pieces.Clear();
        var shown = Tilemap.Cells.Where(cell => cell.Value.Data.Sprite is not null);
        foreach (var (at, cell) in shown.OrderByDescending(cell => (cell.Key.X + cell.Key.Y, cell.Key.X)))
        {
            var sprite = cell.Data.Sprite!;
            var placement = Tilemap.GetTransformMatrix(at) * Matrix3x2.CreateTranslation(Tilemap.Grid.CellToLocal(at));
            m_pieces.Add(new Piece(sprite, placement, cell.Color, sprite.Bounds.Transform(placement)));
        }
        m_bounds =
            m_pieces.Count == 0 ? default : m_pieces.Select(piece => piece.Bounds).Aggregate((a, b) => a.Union(b));
    }

    private readonly record struct Piece(Sprite Sprite, Matrix3x2 Placement, Color Color, Rect Bounds);
}
