using System.IO.Compression;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>
/// A sprite painted into main memory at one scale, with a one-pixel rim that repeats its edge so that smooth
/// sampling never picks up a neighbour in the atlas.
/// </summary>
internal sealed class Pixels : IDisposable
{
    private const uint OPAQUE = 0xFF000000;
    private const int PIXELS_PER_THREAD = 130_000;
    private const int LEAST_CORE_PIXELS = 10_000;
    private const int CORE_STEPS = 64;
    private const int STRIPS = 8;

    private readonly SKBitmap m_bitmap;

    public Pixels(SKPicture picture, SKRect area, float scale, SKColorFilter? tone = null, Quiet quiet = default)
        : this(area, scale)
    {
        var bands = Math.Clamp(Width * Height / PIXELS_PER_THREAD, 1, Environment.ProcessorCount);
        if (bands == 1)
            PaintRows(picture, area, tone, 0, Height);
        else
            Parallel.For(
                0,
                bands,
                band => PaintRows(picture, area, tone, Height * band / bands, Height * (band + 1) / bands)
            );
        quiet.Paint(m_bitmap);
        RepeatEdges();
        Used = FindUsedArea();
        IsOpaque = IsSolid(All);
        Core = Width * Height >= LEAST_CORE_PIXELS ? FindCore() : default;
        Strips = Width * Height >= LEAST_CORE_PIXELS && !IsOpaque ? [.. FindStrips()] : [];
    }

    /// <param name="packed">What <see cref="Pack"/> made of pixels of this area and scale.</param>
    public Pixels(byte[] packed, SKRect area, float scale)
        : this(area, scale)
    {
        using var unpacking = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
        unpacking.ReadExactly(m_bitmap.GetPixelSpan());
        Used = FindUsedArea();
        IsOpaque = IsSolid(All);
        Core = Width * Height >= LEAST_CORE_PIXELS ? FindCore() : default;
        Strips = Width * Height >= LEAST_CORE_PIXELS && !IsOpaque ? [.. FindStrips()] : [];
    }

    private Pixels(SKRect area, float scale)
    {
        Scale = scale;
        Width = Math.Max(1, (int)MathF.Round(area.Width * scale));
        Height = Math.Max(1, (int)MathF.Round(area.Height * scale));
        m_bitmap = new SKBitmap(Format(Width + 2, Height + 2));
    }

    public float Scale { get; }
    public int Width { get; }
    public int Height { get; }
    public bool IsOpaque { get; }

    /// <summary>The largest upright part in which no pixel is transparent, as far as a coarse look finds it.</summary>
    public SKRectI Core { get; }

    /// <summary>The part that is not empty, with a clear pixel around it where there is room.</summary>
    public SKRectI Used { get; }

    /// <summary>The used part of a large picture cut across, each strip only as wide as what it shows: less to fill.</summary>
    public SKRectI[] Strips { get; } = [];

    private Span<uint> All => MemoryMarshal.Cast<byte, uint>(m_bitmap.GetPixelSpan());

    public static SKImageInfo Format(int width, int height) =>
        new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);

    /// <summary>The used area and its rim, which together are two pixels wider and higher.</summary>
    public SKPixmap Peek()
    {
        using var whole = m_bitmap.PeekPixels();
        return whole.ExtractSubset(SKRectI.Create(Used.Left, Used.Top, Used.Width + 2, Used.Height + 2))!;
    }

    public byte[] Pack()
    {
        var packed = new MemoryStream();
        using (var packing = new DeflateStream(packed, CompressionLevel.Fastest))
            packing.Write(m_bitmap.GetPixelSpan());
        return packed.ToArray();
    }

    public void Dispose() => m_bitmap.Dispose();

    // A plain loop, like the one below: the framework's searches are only compiled as the game runs, and are slow at first.
    private static bool IsSolid(ReadOnlySpan<uint> pixels)
    {
        foreach (var pixel in pixels)
            if (pixel < OPAQUE)
                return false;
        return true;
    }

    private Span<uint> Row(int y) => All.Slice((y + 1) * (Width + 2), Width + 2);

    private void PaintRows(SKPicture picture, SKRect area, SKColorFilter? tone, int top, int bottom)
    {
        using var canvas = new SKCanvas(m_bitmap);
        canvas.Translate(1, 1);
        canvas.ClipRect(new SKRect(0, top, Width, bottom));
        canvas.Clear();
        canvas.Scale(Width / area.Width, Height / area.Height);
        canvas.Translate(-area.Left, -area.Top);
        using var paint = tone is null ? null : new SKPaint { ColorFilter = tone };
        canvas.DrawPicture(picture, paint);
    }

    private void RepeatEdges()
    {
        for (var y = 0; y < Height; y++)
        {
            var row = Row(y);
            (row[0], row[^1]) = (row[1], row[^2]);
        }
        Row(0).CopyTo(Row(-1));
        Row(Height - 1).CopyTo(Row(Height));
    }

    private SKRectI FindUsedArea() => FindUsedArea(0, Height) is { IsEmpty: false } used ? used : SKRectI.Create(1, 1);

    private SKRectI FindUsedArea(int top, int bottom)
    {
        var used = new SKRectI(Width, Height, 0, 0);
        for (var y = top; y < bottom; y++)
        {
            var row = Row(y)[1..^1];
            var (first, last) = (0, row.Length - 1);
            while (first <= last && row[first] == 0)
                first++;
            if (first > last)
                continue;
            while (row[last] == 0)
                last--;
            used.Left = Math.Min(used.Left, first - 1);
            used.Top = Math.Min(used.Top, y - 1);
            used.Right = Math.Max(used.Right, last + 2);
            used.Bottom = y + 2;
        }
        return used.Bottom == 0 ? SKRectI.Empty : SKRectI.Intersect(used, SKRectI.Create(Width, Height));
    }

    private IEnumerable<SKRectI> FindStrips()
    {
        for (var i = 0; i < STRIPS; i++)
        {
            var (top, bottom) = (Used.Top + Used.Height * i / STRIPS, Used.Top + Used.Height * (i + 1) / STRIPS);

            // Smooth sampling mixes in the rows beside it.
            var strip = FindUsedArea(Math.Max(Used.Top, top - 1), Math.Min(Used.Bottom, bottom + 1));
            if (!strip.IsEmpty)
                yield return strip with
                {
                    Top = top,
                    Bottom = bottom,
                };
        }
    }

    private SKRectI FindCore()
    {
        var step = Math.Max(Width, Height) / CORE_STEPS + 1;
        var (core, solidAbove) = (SKRectI.Empty, new int[Width / step]);
        for (var row = 0; row < Height / step; row++)
        {
            for (var column = 0; column < solidAbove.Length; column++)
                solidAbove[column] = IsCellSolid(column, row) ? solidAbove[column] + 1 : 0;
            for (var left = 0; left < solidAbove.Length; left++)
            {
                var height = int.MaxValue;
                for (var right = left; right < solidAbove.Length && solidAbove[right] > 0; right++)
                {
                    height = Math.Min(height, solidAbove[right]);
                    if ((right + 1 - left) * height * step * step > core.Width * core.Height)
                        core = SKRectI.Create(
                            left * step,
                            (row + 1 - height) * step,
                            (right + 1 - left) * step,
                            height * step
                        );
                }
            }
        }

        // Smooth sampling mixes in a neighbour at the edge.
        core.Inflate(-1, -1);
        return core;

        bool IsCellSolid(int column, int row)
        {
            for (var y = row * step; y < (row + 1) * step; y++)
                if (!IsSolid(Row(y).Slice(column * step + 1, step)))
                    return false;
            return true;
        }
    }
}
