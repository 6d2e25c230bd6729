using SkiaSharp;
using Solmira.Engine.Drawing.Motion;
using Solmira.Engine.Drawing.Rasters;

namespace Solmira.Engine.Drawing;

/// <summary>Runs through the draw list, setting up each visual's place, masks and look before it draws itself.</summary>
internal sealed class FramePainter : IDisposable
{
    private const int OUTLINE_COPIES = 16;
    private const int WORLD_OUTLINE_COPIES = 8;
    private const int PRIMING_FRAME = 3;

    // As when a screen opens.
    private const int MANY_NEW_ENTRIES = 16;

    // Memory is given back once so many rasters have been painted, and no more for a while.
    private const int MUCH_ART = 40;
    private const int CALM_FRAMES = 40;

    private readonly Atlas m_atlas;
    private readonly ZoomAtlas m_zoomAtlas;
    private readonly QuadBatch m_batch = new();
    private readonly LookFilters m_filters = new();
    private readonly SKRoundRect m_roundRect = new();
    private readonly Painter m_painter;
    private readonly SKNoDrawCanvas m_rehearsal = new(1, 1);
    private readonly StillPicture m_still;
    private readonly Action<DrawEntry, Matrix3x2> m_drawEntry;
    private Camera? m_zoomable;
    private float? m_zoom;

    private bool m_isZoomSteady;
    private Cover? m_cover;
    private int m_frames;
    private int m_lastCount;
    private int m_lastRasterCount;
    private int m_tidiedRasterCount;
    private int m_framesWithoutArt;
    private string? m_scene;

