using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>A crossed-out tile, drawn in code so that it cannot itself go missing.</summary>
internal static class FallbackPicture
{
    public static SKRect Area => SKRect.Create(96, 96);

    public static SKPicture Record(SKRect area)
    {
        using var recorder = new SKPictureRecorder();
        using var paint = new SKPaint();
        var canvas = recorder.BeginRecording(area);
        canvas.Translate(area.MidX, area.MidY);
        canvas.Scale(MathF.Min(area.Width, area.Height) / Area.Width);
        canvas.Translate(-Area.MidX, -Area.MidY);
        paint.IsAntialias = true;
        paint.Color = 0xFF2B1B3D;
        canvas.DrawRoundRect(4, 4, 88, 88, 22, 22, paint);
        paint.Color = 0xFFABA5C2;
        canvas.DrawRoundRect(8, 8, 80, 80, 18, 18, paint);
        paint.Color = 0xFF766E99;
        paint.StrokeWidth = 12;
        paint.StrokeCap = SKStrokeCap.Round;
        canvas.DrawLine(32, 32, 64, 64, paint);
        canvas.DrawLine(32, 64, 64, 32, paint);
        return recorder.EndRecording();
    }
}
