using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>
/// The rasters of a world that the player zooms. One <see cref="ZoomLevel"/> is shown while the next is painted, and they
/// change places once all in view is ready, so that a frame neither waits nor alternates between pages. A coarse level of
/// the whole world stands in for whatever comes into view too quickly.
/// </summary>
internal sealed class ZoomAtlas(PictureCache cache) : IDisposable
{
    private const int PAGE_SIDE = 2432;
    private const int COARSE_PAGE_SIDE = 1120;
    private const float COARSE_DENSITY = 24;

    // A level serves the zooms at which it has between so many texels to a pixel.
    private const float LEAST_TEXELS = 1;
    private const float MOST_TEXELS = 1.7f;
    private const int FRAMES_BETWEEN_SURVEYS = 64;

    // In seconds. A zoom that races on would leave a new level behind before it is ready, so its painting waits.
    private const float LONGEST_WAIT = 0.3f;

    private readonly ZoomMotion m_motion = new();
    private readonly ZoomLevel m_coarse = new(cache, COARSE_PAGE_SIDE);
    private ZoomLevel m_shown = new(cache, PAGE_SIDE);
    private ZoomLevel m_next = new(cache, PAGE_SIDE);
    private float m_quietness;
    private bool m_canWait;
    private bool m_isChanging;
    private bool m_isNextReady;
    private bool m_isWaiting;
    private float m_waited;
    private int m_framesToSurvey;

    /// <summary>Whether this frame wants to hear of the sprites that lie far out of view too.</summary>
    public bool IsSurveying { get; private set; }

    /// <inheritdoc cref="Atlas.IsPaintingPutOff"/>
    public bool IsPaintingPutOff => m_shown.IsPaintingAwaited || m_next.IsPaintingAwaited;

    /// <summary>Whether no art of this zoom is on its way, which would replace what is shown.</summary>
    public bool IsSettled => !m_isChanging && !m_shown.IsPainting;

    public int Painted => m_coarse.Painted + m_shown.Painted + m_next.Painted;

    private float Zoom => m_motion.Zoom;

    /// <summary>The level whose missing art is painted; null while the next one waits for the zoom to slow down.</summary>
    private ZoomLevel? Wanted =>
        m_isWaiting ? null
        : m_isChanging ? m_next
        : m_shown;

    /// <param name="camera">The one that zooms; null if there is no such world, which frees its textures.</param>
    public void BeginFrame(GRRecordingContext? context, Camera? camera)
    {
        if (camera is null)
        {
            if (m_shown.Density > 0)
                Dispose();
            return;
        }

        // Another world: this changes only while one loads.
        if (camera.Quietness != m_quietness)
            Dispose();

        // A screenshot has only the one frame.
        (m_quietness, m_canWait) = (camera.Quietness, context is not null);
        m_motion.Follow(camera.PixelsPerUnit);
        ChooseLevels();
        IsSurveying = m_canWait && --m_framesToSurvey <= 0;
        if (IsSurveying)
            m_framesToSurvey = FRAMES_BETWEEN_SURVEYS;
        m_coarse.BeginFrame(context);
        m_shown.BeginFrame(context);
        m_next.BeginFrame(context);

        // A world's first picture need not wait for the page of its first zoom.
        if (IsSettled && !IsSurveying)
            m_next.MakeRoom();
    }

    /// <summary>Null if the sprite has been put off for <see cref="CollectPutOff"/>.</summary>
    /// <param name="scale">Screen pixels to a pixel of the sprite.</param>
    public Raster? Get(Sprite sprite, SKColorFilter? tone, float scale)
    {
        var units = scale / Zoom;
        if (!m_canWait)
            return m_shown.Find(sprite, tone, units, Urgency.Now);

        Survey(sprite, tone, units);
        var raster = Wanted?.Find(sprite, tone, units, Urgency.InView);
        m_isNextReady &= raster is not null;
        return (m_isChanging ? m_shown.Find(sprite, tone, units) : null)
            ?? raster
            ?? m_next.Find(sprite, tone, units)
            ?? m_coarse.Find(sprite, tone, units)
            ?? (Wanted ?? m_shown).Find(sprite, tone, units, Urgency.Now);
    }

    /// <summary>Hears of a sprite that is out of view.</summary>
    public void Prepare(Sprite sprite, SKColorFilter? tone, float scale, bool isNearView)
    {
        if (isNearView && m_canWait)
            Wanted?.Find(sprite, tone, scale / Zoom, Urgency.NearView);
        Survey(sprite, tone, scale / Zoom);
    }

    /// <summary>For when a screen opens, whose frames have enough to draw.</summary>
    public void PutOffSurvey() => m_framesToSurvey = FRAMES_BETWEEN_SURVEYS;

    /// <inheritdoc cref="Atlas.CollectPutOff"/>
    public bool CollectPutOff() => m_shown.CollectAwaited() | m_next.CollectAwaited();

    public void Dispose()
    {
        foreach (var level in (ReadOnlySpan<ZoomLevel>)[m_coarse, m_shown, m_next])
            level.Reset(density: 0);
    }

    // What is in view needs its stand-in too, for when it has left and comes back at another zoom.
    private void Survey(Sprite sprite, SKColorFilter? tone, float units)
    {
        if (IsSurveying && m_coarse.Find(sprite, tone, units, Urgency.Someday) is null)
            m_framesToSurvey = 0;
    }

    private void ChooseLevels()
    {
        if (m_shown.Density == 0 || (!m_canWait && !Serves(m_shown)))
        {
            m_coarse.Reset(COARSE_DENSITY, m_quietness);
            m_shown.Reset(IdealDensity(Zoom), m_quietness);
        }
        else if (m_isChanging && m_isNextReady)
            (m_shown, m_next) = (m_next, m_shown);

        m_isChanging = !Serves(m_shown);
        m_isWaiting = m_isChanging && !IsNextOfUse() && !BeginNext();
        m_isNextReady = !m_isWaiting;
        m_waited = m_isWaiting ? m_waited + Time.UnscaledDelta : 0;
    }

    /// <summary>On the way, a level that is only nearer than the one shown is finished all the same.</summary>
    private bool IsNextOfUse() => Serves(m_next) || (!m_motion.IsSlowing && MisfitOf(m_next) < MisfitOf(m_shown));

    /// <returns>False while it is put off.</returns>
    private bool BeginNext()
    {
        if (!m_motion.IsSlowing && m_waited < LONGEST_WAIT)
            return false;

        // Finer art than this zoom needs would take longer to paint.
        var density = Math.Clamp(IdealDensity(m_motion.ZoomAhead), Zoom * LEAST_TEXELS, IdealDensity(Zoom));
        m_next.Reset(density, m_quietness);
        return true;
    }

    private bool Serves(ZoomLevel level) => level.Density / Zoom is >= LEAST_TEXELS and <= MOST_TEXELS;

    private float MisfitOf(ZoomLevel level) => MathF.Abs(MathF.Log(level.Density / IdealDensity(Zoom)));

    /// <summary>Halfway through the range that a level serves, so that it lasts while the zoom goes on either way.</summary>
    private static float IdealDensity(float zoom) => zoom * MathF.Sqrt(LEAST_TEXELS * MOST_TEXELS);
}
