using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>Pixels that quads sample from: a shared atlas page or one big picture. Lives where it is drawn.</summary>
internal sealed class Texture : IDisposable
{
    private static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear);

    private readonly SKSurface? m_surface;
    private SKImage? m_image;
    private SKShader? m_shader;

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

    public SKShader Shader =>
        m_shader ??= (m_image ??= m_surface!.Snapshot()).ToShader(
            SKShaderTileMode.Clamp,
            SKShaderTileMode.Clamp,
            s_smooth
        );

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

    private void DropImage()
    {
        m_shader?.Dispose();
        m_image?.Dispose();
        m_shader = null;
        m_image = null;
    }
}
