using SkiaSharp;
using Solmira.Engine.Drawing.Motion;
using Solmira.Engine.Drawing.Rasters;

namespace Solmira.Engine.Drawing;

/// <summary>Draws a frame: runs through the draw list, and sets up the place and the mask of each visual before it draws itself.</summary>
internal sealed class FramePainter : IDisposable
{
    private const int PRIMING_FRAME = 3;

    // As when a screen opens.
    private const int MANY_NEW_ENTRIES = 16;

    private readonly Atlas m_atlas;
    private readonly ZoomAtlas m_zoomAtlas;
    private readonly QuadBatch m_batch = new();
    private readonly LookFilters m_filters = new();
    private readonly Painter m_painter;
    private readonly LookPainter m_lookPainter;
    private readonly StillPicture m_still;
    private readonly Action<DrawEntry, Matrix3x2> m_drawEntry;
    private readonly SKRoundRect m_roundRect = new();
    private readonly SKNoDrawCanvas m_rehearsal = new(1, 1);
    private readonly Housekeeping m_housekeeping = new();

    private Camera? m_zoomable;
    private float? m_zoom;
    private bool m_isZoomSteady;
    private Cover? m_cover;
    private int m_frames;
    private int m_lastCount;

    public FramePainter(PictureCache cache)
    {
        m_atlas = new Atlas(cache);
        m_zoomAtlas = new ZoomAtlas(cache);
        m_painter = new Painter(m_atlas, m_zoomAtlas, m_batch)
        {
            FadedTone = m_filters.Tone(Color.Black, flash: 0, grey: 0, fade: 1),
        };
        m_lookPainter = new LookPainter(m_painter, m_batch, m_filters);
        m_still = new StillPicture(m_painter, m_batch, m_zoomAtlas);
        m_drawEntry = Draw;
    }

    public int DrawCalls => m_batch.DrawCalls;
    public int RasterCount => m_atlas.Painted + m_zoomAtlas.Painted;

    /// <summary>Whether the last frame was not drawn, because much of its art is new and still being painted.</summary>
    public bool IsAwaitingArt { get; private set; }

    private bool IsPainting => m_atlas.IsPaintingPutOff || m_zoomAtlas.IsPaintingPutOff;

    public void Draw(SKCanvas canvas, ListView<DrawEntry> entries, Camera? main, Action? submit = null)
    {
        if (IsAwaitingArt && (!m_atlas.SendPutOff() | IsPainting))
        {
            submit?.Invoke();
            return;
        }
        CollectPutOff();
        FollowZoom(main);
        m_atlas.BeginFrame(canvas.Context);
        m_zoomAtlas.BeginFrame(canvas.Context, m_zoomable);
        IsAwaitingArt = canvas.Context is not null && Rehearse(entries);
        if (IsAwaitingArt)
        {
            m_housekeeping.TidyUpAfterScene();
            return;
        }
        m_batch.Submit = submit;
        do DrawAll(canvas, entries, main?.Background ?? Color.Black);
        while (CollectPutOff());
        m_batch.Submit = null;
        m_housekeeping.TidyUpAfterPainting(RasterCount);
    }

    public void Dispose()
    {
        m_still.Dispose();
        m_batch.Dispose();
        m_atlas.Dispose();
        m_zoomAtlas.Dispose();
        m_filters.Dispose();
        m_roundRect.Dispose();
        m_rehearsal.Dispose();
    }

    private bool CollectPutOff() => m_atlas.CollectPutOff() | m_zoomAtlas.CollectPutOff();

    private void FollowZoom(Camera? main)
    {
        m_zoomable = main is { IsZoomable: true } ? main : null;
        m_isZoomSteady = m_zoom == m_zoomable?.PixelsPerUnit;
        m_zoom = m_zoomable?.PixelsPerUnit;
        if (m_zoomable is null || !m_isZoomSteady)
            m_still.Dispose();
    }

    /// <summary>Has the art of many new entries painted on other threads. False if there is none to wait for.</summary>
    private bool Rehearse(ListView<DrawEntry> entries)
    {
        var hasMany = entries.Count > m_lastCount + MANY_NEW_ENTRIES;
        m_lastCount = entries.Count;
        if (!hasMany)
            return false;
        m_zoomAtlas.PutOffSurvey();
        Runtime.Current.Get<CutOuts>().CutWarmed();
        m_atlas.PutsAllOff = true;
        DrawAll(m_rehearsal, entries, Color.Black);
        m_atlas.PutsAllOff = false;
        return m_atlas.HasPutOff || IsPainting;
    }

