using SkiaSharp;
using Solmira.Engine.Drawing.Rasters;

namespace Solmira.Engine.Drawing;

/// <summary>
/// The visuals of a zoomable world that stand still behind all others, painted once instead of in every frame. The picture
/// rolls: as the view moves on, the cells that it leaves are painted anew for what lies ahead. Dispose of it whenever the zoom
/// changes, which needs the memory for other art.
/// </summary>
internal sealed class StillPicture(Painter painter, QuadBatch batch, ZoomAtlas atlas) : IDisposable
{
    private const int CELL = 256;
    private const int CELLS_A_FRAME = 6;

    private readonly List<(Visual Visual, int Version)> m_shown = [];
    private readonly List<(Visual Visual, int Version)> m_found = [];

    /// <summary>By their places in the picture.</summary>
    private readonly Dictionary<Int2, Int2> m_cells = [];
    private SKSurface? m_surface;
    private GRRecordingContext? m_context;
    private Int2 m_size;

    /// <summary>Draws the visuals from an entry on that stand still, if the picture of them is ready.</summary>
    /// <param name="toSurface">It moves them by whole pixels.</param>
    /// <param name="draw">Draws one of them as it is.</param>
    /// <returns>How many it has drawn.</returns>
    public int Draw(ListView<DrawEntry> entries, int first, in Matrix3x2 toSurface, Action<DrawEntry, Matrix3x2> draw)
    {
        CatchUp(entries, first);
        var (canvas, window, origin) = (batch.Canvas, painter.Window, toSurface.Translation);
        Fit(window);
        var (from, to) = (CellAt(window.Min - origin), CellAt(window.Max - Vector2.One - origin));
        var budget = CELLS_A_FRAME;
        for (var x = from.X; x <= to.X; x++)
        for (var y = from.Y; y <= to.Y; y++)
        {
            var (cell, place) = (new Int2(x, y), new Int2(Wrap(x, m_size.X), Wrap(y, m_size.Y)));
            if (m_cells.TryGetValue(place, out var painted) && painted == cell)
                continue;
            if (!atlas.IsSettled || budget-- == 0)
                return 0;
            BeginCell(place);
            var toPicture = toSurface * Matrix3x2.CreateTranslation(ToPixels(place - cell) - origin);
            for (var i = 0; i < m_shown.Count; i++)
                draw(entries[first + i], toPicture);
            EndCell(canvas, window);

            // Some of its art may only have been ordered now.
            if (!atlas.IsSettled)
                return 0;
            m_cells[place] = cell;
        }
        Show(from, to, origin);
        return m_shown.Count;
    }

    public void Dispose()
    {
        m_cells.Clear();
        m_surface?.Dispose();
        m_surface = null;
    }

    private static Int2 CellAt(Vector2 point) =>
        new(MathX.FloorToInt(point.X / CELL), MathX.FloorToInt(point.Y / CELL));

    private static Vector2 ToPixels(Int2 cell) => new Vector2(cell.X, cell.Y) * CELL;

    private static int Wrap(int index, int count) => (index % count + count) % count;

    /// <summary>Forgets the picture if it shows other visuals than stand still now.</summary>
    private void CatchUp(ListView<DrawEntry> entries, int first)
    {
        m_found.Clear();
        for (var i = first; i < entries.Count && entries[i].Visual.StillVersion is { } version; i++)
            m_found.Add((entries[i].Visual, version));
        if (m_found.SequenceEqual(m_shown))
            return;
        m_cells.Clear();
        m_shown.Clear();
        m_shown.AddRange(m_found);
    }

    private void Fit(Rect window)
    {
        var size = CellAt(window.Size + new Vector2(2 * CELL - 2));
        if ((m_size, m_context) != (size, batch.Canvas.Context))
            Dispose();
        (m_size, m_context) = (size, batch.Canvas.Context);
    }

    private SKSurface MakeSurface()
    {
        var format = Pixels.Format(m_size.X * CELL, m_size.Y * CELL);
        return m_context is null
            ? SKSurface.Create(format)
            : SKSurface.Create(m_context, false, format, 0, GRSurfaceOrigin.TopLeft);
    }

    private void BeginCell(Int2 place)
    {
        batch.Flush();
        batch.Canvas = (m_surface ??= MakeSurface()).Canvas;
        painter.Window = new Rect(ToPixels(place), new Vector2(CELL));
        batch.Canvas.Save();
        batch.Canvas.ClipRect(SKRect.Create(place.X * CELL, place.Y * CELL, CELL, CELL));
        batch.Canvas.Clear();
    }

    private void EndCell(SKCanvas canvas, Rect window)
    {
        batch.Flush();
        batch.Canvas.Restore();
        (batch.Canvas, painter.Window) = (canvas, window);
    }

    /// <summary>The picture repeats itself, so that the view may lie across its edges.</summary>
    private void Show(Int2 from, Int2 to, Vector2 origin)
    {
        batch.Flush();
        for (var x = from.X - Wrap(from.X, m_size.X); x <= to.X; x += m_size.X)
        for (var y = from.Y - Wrap(from.Y, m_size.Y); y <= to.Y; y += m_size.Y)
            m_surface!.Draw(batch.Canvas, origin.X + x * CELL, origin.Y + y * CELL, null);
    }
}
