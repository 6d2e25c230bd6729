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

    public Raster(Pixels pixels, Texture texture, SKPointI corner, bool isShared)
    {
        var used = pixels.Used;
        var size = new Vector2(pixels.Width, pixels.Height);
        m_origin = new Vector2(corner.X + 1 - used.Left, corner.Y + 1 - used.Top + size.Y);
        m_extent = size with { Y = -size.Y };
        UsedMin = new Vector2(used.Left, size.Y - used.Bottom) / size;
        UsedMax = new Vector2(used.Right, size.Y - used.Top) / size;
        Texture = texture;
        Scale = pixels.Scale;
        Area = used.Width * used.Height;
        IsShared = isShared;
        IsOpaque = pixels.IsOpaque && !isShared;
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

    public int LastFrame { get; set; }

    public Vector2 Texel(Vector2 point) => m_origin + point * m_extent;
}
