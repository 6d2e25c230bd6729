using System.Diagnostics;
using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>
/// Rasterises sprites at the sizes they are shown and keeps the results: small ones together on pages, big ones on
/// their own. A raster serves a range of sizes, so that a sprite that pulses or squashes is painted once.
/// </summary>
internal sealed class Atlas : IDisposable
{
    private const int MAX_PAGES = 5;
    private const int MAX_SHARED_SIDE = 640;
    private const int MAX_BIG_PIXELS = 10_000_000;
    private const int MAX_SIDE = 8000;
    private const int MIN_SHOWN_SIDE = 12;

    // Small art is painted larger than shown, which keeps it crisp when it turns or lies between pixels.
    private const float OVERSAMPLING = 1.6f;
    private const int MAX_OVERSAMPLED_SIDE = 390;

    private static readonly TimeSpan s_repaintBudget = TimeSpan.FromMilliseconds(3);

    private readonly Dictionary<Sprite, List<Raster>> m_rasters = new(ReferenceEqualityComparer.Instance);
    private readonly List<AtlasPage> m_pages = [];
    private GRRecordingContext? m_context;
    private TimeSpan m_spent;
    private int m_bigPixels;
    private int m_frame;

    /// <summary>How many rasters have been painted so far.</summary>
    public int Painted { get; private set; }

    public Texture FirstPage => (m_pages.Count > 0 ? m_pages[0] : AddPage()).Texture;

    /// <summary>Textures are only ever dropped here, when no quad refers to them.</summary>
    public void BeginFrame(GRRecordingContext? context)
    {
        if (context != m_context || (m_pages.Count > MAX_PAGES && IsMostlyUnused()))
            Clear();
        if (m_bigPixels > MAX_BIG_PIXELS)
            DropUnusedBigRasters();
        m_context = context;
        m_spent = TimeSpan.Zero;
        m_frame++;
    }

    /// <param name="scale">Screen pixels to a pixel of the sprite.</param>
    public Raster Get(Sprite sprite, float scale)
    {
        if (!m_rasters.TryGetValue(sprite, out var rasters))
            m_rasters[sprite] = rasters = [];

        var (ideal, least) = ScalesFor(sprite.Area, scale);
        var raster = Nearest(rasters, ideal, least, out var fits);

        // In the window a raster of the wrong size does for a frame or two; a screenshot has only the one frame.
        if (raster is null || (!fits && (m_context is null || m_spent < s_repaintBudget)))
            rasters.Add(raster = Paint(sprite, ideal));
        raster.LastFrame = m_frame;
        return raster;
    }

    public void Clear()
    {
        foreach (var raster in m_rasters.Values.SelectMany(rasters => rasters).Where(raster => !raster.IsShared))
            raster.Texture.Dispose();
        m_pages.ForEach(page => page.Texture.Dispose());
        m_rasters.Clear();
        m_pages.Clear();
        m_bigPixels = 0;
    }

    public void Dispose() => Clear();

    private static (float Ideal, float Least) ScalesFor(SKRect area, float scale)
    {
        var side = MathF.Max(area.Width, area.Height);
        scale = MathF.Max(scale, MIN_SHOWN_SIDE / side);
        if (side * scale <= MAX_OVERSAMPLED_SIDE)
            return (scale * OVERSAMPLING, scale * 1.15f);

        var limit = MathF.Min(MAX_SIDE / side, MathF.Sqrt(MAX_BIG_PIXELS / (area.Width * area.Height)));
        scale = MathF.Min(scale, limit);
        return (scale, scale * 0.92f);
    }

    private static Raster? Nearest(List<Raster> rasters, float ideal, float least, out bool fits)
    {
        Raster? nearest = null;
        var nearestDistance = float.MaxValue;
        foreach (var raster in rasters)
        {
            if (raster.Scale >= least && raster.Scale <= ideal * 1.4f)
            {
                fits = true;
                return raster;
            }
            var distance = MathF.Max(raster.Scale / ideal, ideal / raster.Scale);
            if (distance < nearestDistance)
                (nearest, nearestDistance) = (raster, distance);
        }
        fits = false;
        return nearest;
    }

    private Raster Paint(Sprite sprite, float scale)
    {
        var start = Stopwatch.GetTimestamp();
        using var pixels = PixelsOrFallback(sprite, scale);
        var (width, height) = (pixels.Used.Width + 2, pixels.Used.Height + 2);
        var isShared = Math.Max(width, height) <= MAX_SHARED_SIDE;
        var (texture, corner) = isShared ? Reserve(width, height) : (Texture.Create(m_context, width, height), default);
        pixels.CopyTo(texture, corner);

        var raster = new Raster(pixels, texture, corner, isShared);
        m_bigPixels += isShared ? 0 : raster.Area;
        m_spent += Stopwatch.GetElapsedTime(start);
        Painted++;
        return raster;
    }

    private static Pixels PixelsOrFallback(Sprite sprite, float scale)
    {
        try
        {
            return new Pixels(sprite, scale);
        }
        catch (Exception error)
        {
            Runtime.Current.Get<ArtCatalog>().Report(sprite.Name, error.Message);
            var area = sprite.Area;
            return new Pixels(Sprite.FromPicture(sprite.Name, () => FallbackPicture.Record(area), area), scale);
        }
    }

    private (Texture, SKPointI) Reserve(int width, int height)
    {
        for (var i = 0; ; i++)
        {
            var page = i < m_pages.Count ? m_pages[i] : AddPage();
            if (page.TryReserve(width, height, out var corner))
                return (page.Texture, corner);
        }
    }

    private AtlasPage AddPage()
    {
        m_pages.Add(new AtlasPage(m_context));
        return m_pages[^1];
    }

    /// <summary>Starting afresh only helps if the last frame needed much less than the pages hold.</summary>
    private bool IsMostlyUnused()
    {
        var used = 0L;
        foreach (var rasters in m_rasters.Values)
        foreach (var raster in rasters)
            used += raster.IsShared && raster.LastFrame == m_frame ? raster.Area : 0;
        return used * 3 < (long)m_pages.Count * AtlasPage.SIDE * AtlasPage.SIDE;
    }

    private void DropUnusedBigRasters()
    {
        foreach (var rasters in m_rasters.Values)
            for (var i = rasters.Count - 1; i >= 0; i--)
            {
                if (rasters[i].IsShared || rasters[i].LastFrame == m_frame)
                    continue;
                m_bigPixels -= rasters[i].Area;
                rasters[i].Texture.Dispose();
                rasters.RemoveAt(i);
            }
    }
}
