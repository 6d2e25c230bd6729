using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>A texture shared by many small rasters, packed on shelves of similar height.</summary>
internal sealed class AtlasPage
{
    private const int WHITE_SIDE = 4;

    private readonly List<Shelf> m_shelves = [];
    private readonly int m_side;
    private int m_top;

    public AtlasPage(GRRecordingContext? context, int side)
    {
        (Texture, m_side) = (new Texture(context, side), side);
        using var white = new SKBitmap(Pixels.Format(WHITE_SIDE, WHITE_SIDE));
        white.Erase(SKColors.White);
        using var pixels = white.PeekPixels();
        Texture.Write(pixels, default);
        Empty();
    }

    /// <summary>Every page is white here, so that plain colour never breaks a batch.</summary>
    public static Vector2 White => new(1.5f);

    public Texture Texture { get; }

    /// <summary>Frees all of the page but its white corner. What was painted stays until it is painted over.</summary>
    public void Empty()
    {
        m_shelves.Clear();
        m_top = 0;
        TryReserve(WHITE_SIDE, WHITE_SIDE, out _);
    }

    public bool TryReserve(int width, int height, out SKPointI corner)
    {
        var shelfHeight = ShelfHeight(height);
        var shelf = m_shelves.Find(shelf => shelf.Height == shelfHeight && shelf.Filled + width <= m_side);
        if (shelf is null && m_top + shelfHeight <= m_side)
        {
            m_shelves.Add(shelf = new Shelf(m_top, shelfHeight));
            m_top += shelfHeight;
        }
        shelf ??= m_shelves.Where(s => s.Height >= height && s.Filled + width <= m_side).MinBy(s => s.Height);
        corner = new SKPointI(shelf?.Filled ?? 0, shelf?.Top ?? 0);
        shelf?.Filled += width;
        return shelf is not null;
    }

    private static int ShelfHeight(int height)
    {
        var step = 16;
        while (step * 4 < height)
            step *= 2;
        return (height + step - 1) / step * step;
    }

    private sealed record Shelf(int Top, int Height)
    {
        public int Filled { get; set; }
    }
}
