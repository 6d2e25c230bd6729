using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>
/// How soon a raster will be wanted. The value is how many paintings may be under way before it has to wait, while
/// frames are quick.
/// </summary>
internal enum Urgency
{
    Someday = 2,
    NearView = 3,
    InView = 6,
    Now = int.MaxValue,
}

/// <summary>A world's art painted for one zoom, in the background, and mostly onto a single page.</summary>
internal sealed class ZoomLevel(PictureCache cache, int pageSide)
{
    private const int MAX_SHARED_SIDE = 768;
    private const int MAX_SHARED_PIXELS = 250_000;
    private const int MIN_SIDE = 16;
    private const float TOLERANCE = 1.38f;
    private const int UPLOAD_PIXELS_A_FRAME = 120_000;
    private const float QUICK_FRAMES_A_SECOND = 60;
    private const float MOST_PACE = 4;

    private readonly RasterStore m_store = new(cache, pageSide, MAX_SHARED_SIDE, MAX_SHARED_PIXELS);
    private readonly Dictionary<Subject, Task<Pixels>> m_underWay = [];
    private readonly List<Subject> m_awaited = [];
    private float m_quietness;

    /// <summary>How much more this frame may order and upload than a quick one: slow frames hold no art up.</summary>
    private float m_pace = 1;

    /// <summary>The pixels to a world unit that its art is painted for; 0 while it is unused.</summary>
    public float Density { get; private set; }

    public int Painted => m_store.Painted;

    public bool IsPainting => m_underWay.Count > 0;

    /// <summary>Whether any that was ordered for <see cref="Urgency.Now"/> is not ready.</summary>
    public bool IsPaintingAwaited => m_awaited.Exists(subject => !m_underWay[subject].IsCompleted);

    public void BeginFrame(GRRecordingContext? context)
    {
        m_pace = Math.Clamp(Time.UnscaledDelta * QUICK_FRAMES_A_SECOND, 1, MOST_PACE);
        m_store.BeginFrame(context);
        if (Density > 0)
            MakeRoom();

        var uploaded = 0;
        foreach (var (subject, painting) in m_underWay)
            if (painting.IsCompleted && uploaded < UPLOAD_PIXELS_A_FRAME * m_pace)
                uploaded += Collect(subject).Area;

        // Left to the frame that first shows the level, they would hold it up together.
        m_store.SendPages();
    }

    /// <summary>Has its page made before there is art for it, since the driver takes long over one.</summary>
    public void MakeRoom()
    {
        if (m_store is { Context: not null, PageCount: 0 })
            m_store.AddPage();
    }

    /// <summary>Forgets all its art. A level without a density gives up its page too.</summary>
    /// <param name="quietness">The camera's, for what it paints from now on.</param>
    public void Reset(float density, float quietness = 0)
    {
        foreach (var painting in m_underWay.Values)
            painting.ContinueWith(static done => done.Result.Dispose());
        m_underWay.Clear();
        m_awaited.Clear();
        m_store.Clear(keptPages: density > 0 ? 1 : 0);
        (Density, m_quietness) = (density, quietness);
    }

    /// <summary>The best raster there is. Given an urgency, a missing or ill-fitting one is ordered.</summary>
    /// <param name="units">World units to a pixel of the sprite.</param>
    public Raster? Find(Sprite sprite, SKColorFilter? tone, float units, Urgency? urgency = null)
    {
        var (subject, scale) = (Subject.Of(sprite, tone), ScaleOf(sprite, units));
        var nearest = m_store.Nearest(subject, scale);
        nearest?.Use(m_store.Frame, scale);
        if (nearest?.Mismatch(scale) <= TOLERANCE)
            return nearest;
        if (m_underWay.Count < (int?)urgency * m_pace && !m_underWay.ContainsKey(subject))
        {
            // What a tone has greyed is quiet already.
            var quiet = tone is null ? Quiet.Of(sprite, units * Density / Canvas.ScreenScale, m_quietness) : default;
            m_underWay[subject] = Task.Run(m_store.Painting(sprite, scale, tone, quiet));
        }
        if (urgency == Urgency.Now && !m_awaited.Contains(subject))
            m_awaited.Add(subject);
        return nearest;
    }

    /// <summary>Waits for what was ordered for <see cref="Urgency.Now"/>. True if there was any.</summary>
    public bool CollectAwaited()
    {
        var hasAny = m_awaited.Count > 0;
        foreach (var subject in m_awaited)
            Collect(subject);
        m_awaited.Clear();
        return hasAny;
    }

    private Raster Collect(Subject subject)
    {
        m_underWay.Remove(subject, out var painting);
        return m_store.Keep(subject, painting!.Result);
    }

    private float ScaleOf(Sprite sprite, float units) =>
        MathF.Min(
            MathF.Max(units * Density, MIN_SIDE / MathF.Max(sprite.Size.X, sprite.Size.Y)),
            RasterStore.LargestScale(sprite.Area)
        );
}
