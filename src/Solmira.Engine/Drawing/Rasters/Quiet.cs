using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>
/// How far a picture steps back behind its neighbours in a crowded world: its ink takes on the colours around it, and all
/// of it grows paler, the more so the farther away it is. A drawing asks for it with <c>data-quiet</c> on its root.
/// </summary>
internal readonly record struct Quiet(float Ink, float Veil)
{
    // Up close, at so many pixels to one of the drawing, little is needed; from afar all.
    private const float NEAR = 1.6f;
    private const float FAR = 0.7f;

    // What is darker than this counts as ink, and fully so a little below.
    private const float INK_LIGHT = 0.42f;
    private const float INK_EDGE = 0.2f;
    private const float HELD_COLOR = 0.66f;
    private const float LOST_COLOR = 0.25f;

    /// <summary>The colours around a pixel are those of a copy that is so many times smaller.</summary>
    private const int COARSENESS = 4;

    private const int ONE = 1 << 16;

    private static readonly SKColor s_haze = new(255, 250, 224);

    /// <param name="scale">Pixels of the 1920x1080 design to one of the drawing, as it is shown.</param>
    public static Quiet Of(Sprite sprite, float scale)
    {
        if (!sprite.Data.TryGetValue("quiet", out var text))
            return default;
        var share = float.Parse(text, CultureInfo.InvariantCulture);
        var distance = MathX.Clamp01((NEAR - scale) / (NEAR - FAR));
        return new Quiet(
            MathF.Min(1, share * float.Lerp(0.3f, 1.4f, distance)),
            share * float.Lerp(0.1f, 0.3f, distance)
        );
    }

    public void Paint(SKBitmap bitmap)
    {
        if (this == default)
            return;
        using var around = new SKBitmap(
            bitmap.Info.WithSize(
                (bitmap.Width + COARSENESS - 1) / COARSENESS,
                (bitmap.Height + COARSENESS - 1) / COARSENESS
            )
        );
        bitmap.ScalePixels(around, new SKSamplingOptions(SKFilterMode.Linear));
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        var nearby = MemoryMarshal.Cast<byte, uint>(around.GetPixelSpan());
        for (var y = 0; y < bitmap.Height; y++)
            Soften(
                pixels.Slice(y * bitmap.Width, bitmap.Width),
                nearby.Slice(y / COARSENESS * around.Width, around.Width)
            );
    }

    /// <summary>Colours are multiplied by their alpha. There are millions, so this counts in whole numbers.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Soften(Span<uint> row, ReadOnlySpan<uint> nearby)
    {
        var (veil, inkLight) = ((int)(Veil * 256), (int)(INK_LIGHT * 256));
        var lost = (int)(Veil * LOST_COLOR * (1 - Veil) * ONE);
        var kept = ONE - veil * 256 - lost;
        for (var x = 0; x < row.Length; x++)
        {
            var pixel = row[x];
            if (pixel == 0)
                continue;
            var (red, green, blue) = ((int)(pixel & 0xFF), (int)(pixel >> 8 & 0xFF), (int)(pixel >> 16 & 0xFF));
            var alpha = (int)(pixel >> 24);
            var light = (red * 77 + green * 151 + blue * 28) >> 8;
            if (light * 256 < inkLight * alpha && nearby[x / COARSENESS] is var other && other >> 24 > 0)
            {
                var hold = HELD_COLOR * alpha / (other >> 24);
                var share = Ink * MathF.Min(1, (INK_LIGHT - (float)light / alpha) / INK_EDGE);
                red += (int)(MathF.Max(0, (other & 0xFF) * hold - red) * share);
                green += (int)(MathF.Max(0, (other >> 8 & 0xFF) * hold - green) * share);
                blue += (int)(MathF.Max(0, (other >> 16 & 0xFF) * hold - blue) * share);
                light = (red * 77 + green * 151 + blue * 28) >> 8;
            }

            // First some of the colour goes, and then the haze comes.
            var (grey, shared) = (light * lost, alpha * veil);
            red = (red * kept + grey + shared * s_haze.Red) >> 16;
            green = (green * kept + grey + shared * s_haze.Green) >> 16;
            blue = (blue * kept + grey + shared * s_haze.Blue) >> 16;
            row[x] = (uint)(red | green << 8 | blue << 16 | alpha << 24);
        }
    }
}
