using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>Pixels that quads sample from: a shared atlas page or one big picture. Lives where it is drawn.</summary>
internal sealed class Texture : IDisposable
{
    private const int SHEET_WIDTH = 1024;
    private const int MAX_UNSENT_PIXELS = 250_000;

    private static readonly SKPaint s_replacing = new() { BlendMode = SKBlendMode.Src };

    private readonly SKSurface? m_surface;
    private readonly List<(SKImage Pixels, SKPointI Corner)> m_unsent = [];
    private int m_unsentPixels;
    private SKImage? m_image;
    private SKShader? m_smooth;
    private SKShader? m_exact;

    /// <summary>An empty square, to <see cref="Write"/> into.</summary>
    public Texture(GRRecordingContext? context, int side)
    {
        var info = Pixels.Format(side, side);
        var onGpu = context is null ? null : SKSurface.Create(context, false, info, 0, GRSurfaceOrigin.TopLeft);
        m_surface = onGpu ?? SKSurface.Create(info);
    }

    /// <summary>A picture that never changes.</summary>
    public Texture(GRRecordingContext? context, SKPixmap pixels)
    {
        using var borrowed = SKImage.FromPixels(pixels);
        var onGpu = context is GRContext direct ? borrowed.ToTextureImage(direct, false, budgeted: false) : null;
        m_image = onGpu ?? SKImage.FromPixelCopy(pixels);
    }

    /// <param name="isExact">Whether it is shown pixel for pixel, which needs no smoothing and is cheaper to draw.</param>
    public SKShader Shader(bool isExact)
    {
        Send();
        return isExact ? m_exact ??= MakeShader(SKFilterMode.Nearest) : m_smooth ??= MakeShader(SKFilterMode.Linear);
    }

    /// <summary>They reach the texture when it is next drawn from, once there are many, or when <see cref="Send"/> is called.</summary>
    public void Write(SKPixmap pixels, SKPointI corner)
    {
        m_unsent.Add((SKImage.FromPixelCopy(pixels), corner));
        m_unsentPixels += pixels.Width * pixels.Height;
        if (m_unsentPixels > MAX_UNSENT_PIXELS)
            Send();
    }

    /// <summary>By way of one sheet, since a driver takes as long over a small picture as over a large one.</summary>
    public void Send()
    {
        if (m_unsent.Count == 0)
            return;

        // A snapshot that is still alive would make Skia copy the whole page.
        DropImage();
        var parts = LayOutSheet(out var size);
        using var sheet = new SKBitmap(Pixels.Format(size.Width, size.Height));
        using (var canvas = new SKCanvas(sheet))
            for (var i = 0; i < parts.Length; i++)
                canvas.DrawImage(m_unsent[i].Pixels, parts[i].Location, SKSamplingOptions.Default, s_replacing);

        // Only of a bitmap that will not change does the picture need no copy.
        sheet.SetImmutable();
        using var image = SKImage.FromBitmap(sheet);
        var places = m_unsent.ConvertAll(unsent =>
            SKRotationScaleMatrix.CreateTranslation(unsent.Corner.X, unsent.Corner.Y)
        );
        m_surface!.Canvas.DrawAtlas(image, parts, [.. places], SKSamplingOptions.Default, s_replacing);
        ForgetUnsent();
    }

    public void Dispose()
    {
        ForgetUnsent();
        DropImage();
        m_surface?.Dispose();
    }

    private SKShader MakeShader(SKFilterMode filter) =>
        (m_image ??= m_surface!.Snapshot()).ToShader(
            SKShaderTileMode.Clamp,
            SKShaderTileMode.Clamp,
            new SKSamplingOptions(filter)
        );

    /// <summary>Puts the unsent pictures into rows, the highest first: a sheet with gaps would take longer to send.</summary>
    private SKRect[] LayOutSheet(out SKSizeI size)
    {
        var parts = new SKRect[m_unsent.Count];
        var (corner, rowHeight) = (default(SKPointI), 0);
        size = default;
        foreach (var i in Enumerable.Range(0, parts.Length).OrderByDescending(i => m_unsent[i].Pixels.Height))
        {
            var pixels = m_unsent[i].Pixels;
            if (corner.X + pixels.Width > SHEET_WIDTH)
                corner = new SKPointI(0, corner.Y + rowHeight);
            if (corner.X == 0)
                rowHeight = pixels.Height;
            parts[i] = SKRect.Create(corner.X, corner.Y, pixels.Width, pixels.Height);
            corner.X += pixels.Width;
            size = new SKSizeI(Math.Max(size.Width, corner.X), corner.Y + rowHeight);
        }
        return parts;
    }

    private void ForgetUnsent()
    {
        m_unsent.ForEach(static unsent => unsent.Pixels.Dispose());
        m_unsent.Clear();
        m_unsentPixels = 0;
    }

    private void DropImage()
    {
        m_smooth?.Dispose();
        m_exact?.Dispose();
        m_image?.Dispose();
        m_smooth = m_exact = null;
        m_image = null;
    }
}
