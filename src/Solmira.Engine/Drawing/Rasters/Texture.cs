using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>Pixels that quads sample from: a shared atlas page or one big picture. Lives where it is drawn.</summary>
internal sealed class Texture(SKSurface surface) : IDisposable
{
    private static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear);

    private SKImage? m_snapshot;
    private SKShader? m_shader;

    public SKShader Shader =>
        m_shader ??= (m_snapshot = surface.Snapshot()).ToShader(
            SKShaderTileMode.Clamp,
            SKShaderTileMode.Clamp,
            s_smooth
        );

    public static Texture Create(GRRecordingContext? context, int width, int height)
    {
        var info = Pixels.Format(width, height);
        var onGpu = context is null ? null : SKSurface.Create(context, false, info, 0, GRSurfaceOrigin.TopLeft);
        return new Texture(onGpu ?? SKSurface.Create(info));
    }

    public void Write(SKPixmap pixels, int x, int y)
    {
        // A snapshot that is still alive would make Skia copy the whole page.
        DropSnapshot();
        using var image = SKImage.FromPixelCopy(pixels);
        using var paint = new SKPaint { BlendMode = SKBlendMode.Src };
        surface.Canvas.DrawImage(image, x, y, SKSamplingOptions.Default, paint);
    }

    public void Dispose()
    {
        DropSnapshot();
        surface.Dispose();
    }

    private void DropSnapshot()
    {
        m_shader?.Dispose();
        m_snapshot?.Dispose();
        m_shader = null;
        m_snapshot = null;
    }
}
