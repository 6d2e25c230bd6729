using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>A texture shared by many small rasters, packed from the top down.</summary>
internal sealed class AtlasPage
{
    public const int WHITE_SIDE = 4;

    /// <summary>The lower edge of what is taken, from left to right.</summary>
    private readonly List<Step> m_outline = [];
    private readonly int m_side;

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
        m_outline.Clear();
        m_outline.Add(default);
        TryReserve(WHITE_SIDE, WHITE_SIDE, out _);
    }

    /// <summary>Takes the place nearest to the top.</summary>
    public bool TryReserve(int width, int height, out SKPointI corner)
    {
        corner = new SKPointI(0, m_side - height + 1);
        var (first, end) = (0, 0);
        for (var i = 0; i < m_outline.Count && m_outline[i].Left + width <= m_side; i++)
        {
            var (top, next) = (0, i);
            for (; next < m_outline.Count && m_outline[next].Left < m_outline[i].Left + width; next++)
                top = Math.Max(top, m_outline[next].Top);
            if (top < corner.Y)
                (corner, first, end) = (new SKPointI(m_outline[i].Left, top), i, next);
        }
        if (end == 0)
            return false;

        // What sticks out of the last step that is covered stays as it was.
        var rest = m_outline[end - 1] with
        {
            Left = corner.X + width,
        };
        var restEnd = end < m_outline.Count ? m_outline[end].Left : m_side;
        m_outline.RemoveRange(first, end - first);
        if (rest.Left < restEnd)
            m_outline.Insert(first, rest);
        m_outline.Insert(first, new Step(corner.X, corner.Y + height));
        return true;
    }

    /// <summary>Up to the next step, the page is free below the top.</summary>
    private readonly record struct Step(int Left, int Top);
}