    public FramePainter(PictureCache cache)
    {
        m_atlas = new Atlas(cache);
        m_zoomAtlas = new ZoomAtlas(cache);
        m_painter = new Painter(m_atlas, m_zoomAtlas, m_batch)
        {
            FadedTone = m_filters.Tone(Color.Black, flash: 0, grey: 0, fade: 1),
        };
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
        m_zoomable = main is { IsZoomable: true } ? main : null;
        m_isZoomSteady = m_zoom == m_zoomable?.PixelsPerUnit;
        m_zoom = m_zoomable?.PixelsPerUnit;
        if (m_zoomable is null || !m_isZoomSteady)
            m_still.Dispose();
        m_atlas.BeginFrame(canvas.Context);
        m_zoomAtlas.BeginFrame(canvas.Context, m_zoomable);
        IsAwaitingArt = canvas.Context is not null && Rehearse(entries);
        if (IsAwaitingArt)
        {
            TidyUpAfterScene();
            return;
        }
        m_batch.Submit = submit;
        do DrawAll(canvas, entries, main?.Background ?? Color.Black);
        while (CollectPutOff());
        m_batch.Submit = null;
        TidyUpAfterPainting();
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

    private static SKRect ToSkia(Rect rect) => new(rect.Min.X, rect.Min.Y, rect.Max.X, rect.Max.Y);

    private bool CollectPutOff() => m_atlas.CollectPutOff() | m_zoomAtlas.CollectPutOff();

    /// <summary>What the last scene left behind is collected while other threads paint, when a pause is noticed least.</summary>
    private void TidyUpAfterScene()
    {
        var scene = Runtime.Current.Scenes.Active.Name;
        if (m_scene is not null && m_scene != scene)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        m_scene = scene;
    }

    /// <summary>Painting leaves the memory that it took free but in use, until somebody gives it back.</summary>
    private void TidyUpAfterPainting()
    {
        m_framesWithoutArt = RasterCount == m_lastRasterCount ? m_framesWithoutArt + 1 : 0;
        m_lastRasterCount = RasterCount;
        if (m_framesWithoutArt < CALM_FRAMES || RasterCount - m_tidiedRasterCount < MUCH_ART)
            return;
        m_tidiedRasterCount = RasterCount;
        Task.Run(NativeHeap.Trim);
    }

    /// <summary>Has the art of many new entries painted on other threads. False if there is none to wait for.</summary>
    private bool Rehearse(ListView<DrawEntry> entries)
    {
        var hasMany = entries.Count > m_lastCount + MANY_NEW_ENTRIES;
        m_lastCount = entries.Count;
        if (!hasMany)
            return false;
        Runtime.Current.Get<CutOuts>().CutWarmed();
        m_atlas.PutsAllOff = true;
        DrawAll(m_rehearsal, entries, Color.Black);
        m_atlas.PutsAllOff = false;
        return IsPainting;
    }

    private void DrawAll(SKCanvas canvas, ListView<DrawEntry> entries, Color background)
    {
        var screen = new Rect(Vector2.Zero, Runtime.Current.ScreenSize);
        var flip = new Matrix3x2(1, 0, 0, -1, 0, screen.Height);
        m_batch.Begin(canvas);
        m_painter.Window = screen;
        canvas.Clear(new SKColorF(background.R, background.G, background.B));

        // Not in the first frame, which the player is waiting for.
        if (++m_frames == PRIMING_FRAME && canvas.Context is not null)
            Prime(canvas);

        var unclipped = canvas.Save();
        var toSurface = flip;
        Camera? camera = null;
        Mask? mask = null;
        var cover = m_cover is { } last && last.Stands(entries) ? m_cover : null;
        m_cover = null;
        var canStandStill = m_isZoomSteady && cover is null && canvas != m_rehearsal && !m_zoomAtlas.IsSurveying;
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
            m_painter.Hidden = index < cover?.Index ? cover.Value.Area : default;
            m_painter.Filled = default;
            var isStill = canStandStill && m_painter.IsZoomable && entry.Visual.StillVersion is not null;
            canStandStill &= !isStill;
            if (isStill && m_still.Draw(entries, index, toSurface, m_drawEntry) is > 0 and var drawn)
                index += drawn - 1;
            else
                Draw(entry, toSurface);
            if (!m_painter.Filled.IsEmpty)
                m_cover = Cover.Of(index, entry, m_painter.Filled, screen) ?? m_cover;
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

    /// <summary>Has the driver make the programs of veils, masks and looks now, instead of in a fight.</summary>
    private void Prime(SKCanvas canvas)
    {
        m_painter.Transform = Matrix3x2.Identity;
        m_painter.Filter = m_painter.PaintedTone = null;
        m_painter.Fill(m_painter.Window, Color.Clear);
        m_batch.Flush();

        canvas.Save();
        m_roundRect.SetRect(SKRect.Create(16, 16), 4, 4);
        canvas.ClipRoundRect(m_roundRect, antialias: true);
        m_painter.Fill(new Rect(0, 0, 16, 16), Color.Clear);
        m_batch.Flush();
        canvas.Restore();

        m_painter.Filter = m_filters.Tone(Color.Black, flash: 1, grey: 0);
        m_painter.Fill(new Rect(0, 0, 1, 1), Color.Clear);

        // As for large pictures: opaque or not, and at rest or moving.
        foreach (var (isOpaque, isExact) in (ReadOnlySpan<(bool, bool)>)[(false, true), (true, true), (true, false)])
        {
            m_batch.BeginQuad(new Brush(m_atlas.FirstPage, IsPage: true, Filter: null, isOpaque, isExact));
            foreach (var corner in (ReadOnlySpan<Vector2>)[new(0, 0), new(1, 0), new(1, 1), new(0, 1)])
                m_batch.Add(corner, AtlasPage.White + corner, uint.MaxValue);
        }
    }

    private void Clip(SKCanvas canvas, Mask? mask, in Matrix3x2 toSurface)
    {
        if (mask is null)
            return;
        Clip(canvas, mask.Outer, toSurface);

        var outside = canvas.TotalMatrix;
        var m = mask.Node.WorldMatrix * toSurface;
        canvas.Concat(new SKMatrix(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1));
        m_roundRect.SetRect(ToSkia(mask.Node.Rect), mask.CornerRadius, mask.CornerRadius);
        canvas.ClipRoundRect(m_roundRect, antialias: mask.CornerRadius > 0);
        canvas.SetMatrix(outside);
    }

    /// <summary>A visual that does not say what it covers may cover anything.</summary>
    private bool IsNearView(Visual visual) =>
        visual.LocalBounds is var bounds
        && (bounds.IsEmpty || bounds.Transform(m_painter.Transform).Overlaps(m_painter.NearWindow));

    private void Draw(DrawEntry entry, Matrix3x2 toSurface)
    {
        m_painter.Transform = entry.Visual.Node.WorldMatrix * toSurface;
        if (!m_painter.IsZoomable || m_zoomAtlas.IsSurveying || IsNearView(entry.Visual))
            Draw(entry.Visual, entry.Group?.TotalAlpha ?? 1);
    }

    private void Draw(Visual visual, float groupAlpha)
    {
        var look = visual.Look;
        var (color, fade) = look?.Decode(visual.Color) ?? (visual.Color, 0);
        color = color.WithAlpha(color.A * groupAlpha);
        if (look is { Blur: > 0 })
            BeginBlur(visual, look.Blur * Canvas.ScreenScale);
        if (look is { Opacity: < 1 })
            BeginFade(visual, look);
        if (look is { OutlineWidth: > 0, OutlineColor.A: > 0, Tint.A: < 1 })
            DrawHollowOutline(visual, look, visual.Alpha * groupAlpha);
        else if (look is { OutlineWidth: > 0, OutlineColor.A: > 0 })
            DrawOutline(visual, look, color.A);

        m_painter.Tint = color;
        var tone = look is null ? null : m_filters.Tone(look.Black, look.Flash, look.Grey, fade, look.Glare);

        // Only full greys last long enough to be worth rasters of their own.
        var isPaintedIn = m_painter.IsZoomable && look is { Flash: 0, Glare: 0 } && (fade == 1 || look.Grey == 1);
        (m_painter.Filter, m_painter.PaintedTone) = isPaintedIn ? (null, tone) : (tone, (SKColorFilter?)null);
        Paint(visual);

        if (look is { Opacity: < 1 })
            EndLayer();
        if (look is { Blur: > 0 })
            EndLayer();
    }

    /// <summary>The whole visual in one colour, shifted all round: however many parts it has, only its rim shows.</summary>
    private void DrawOutline(Visual visual, Look look, float alpha)
    {
        var transform = m_painter.Transform;
        var width = look.OutlineWidth * Canvas.ScreenScale;
        m_painter.Tint = Color.White.WithAlpha(look.OutlineColor.A * alpha);
        m_painter.Filter = m_filters.Silhouette(look.OutlineColor);
        m_painter.PaintedTone = null;

        // Buildings are large, and each copy fills them once more.
        var copies = m_painter.IsZoomable ? WORLD_OUTLINE_COPIES : OUTLINE_COPIES;
        for (var i = 0; i < copies; i++)
        {
            m_painter.Transform = transform * Matrix3x2.CreateTranslation(MathX.Direction(i * 360f / copies) * width);
            Paint(visual);
        }
        m_painter.Transform = transform;
    }

    /// <summary>For a look that is seen through: the picture is cut out of its outline, which would show behind it.</summary>
    private void DrawHollowOutline(Visual visual, Look look, float alpha)
    {
        var width = look.OutlineWidth * Canvas.ScreenScale;
        var bounds = ToSkia(visual.LocalBounds.Transform(m_painter.Transform).Inflate(width * 4));
        using var eraser = new SKPaint { BlendMode = SKBlendMode.DstOut };
        m_batch.Flush();
        var outside = m_batch.Canvas.SaveLayer(bounds, null);
        DrawOutline(visual, look, alpha);
        m_batch.Flush();
        m_batch.Canvas.SaveLayer(bounds, eraser);
        m_painter.Tint = Color.White;
        Paint(visual);
        m_batch.Flush();
        m_batch.Canvas.RestoreToCount(outside);
    }

    private void BeginBlur(Visual visual, float sigma)
    {
        m_batch.Flush();
        var bounds = visual.LocalBounds.Transform(m_painter.Transform).Inflate(sigma * 3);
        m_batch.Canvas.SaveLayer(ToSkia(bounds), m_filters.Blur(sigma));
    }

    private void BeginFade(Visual visual, Look look)
    {
        m_batch.Flush();
        var rim = look.OutlineWidth * Canvas.ScreenScale;
        using var paint = new SKPaint { ColorF = new SKColorF(1, 1, 1, look.Opacity) };
        m_batch.Canvas.SaveLayer(ToSkia(visual.LocalBounds.Transform(m_painter.Transform).Inflate(rim + 1)), paint);
    }

    private void EndLayer()
    {
        m_batch.Flush();
        m_batch.Canvas.Restore();
    }

    private void Paint(Visual visual)
    {
        try
        {
            visual.Draw(m_painter);
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }
}
