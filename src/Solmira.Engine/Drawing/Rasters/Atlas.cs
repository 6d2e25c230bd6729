using System.Diagnostics;
using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>
/// Rasterises sprites at the sizes they are shown and keeps the results: small ones together on pages, big ones on
/// their own. A raster serves a range of sizes, so that a sprite that pulses or squashes is painted once. In a
/// window, big art that has any raster at all is painted anew in the background.
/// </summary>
internal sealed class Atlas(PictureCache cache) : IDisposable
{
    private const int USUAL_PAGES = 2;
    private const int MAX_PAGES = 4;
    private const int MAX_SHARED_SIDE = 640;
    private const int MAX_SHARED_PIXELS = 80_000;
    private const int MAX_BIG_PIXELS = 10_000_000;
    private const int MAX_SIDE = 8000;
    private const int MIN_SHOWN_SIDE = 12;

    // Small art is painted larger than shown, which keeps it crisp when it turns or lies between pixels.
    private const float OVERSAMPLING = 1.6f;
    private const int MAX_OVERSAMPLED_SIDE = 390;

    // Big art is painted pixel for pixel, but only once it has stopped growing or shrinking.
    private const int SETTLE_FRAMES = 8;

    // Textures of their own are dropped when they are idle and together outgrow so many screens.
    private const int KEPT_SCREENS = 5;

    private static readonly TimeSpan s_repaintBudget = TimeSpan.FromMilliseconds(3);

    private readonly Dictionary<(PictureSource, SKRect), List<Raster>> m_rasters = [];
    private readonly Dictionary<(PictureSource, SKRect), Task<Pixels>> m_underWay = [];
    private readonly Dictionary<(PictureSource, SKRect), Task<Pixels>> m_putOff = [];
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
        var screen = Runtime.Current.ScreenSize;
        if (m_bigPixels > screen.X * screen.Y * KEPT_SCREENS)
            DropUnusedBigRasters();
        m_context = context;
        m_spent = TimeSpan.Zero;
        m_frame++;
        KeepFinished();
    }

    /// <summary>Makes the pages that a fight will fill, since a new one can take a driver several frames.</summary>
    public void AddUsualPages()
    {
        while (m_pages.Count < USUAL_PAGES)
            AddPage();
    }

    /// <summary>Null if the sprite has been put off for <see cref="CollectPutOff"/>.</summary>
    /// <param name="scale">Screen pixels to a pixel of the sprite.</param>
    public Raster? Get(Sprite sprite, float scale)
    {
        var key = (sprite.Source, sprite.Area);
        var rasters = RastersOf(key);
        var ideal = IdealScale(sprite.Area, scale, out var isBig);

        // In the window a raster of the wrong size does for a few frames; a screenshot has only the one frame.
        var canWait = m_context is not null;
        if (canWait && rasters.Count == 0 && sprite.Source.Sketch is { } sketch && sketch.Area == sprite.Area)
            rasters.Add(Store(sketch.Pixels));
        if (Nearest(rasters, ideal) is { } nearest)
        {
            var isSettled = nearest.Use(m_frame, ideal) >= SETTLE_FRAMES;
            if (Mismatch(nearest, ideal) <= (isBig && isSettled ? 1.001f : 1.38f))
                return nearest;
            if (canWait && isBig && !m_underWay.ContainsKey(key))
                m_underWay[key] = Task.Run(Painting(sprite, ideal));
            if (canWait && (isBig || m_spent > s_repaintBudget))
                return nearest;
        }

        if (canWait && m_spent > s_repaintBudget)
        {
            if (!m_putOff.ContainsKey(key))
                m_putOff[key] = Task.Run(Painting(sprite, ideal));
            return null;
        }

        var start = Stopwatch.GetTimestamp();
        var raster = Keep(key, Painting(sprite, ideal)());
        m_spent += Stopwatch.GetElapsedTime(start);
        return raster;
    }

    /// <summary>
    /// Waits for what a frame with much new art has handed to the other cores. True if there was any, in which case the frame
    /// has gaps and must be drawn again.
    /// </summary>
    public bool CollectPutOff()
    {
        if (m_putOff.Count == 0)
            return false;
        foreach (var (key, painting) in m_putOff)
            Keep(key, painting.Result);
        m_putOff.Clear();
        return true;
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

    private static float IdealScale(SKRect area, float scale, out bool isBig)
    {
        var side = MathF.Max(area.Width, area.Height);
        var limit = MathF.Min(MAX_SIDE / side, MathF.Sqrt(MAX_BIG_PIXELS / (area.Width * area.Height)));
        isBig = side * scale > MAX_OVERSAMPLED_SIDE;
        return isBig ? MathF.Min(scale, limit) : MathF.Max(scale, MIN_SHOWN_SIDE / side) * OVERSAMPLING;
    }

    private static float Mismatch(Raster raster, float scale) => MathF.Max(raster.Scale / scale, scale / raster.Scale);

    private static Raster? Nearest(List<Raster> rasters, float scale)
    {
        Raster? nearest = null;
        foreach (var raster in rasters)
            if (nearest is null || Mismatch(raster, scale) < Mismatch(nearest, scale))
                nearest = raster;
        return nearest;
    }

    private List<Raster> RastersOf((PictureSource, SKRect) key) =>
        m_rasters.TryGetValue(key, out var rasters) ? rasters : m_rasters[key] = [];

    private Func<Pixels> Painting(Sprite sprite, float scale)
    {
        var picture = PictureOrFallback(sprite);
        return () => new Pixels(picture, sprite.Area, scale);
    }

    private void KeepFinished()
    {
        foreach (var (key, painting) in m_underWay)
            if (painting.IsCompleted && m_underWay.Remove(key))
                Keep(key, painting.Result);
    }

    private Raster Keep((PictureSource, SKRect) key, Pixels pixels)
    {
        using (pixels)
        {
            var raster = Store(pixels);
            raster.Use(m_frame, raster.Scale);
            RastersOf(key).Add(raster);
            return raster;
        }
    }

    private Raster Store(Pixels pixels)
    {
        Painted++;
        using var used = pixels.Peek();
        if (Math.Max(used.Width, used.Height) > MAX_SHARED_SIDE || used.Width * used.Height > MAX_SHARED_PIXELS)
        {
            var big = new Raster(pixels, new Texture(m_context, used), default, isShared: false);
            m_bigPixels += big.Area;
            return big;
        }
        var (page, corner) = Reserve(used.Width, used.Height);
        page.Write(used, corner);
        return new Raster(pixels, page, corner, isShared: true);
    }

    private SKPicture PictureOrFallback(Sprite sprite)
    {
        try
        {
            return sprite.Source.Get(cache);
        }
        catch (Exception error)
        {
            Runtime.Current.Get<ArtCatalog>().Report(sprite.Name, error.Message);
            return FallbackPicture.Record(sprite.Area);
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
