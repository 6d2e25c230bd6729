using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>Pixels that quads sample from: a shared atlas page or one big picture. Lives where it is drawn.</summary>
internal sealed class Texture : IDisposable
{
    private readonly SKSurface? m_surface;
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
    public SKShader Shader(bool isExact) =>
        isExact ? m_exact ??= MakeShader(SKFilterMode.Nearest) : m_smooth ??= MakeShader(SKFilterMode.Linear);

    public void Write(SKPixmap pixels, SKPointI corner)
    {
        // A snapshot that is still alive would make Skia copy the whole page.
        DropImage();
        using var image = SKImage.FromPixelCopy(pixels);
        using var paint = new SKPaint { BlendMode = SKBlendMode.Src };
        m_surface!.Canvas.DrawImage(image, corner.X, corner.Y, SKSamplingOptions.Default, paint);
    }

    public void Dispose()
    {
        DropImage();
        m_surface?.Dispose();
    }

    private SKShader MakeShader(SKFilterMode filter) =>
        (m_image ??= m_surface!.Snapshot()).ToShader(
            SKShaderTileMode.Clamp,
            SKShaderTileMode.Clamp,
            new SKSamplingOptions(filter)
        );

    private void DropImage()
    {
        m_smooth?.Dispose();
        m_exact?.Dispose();
        m_image?.Dispose();
        m_smooth = m_exact = null;
        m_image = null;
    }
}
