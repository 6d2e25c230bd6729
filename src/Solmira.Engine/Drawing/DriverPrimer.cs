using SkiaSharp;
using Solmira.Engine.Drawing.Rasters;

namespace Solmira.Engine.Drawing;

/// <summary>Has the driver make the programs of veils, masks and looks early, instead of in a fight. It draws nothing visible.</summary>
internal static class DriverPrimer
{
    public static void Prime(Painter painter, QuadBatch batch, LookFilters filters, Texture page)
    {
        painter.Transform = Matrix3x2.Identity;
        painter.Filter = painter.PaintedTone = null;
        painter.Fill(painter.Window, Color.Clear);
        batch.Flush();

        using var rounded = new SKRoundRect(SKRect.Create(16, 16), 4);
        batch.Canvas.Save();
        batch.Canvas.ClipRoundRect(rounded, antialias: true);
        painter.Fill(new Rect(0, 0, 16, 16), Color.Clear);
        batch.Flush();
        batch.Canvas.Restore();

        painter.Filter = filters.Tone(Color.Black, flash: 1, grey: 0);
        painter.Fill(new Rect(0, 0, 1, 1), Color.Clear);

        // As for large pictures: opaque or not, and at rest or moving.
        foreach (var (isOpaque, isExact) in (ReadOnlySpan<(bool, bool)>)[(false, true), (true, true), (true, false)])
        {
            batch.BeginQuad(new Brush(page, IsPage: true, Filter: null, isOpaque, isExact));
            foreach (var corner in (ReadOnlySpan<Vector2>)[new(0, 0), new(1, 0), new(1, 1), new(0, 1)])
                batch.Add(corner, AtlasPage.White + corner, uint.MaxValue);
        }
    }
}
