using System.Globalization;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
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

    private static readonly SKColor s_haze = new(255, 250, 224);

    /// <param name="scale">Pixels of the 1920x1080 design to one of the drawing, as it is shown.</param>
    /// <param name="quietness">The camera's.</param>
    public static Quiet Of(Sprite sprite, float scale, float quietness)
    {
        if (!sprite.Data.TryGetValue("quiet", out var text))
            return default;
        var share = quietness * float.Parse(text, CultureInfo.InvariantCulture);
        var distance = MathX.Clamp01((NEAR - scale) / (NEAR - FAR));
        return new Quiet(
            MathF.Min(1, share * float.Lerp(0.3f, 1.4f, distance)),
            share * float.Lerp(0.08f, 0.21f, distance)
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

    /// <summary>There are millions of pixels, so it takes the four that share a colour around them at once.</summary>
    private void Soften(Span<uint> row, ReadOnlySpan<uint> nearby)
    {
        var fours = MemoryMarshal.Cast<uint, Vector128<uint>>(row);
        for (var i = 0; i < fours.Length; i++)
            if (fours[i] != Vector128<uint>.Zero)
                fours[i] = Soften(fours[i], nearby[i]);

        var rest = row[(COARSENESS * fours.Length)..];
        Span<uint> last = stackalloc uint[COARSENESS];
        last.Clear();
        rest.CopyTo(last);
        Soften(Vector128.Create<uint>(last), nearby[^1]).CopyTo(last);
        last[..rest.Length].CopyTo(rest);
    }

    /// <summary>Colours are multiplied by their alpha.</summary>
    private Vector128<uint> Soften(Vector128<uint> pixels, uint around)
    {
        var (red, green, blue) = (Channel(pixels, 0), Channel(pixels, 8), Channel(pixels, 16));
        var alpha = Channel(pixels, 24);
        var light = LightOf(red, green, blue);
        var depth = INK_LIGHT * alpha - light;
        if (around >> 24 > 0 && Vector128.GreaterThanAny(depth, Vector128<float>.Zero))
        {
            // The share of it that is ink, which then takes on the colours around it.
            var ink = Vector128.Max(depth / Vector128.Max(alpha, Vector128<float>.One), Vector128<float>.Zero);
            var share = Ink * Vector128.Min(ink / INK_EDGE, Vector128<float>.One);
            var held = HELD_COLOR / (around >> 24) * alpha;
            red += Vector128.Max((around & 0xFF) * held - red, Vector128<float>.Zero) * share;
            green += Vector128.Max((around >> 8 & 0xFF) * held - green, Vector128<float>.Zero) * share;
            blue += Vector128.Max((around >> 16 & 0xFF) * held - blue, Vector128<float>.Zero) * share;
            light = LightOf(red, green, blue);
        }

        // First some of the colour goes, and then the haze comes.
        var lost = Veil * LOST_COLOR * (1 - Veil);
        var (kept, grey, haze) = (1 - Veil - lost, lost * light, Veil / byte.MaxValue * alpha);
        return Bits(red * kept + grey + s_haze.Red * haze)
            | Bits(green * kept + grey + s_haze.Green * haze) << 8
            | Bits(blue * kept + grey + s_haze.Blue * haze) << 16
            | (pixels & Vector128.Create(0xFF000000));
    }

    private static Vector128<float> Channel(Vector128<uint> pixels, int shift) =>
        Vector128.ConvertToSingle((pixels >> shift & Vector128.Create(0xFFu)).AsInt32());

    private static Vector128<uint> Bits(Vector128<float> channel) => Vector128.ConvertToInt32Native(channel).AsUInt32();

    private static Vector128<float> LightOf(Vector128<float> red, Vector128<float> green, Vector128<float> blue) =>
        0.3f * red + 0.59f * green + 0.11f * blue;
}
