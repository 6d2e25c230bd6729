using System.Diagnostics;
using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>
/// Rasterises sprites at the sizes they are shown and keeps the results. A raster serves a range of sizes, so that a
/// sprite that pulses or squashes is painted once. In a window, big art that has any raster at all is painted anew in
/// the background.
/// </summary>
internal sealed class Atlas(PictureCache cache) : IDisposable
{
    // One page holds a fight, or the resort's HUD and its main screens.
    private const int PAGE_SIDE = 2304;
    private const int MAX_SHARED_SIDE = 640;
    private const int MAX_SHARED_PIXELS = 80_000;
    private const int MIN_SHOWN_SIDE = 12;

    // Small art is painted larger than shown, which keeps it crisp when it turns or lies between pixels.
    private const float OVERSAMPLING = 1.6f;
    private const int MAX_OVERSAMPLED_SIDE = 390;

    // Big art is painted pixel for pixel, but only once it has stopped growing or shrinking.
    private const int SETTLE_FRAMES = 8;

    // Art is shown until it is so many times too coarse or too fine.
    private const float MAX_MISMATCH = 1.38f;

    private const int SENT_PIXELS_A_FRAME = 200_000;

    private static readonly TimeSpan s_repaintBudget = TimeSpan.FromMilliseconds(3);

    private readonly RasterStore m_store = new(cache, PAGE_SIDE, MAX_SHARED_SIDE, MAX_SHARED_PIXELS);
    private readonly Dictionary<Subject, Task<Pixels>> m_underWay = [];
    private readonly Dictionary<Subject, Task<Pixels>> m_putOff = [];
    private TimeSpan m_spent;

    /// <summary>How many rasters have been painted so far.</summary>
    public int Painted => m_store.Painted;

    public Texture FirstPage => m_store.FirstPage;

    /// <summary>Whether all new art is put off, instead of what exceeds the frame's budget.</summary>
    public bool PutsAllOff { get; set; }

    /// <summary>Whether there is art for <see cref="SendPutOff"/>, painted or not.</summary>
    public bool HasPutOff => m_putOff.Count > 0;

    public bool IsPaintingPutOff => m_putOff.Values.Any(static painting => !painting.IsCompleted);

    public void BeginFrame(GRRecordingContext? context)
    {
        m_store.BeginFrame(context);
        m_spent = TimeSpan.Zero;
        KeepReady(m_underWay);
    }

    /// <summary>Null if the sprite has been put off for <see cref="CollectPutOff"/>.</summary>
    /// <param name="scale">Screen pixels to a pixel of the sprite.</param>
    /// <param name="growth">How many times larger it will be once its screen has opened.</param>
    public Raster? Get(Sprite sprite, float scale, float growth = 1)
    {
        var subject = Subject.Of(sprite);
        var ideal = IdealScale(sprite.Area, scale, out var isBig);

        // In the window a raster of the wrong size does for a few frames; a screenshot has only the one frame.
        var canWait = m_store.Context is not null;
        var nearest = m_store.Nearest(subject, ideal);
        if (canWait && nearest is null && sprite.Source.Sketch is { } sketch && sketch.Area == sprite.Area)
            nearest = m_store.Keep(subject, sketch.Unpack());
        var isSettled = nearest?.Use(m_store.Frame, ideal) >= SETTLE_FRAMES;
        if (nearest?.Mismatch(ideal) <= (isBig && isSettled ? 1.001f : MAX_MISMATCH))
            return nearest;

        // What opens with its screen is painted for the size that it is growing to.
        if (canWait && isBig && !isSettled && growth is > 1 and < MAX_MISMATCH)
            ideal = IdealScale(sprite.Area, scale * growth, out _);
        if (nearest is not null && canWait)
        {
            // What looks sharp enough for a few frames is replaced by other threads, and no frame waits for them.
            var isLasting = isBig || (nearest.Scale * MAX_MISMATCH >= scale && !PutsAllOff);
            if (isLasting && !m_underWay.ContainsKey(subject))
                m_underWay[subject] = Task.Run(m_store.Painting(sprite, ideal));
            if (isLasting || m_spent > s_repaintBudget)
                return nearest;
        }

        if (canWait && (PutsAllOff || m_spent > s_repaintBudget))
        {
            if (!m_putOff.ContainsKey(subject))
                m_putOff[subject] = Task.Run(m_store.Painting(sprite, ideal));
            return null;
        }

        var start = Stopwatch.GetTimestamp();
        var raster = m_store.Keep(subject, m_store.Painting(sprite, ideal)());
        m_spent += Stopwatch.GetElapsedTime(start);
        return raster;
    }

    /// <summary>
    /// Sends the driver a portion of the art that is ready, so that no frame has to send it all. True once there was nothing left
    /// to send.
    /// </summary>
    public bool SendPutOff()
    {
        var sent = KeepReady(m_putOff);
        if (sent < SENT_PIXELS_A_FRAME)
            sent += KeepReady(m_underWay);
        m_store.SendPages();
        return sent == 0 && m_putOff.Count == 0;
    }

    /// <summary>
    /// Waits for what a frame with much new art has handed to the other cores. True if there was any, in which case the frame
    /// has gaps and must be drawn again.
    /// </summary>
    public bool CollectPutOff()
    {
        if (m_putOff.Count == 0)
            return false;
        foreach (var (subject, painting) in m_putOff)
            m_store.Keep(subject, painting.Result);
        m_putOff.Clear();
        return true;
    }

    public void Dispose() => m_store.Clear();

    /// <summary>Returns how many pixels that were.</summary>
    private int KeepReady(Dictionary<Subject, Task<Pixels>> paintings)
    {
        var sent = 0;
        foreach (var (subject, painting) in paintings)
            if (painting.IsCompleted && sent < SENT_PIXELS_A_FRAME && paintings.Remove(subject))
                sent += m_store.Keep(subject, painting.Result).Area;
        return sent;
    }

    private static float IdealScale(SKRect area, float scale, out bool isBig)
    {
        var side = MathF.Max(area.Width, area.Height);
        isBig = side * scale > MAX_OVERSAMPLED_SIDE;
        return isBig
            ? MathF.Min(scale, RasterStore.LargestScale(area))
            : MathF.Max(scale, MIN_SHOWN_SIDE / side) * OVERSAMPLING;
    }
}
