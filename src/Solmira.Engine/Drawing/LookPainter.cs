using SkiaSharp;
using Solmira.Engine.Drawing.Rasters;

namespace Solmira.Engine.Drawing;

/// <summary>Has a visual draw itself in its colour and its <see cref="Look"/>, once its place is set up.</summary>
internal sealed class LookPainter(Painter painter, QuadBatch batch, LookFilters filters)
{
    private const int OUTLINE_COPIES = 16;
    private const int WORLD_OUTLINE_COPIES = 8;

    public void Draw(Visual visual, float groupAlpha)
    {
        if (visual.Look is { Blur: > 0 } or { Opacity: < 1 })
            DrawInLayers(visual, visual.Look, groupAlpha);
        else if (visual.Look is { } look)
            Draw(visual, look, groupAlpha);
        else
            Draw(visual, visual.Color.WithAlpha(visual.Color.A * groupAlpha), tone: null);
    }

    /// <summary>Each layer blurs or fades the picture as one when it closes.</summary>
    private void DrawInLayers(Visual visual, Look look, float groupAlpha)
    {
        var outside = batch.Canvas.SaveCount;
        if (look.Blur > 0)
        {
            var sigma = look.Blur * Canvas.ScreenScale;
            BeginLayer(visual, sigma * 3, filters.Blur(sigma));
        }
        if (look.Opacity < 1)
        {
            using var paint = new SKPaint { ColorF = new SKColorF(1, 1, 1, look.Opacity) };
            BeginLayer(visual, look.OutlineWidth * Canvas.ScreenScale + 1, paint);
        }
        Draw(visual, look, groupAlpha);
        EndLayers(outside);
    }

    private void Draw(Visual visual, Look look, float groupAlpha)
    {
        var (color, fade) = look.Decode(visual.Color);
        color = color.WithAlpha(color.A * groupAlpha);
        if (look is { OutlineWidth: > 0, OutlineColor.A: > 0, Tint.A: < 1 })
            DrawHollowOutline(visual, look, visual.Alpha * groupAlpha);
        else if (look is { OutlineWidth: > 0, OutlineColor.A: > 0 })
            DrawOutline(visual, look, color.A);

        // Only full greys last long enough to be worth rasters of their own.
        var isPaintedIn = painter.IsZoomable && look is { Flash: 0, Glare: 0 } && (fade == 1 || look.Grey == 1);
        Draw(visual, color, filters.Tone(look.Black, look.Flash, look.Grey, fade, look.Glare), isPaintedIn);
    }

    private void Draw(Visual visual, Color color, SKColorFilter? tone, bool isPaintedIn = false)
    {
        painter.Tint = color;
        painter.Filter = isPaintedIn ? null : tone;
        painter.PaintedTone = isPaintedIn ? tone : null;
        Paint(visual);
    }

    /// <summary>The whole visual in one colour, shifted all round: however many parts it has, only its rim shows.</summary>
    private void DrawOutline(Visual visual, Look look, float alpha)
    {
        var transform = painter.Transform;
        var width = look.OutlineWidth * Canvas.ScreenScale;
        painter.Tint = Color.White.WithAlpha(look.OutlineColor.A * alpha);
        painter.Filter = filters.Silhouette(look.OutlineColor);
        painter.PaintedTone = null;

        // Buildings are large, and each copy fills them once more.
        var copies = painter.IsZoomable ? WORLD_OUTLINE_COPIES : OUTLINE_COPIES;
        for (var i = 0; i < copies; i++)
        {
            painter.Transform = transform * Matrix3x2.CreateTranslation(MathX.Direction(i * 360f / copies) * width);
            Paint(visual);
        }
        painter.Transform = transform;
    }

    /// <summary>For a look that is seen through: the picture is cut out of its outline, which would show behind it.</summary>
    private void DrawHollowOutline(Visual visual, Look look, float alpha)
    {
        var margin = look.OutlineWidth * Canvas.ScreenScale * 4;
        var outside = batch.Canvas.SaveCount;
        using var eraser = new SKPaint { BlendMode = SKBlendMode.DstOut };
        BeginLayer(visual, margin, paint: null);
        DrawOutline(visual, look, alpha);
        BeginLayer(visual, margin, eraser);
        painter.Tint = Color.White;
        Paint(visual);
        EndLayers(outside);
    }

    /// <param name="margin">How far what is drawn there may reach beyond the visual, in pixels.</param>
    private void BeginLayer(Visual visual, float margin, SKPaint? paint)
    {
        batch.Flush();
        var bounds = visual.LocalBounds.Transform(painter.Transform).Inflate(margin);
        batch.Canvas.SaveLayer(bounds.ToSkia(), paint);
    }

    /// <param name="outside">The canvas's <see cref="SKCanvas.SaveCount"/> before they began.</param>
    private void EndLayers(int outside)
    {
        batch.Flush();
        batch.Canvas.RestoreToCount(outside);
    }

    private void Paint(Visual visual)
    {
        try
        {
            visual.Draw(painter);
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }
}