    private void DrawAll(SKCanvas canvas, ListView<DrawEntry> entries, Color background)
    {
        var screen = new Rect(Vector2.Zero, Runtime.Current.ScreenSize);
        var flip = new Matrix3x2(1, 0, 0, -1, 0, screen.Height);
        m_batch.Begin(canvas);
        m_painter.Window = screen;
        canvas.Clear(new SKColorF(background.R, background.G, background.B));

        // Not in the first frame, which the player is waiting for.
        if (canvas.Context is not null && ++m_frames == PRIMING_FRAME)
            DriverPrimer.Prime(m_painter, m_batch, m_filters, m_atlas.FirstPage);

        var unclipped = canvas.Save();
        var toSurface = flip;
        Camera? camera = null;
        Mask? mask = null;
        var (coverIndex, hidden) = (m_cover?.Index, m_cover?.AreaNow(entries, flip) ?? default);
        m_cover = null;
        var canStandStill = m_isZoomSteady && hidden.IsEmpty && canvas != m_rehearsal && !m_zoomAtlas.IsSurveying;
        for (var index = 0; index < entries.Count; index++)
        {
            var entry = entries[index];
            if (entry.Alpha <= 0)
                continue;
            if (entry.Camera != camera)
                (camera, toSurface) = (entry.Camera, PlaceOnPixels(entry.Camera, entry.ToScreen * flip));
            if (entry.Mask != mask)
            {
                m_batch.Flush();
                canvas.RestoreToCount(unclipped);
                canvas.Save();
                Clip(canvas, mask = entry.Mask, toSurface);
                m_painter.Window = mask?.Window.Transform(toSurface).Intersect(screen) ?? screen;
            }
            m_painter.IsZoomable = entry.Canvas is null && camera == m_zoomable;
            m_painter.Hidden = index < coverIndex ? hidden : default;
            m_painter.Filled = default;
            var isStill = canStandStill && m_painter.IsZoomable && entry.Visual.StillVersion is not null;
            canStandStill &= !isStill;
            if (isStill && m_still.Draw(entries, index, toSurface, m_drawEntry) is > 0 and var drawn)
                index += drawn - 1;
            else
                Draw(entry, toSurface);
            if (!m_painter.Filled.IsEmpty)
                m_cover = Cover.Of(index, entry, m_painter.Filled, screen, flip) ?? m_cover;
        }
        m_batch.Flush();
        canvas.RestoreToCount(unclipped);
    }

    /// <summary>Between zooms a world moves by whole pixels, so that all its parts keep together.</summary>
    private Matrix3x2 PlaceOnPixels(Camera? camera, Matrix3x2 toSurface) =>
        m_isZoomSteady && camera is { IsZoomable: true }
            ? toSurface with
            {
                Translation = Vector2.Round(toSurface.Translation),
            }
            : toSurface;

    private void Clip(SKCanvas canvas, Mask? mask, in Matrix3x2 toSurface)
    {
        if (mask is null)
            return;
        Clip(canvas, mask.Outer, toSurface);

        var outside = canvas.TotalMatrix;
        canvas.Concat((mask.Node.WorldMatrix * toSurface).ToSkia());
        m_roundRect.SetRect(mask.Node.Rect.ToSkia(), mask.CornerRadius, mask.CornerRadius);
        canvas.ClipRoundRect(m_roundRect, antialias: mask.CornerRadius > 0);
        canvas.SetMatrix(outside);
    }

    private void Draw(DrawEntry entry, Matrix3x2 toSurface)
    {
        m_painter.Transform = entry.Visual.Node.WorldMatrix * toSurface;
        m_painter.Growth = entry.Camera is null ? Canvas.ScreenScale / m_painter.PixelsPerUnit : 1;
        if (!m_painter.IsZoomable || m_zoomAtlas.IsSurveying || IsNearView(entry.Visual))
            m_lookPainter.Draw(entry.Visual, entry.Group?.TotalAlpha ?? 1);
    }

    /// <summary>A visual that does not say what it covers may cover anything.</summary>
    private bool IsNearView(Visual visual) =>
        visual.LocalBounds is var bounds
        && (bounds.IsEmpty || bounds.Transform(m_painter.Transform).Overlaps(m_painter.NearWindow));
}
