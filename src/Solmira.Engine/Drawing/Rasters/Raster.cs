using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>
/// Where one sprite lies in a texture at one scale. Points of the sprite are given as fractions of its size, from
/// the bottom left corner.
/// </summary>
internal sealed class Raster
{
    private readonly Vector2 m_origin;
    private readonly Vector2 m_extent;
    private float m_shownScale;
    private int m_shownSince;

    public Raster(Pixels pixels, Texture texture, SKPointI corner, bool isShared)
    {
        var used = pixels.Used;
        var size = new Vector2(pixels.Width, pixels.Height);
        m_origin = new Vector2(corner.X + 1 - used.Left, corner.Y + 1 - used.Top + size.Y);
        m_extent = size with { Y = -size.Y };
        UsedMin = new Vector2(used.Left, size.Y - used.Bottom) / size;
        UsedMax = new Vector2(used.Right, size.Y - used.Top) / size;
        Core = ShareOf(pixels.Core);
        Strips = Array.ConvertAll(pixels.Strips, ShareOf);
        Texture = texture;
        Scale = pixels.Scale;
        Area = used.Width * used.Height;
        IsShared = isShared;
        IsOpaque = pixels.IsOpaque && !isShared;

        Rect ShareOf(SKRectI part) =>
            new(new Vector2(part.Left, size.Y - part.Bottom) / size, new Vector2(part.Width, part.Height) / size);
    }

    public Texture Texture { get; }
    public float Scale { get; }
    public int Area { get; }

    /// <summary>Lies on an <see cref="AtlasPage"/>, rather than owning its texture.</summary>
    public bool IsShared { get; }

    /// <summary>Has no transparent pixel and is big enough to be worth drawing without blending.</summary>
    public bool IsOpaque { get; }

    /// <summary>Only the part between the two corners is stored; the rest is empty.</summary>
    public Vector2 UsedMin { get; }
    public Vector2 UsedMax { get; }

    /// <summary>A large upright part without a transparent pixel; empty if there is none, or the raster is small.</summary>
    public Rect Core { get; }

    /// <summary>Together they hold all that a large raster shows, with less that is empty; none for a small one.</summary>
    public Rect[] Strips { get; }

    public int LastFrame { get; private set; }

    /// <summary>The factor, 1 or more, by which a scale differs from the raster's own.</summary>
    public float Mismatch(float scale) => MathF.Max(Scale / scale, scale / Scale);

    /// <summary>Notes a use, and returns for how many frames the raster has been shown at just this scale.</summary>
    public int Use(int frame, float scale)
    {
        if (MathF.Abs(scale - m_shownScale) > scale * 1e-4f || frame > LastFrame + 1)
            (m_shownScale, m_shownSince) = (scale, frame);
        LastFrame = frame;
        return frame - m_shownSince;
    }

    /// <summary>Moves an upright raster that is shown at its own size onto whole pixels, where it is sharpest. Null for any other.</summary>
    public Matrix3x2? Snap(in Matrix3x2 toSurface)
    {
        var extent = new Vector2(toSurface.M11, toSurface.M22);
        return toSurface is { M12: 0, M21: 0 } && Vector2.DistanceSquared(extent, m_extent) < 1
            ? Matrix3x2.CreateScale(m_extent) with
            {
                Translation = Vector2.Round(toSurface.Translation),
            }
            : null;
    }

    public Vector2 Texel(Vector2 point) => m_origin + point * m_extent;
}
