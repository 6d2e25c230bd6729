using System.Collections.Concurrent;
using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>What a raster shows: a part of a drawing, perhaps with a tone painted in.</summary>
internal readonly record struct Subject(PictureSource Source, SKRect Area, SKColorFilter? Tone = null)
{
    public static Subject Of(Sprite sprite, SKColorFilter? tone = null) => new(sprite.Source, sprite.Area, tone);

    /// <summary>Looked up for each sprite of each frame, so it is kept cheap.</summary>
    public override int GetHashCode() => Source.GetHashCode() * 31 + (int)(Area.Left * 7 + Area.Top);
}

/// <summary>Keeps rasters in textures: small ones together on pages, big ones on their own.</summary>
internal sealed class RasterStore(PictureCache cache, int pageSide, int maxSharedSide, int maxSharedPixels)
{
    private const int MAX_BIG_PIXELS = 10_000_000;
    private const int MAX_SIDE = 8000;

    // Textures of their own are dropped when they are idle and together outgrow so many screens.
    private const int KEPT_SCREENS = 5;

    // With so many pages, one that has been idle is painted over before another is added.
    private const int ENOUGH_PAGES = 5;
    private const int IDLE_FRAMES = 120;

    private readonly Dictionary<Subject, List<Raster>> m_rasters = [];
    private readonly List<AtlasPage> m_pages = [];

    /// <summary>Found on any thread, and reported on the game's.</summary>
    private readonly ConcurrentQueue<(string Name, string Reason)> m_broken = new();
    private int m_bigPixels;

    public GRRecordingContext? Context { get; private set; }
    public int Frame { get; private set; }

    /// <summary>How many rasters have been stored so far.</summary>
    public int Painted { get; private set; }
    public int PageCount => m_pages.Count;
    public Texture FirstPage => (m_pages.Count > 0 ? m_pages[0] : AddPage()).Texture;

    /// <summary>The finest scale at which an area still fits a texture.</summary>
    public static float LargestScale(SKRect area) =>
        MathF.Min(
            MAX_SIDE / MathF.Max(area.Width, area.Height),
            MathF.Sqrt(MAX_BIG_PIXELS / (area.Width * area.Height))
        );

    /// <summary>Textures may only be dropped between frames, when no quad refers to them.</summary>
    public void BeginFrame(GRRecordingContext? context)
    {
        if (context != Context)
            Clear();
        var screen = Runtime.Current.ScreenSize;
        if (m_bigPixels > screen.X * screen.Y * KEPT_SCREENS)
            DropBigRasters(unusedSince: Frame);
        Context = context;
        Frame++;
    }

    public Raster? Nearest(Subject subject, float scale)
    {
        Raster? nearest = null;
        if (m_rasters.TryGetValue(subject, out var rasters))
            foreach (var raster in rasters)
                if (nearest is null || raster.Mismatch(scale) < nearest.Mismatch(scale))
                    nearest = raster;
        return nearest;
    }

    /// <summary>The work of rasterising a sprite, which may be done on any thread.</summary>
    public Func<Pixels> Painting(Sprite sprite, float scale, SKColorFilter? tone = null, Quiet quiet = default) =>
        () =>
        {
            using var drawing = OpenOrFallback(sprite);
            return new Pixels(drawing.Picture, sprite.Area, scale, tone, quiet);
        };

    /// <summary>Adds a raster and disposes of its pixels.</summary>
    public Raster Keep(Subject subject, Pixels pixels)
    {
        using var done = pixels;
        while (m_broken.TryDequeue(out var broken))
            Runtime.Current.Get<ArtCatalog>().Report(broken.Name, broken.Reason);
        var raster = Upload(pixels);
        raster.Use(Frame, raster.Scale);
        m_rasters.TryAdd(subject, []);
        m_rasters[subject].Add(raster);
        Painted++;
        return raster;
    }

    /// <summary>Has what was added to the pages reach them now, instead of when they are next drawn from.</summary>
    public void SendPages()
    {
        foreach (var page in m_pages)
            page.Texture.Send();
    }

    public AtlasPage AddPage()
    {
        // The second one takes what little the first has no room for, and must still hold the largest picture.
        var least = maxSharedSide + AtlasPage.WHITE_SIDE;
        var side = m_pages.Count switch
        {
            0 => pageSide,
            1 => least,
            _ => Math.Max(pageSide / 2, least),
        };
        m_pages.Add(new AtlasPage(Context, side));
        return m_pages[^1];
    }

    /// <param name="keptPages">So many pages are emptied instead of dropped, since a new one is slow to make.</param>
    public void Clear(int keptPages = 0)
    {
        DropBigRasters(unusedSince: int.MaxValue);
        m_rasters.Clear();
        for (; m_pages.Count > keptPages; m_pages.RemoveAt(m_pages.Count - 1))
            m_pages[^1].Texture.Dispose();
        m_pages.ForEach(page => page.Empty());
    }

    private Raster Upload(Pixels pixels)
    {
        using var used = pixels.Peek();
        if (Math.Max(used.Width, used.Height) > maxSharedSide || used.Width * used.Height > maxSharedPixels)
        {
            var big = new Raster(pixels, new Texture(Context, used), default, isShared: false);
            m_bigPixels += big.Area;
            return big;
        }
        var (page, corner) = Reserve(used.Width, used.Height);
        page.Write(used, corner);
        return new Raster(pixels, page, corner, isShared: true);
    }

    private (Texture, SKPointI) Reserve(int width, int height)
    {
        foreach (var page in m_pages)
            if (page.TryReserve(width, height, out var corner))
                return (page.Texture, corner);
        var free = EmptyIdlePage() ?? AddPage();
        free.TryReserve(width, height, out var first);
        return (free.Texture, first);
    }

    /// <summary>Null if there is room for more pages, or all of them are in use.</summary>
    private AtlasPage? EmptyIdlePage()
    {
        if (m_pages.Count < ENOUGH_PAGES)
            return null;
        var lastFrames = m_pages.ToDictionary(static page => page.Texture, static _ => 0);
        foreach (var raster in m_rasters.Values.SelectMany(static rasters => rasters).Where(raster => raster.IsShared))
            lastFrames[raster.Texture] = Math.Max(lastFrames[raster.Texture], raster.LastFrame);
        var idlest = m_pages.MinBy(page => lastFrames[page.Texture])!;
        if (lastFrames[idlest.Texture] > Frame - IDLE_FRAMES)
            return null;
        foreach (var rasters in m_rasters.Values)
            rasters.RemoveAll(raster => raster.Texture == idlest.Texture);
        idlest.Empty();
        return idlest;
    }

    private OpenPicture OpenOrFallback(Sprite sprite)
    {
        try
        {
            return sprite.Source.Open(cache);
        }
        catch (Exception error)
        {
            m_broken.Enqueue((sprite.Name, error.Message));
            return new OpenPicture(FallbackPicture.Record(sprite.Area), isWhole: false);
        }
    }

    private void DropBigRasters(int unusedSince)
    {
        foreach (var rasters in m_rasters.Values)
            for (var i = rasters.Count - 1; i >= 0; i--)
            {
                if (rasters[i].IsShared || rasters[i].LastFrame >= unusedSince)
                    continue;
                m_bigPixels -= rasters[i].Area;
                rasters[i].Texture.Dispose();
                rasters.RemoveAt(i);
            }
    }
}
