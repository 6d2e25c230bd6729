using SkiaSharp;

namespace Solmira.Engine.Drawing;

/// <summary>White pixels that take up memory, 4 bytes each, until they are disposed of.</summary>
public sealed class BlankTexture : IDisposable
{
    private readonly SKBitmap m_pixels;

    public BlankTexture(int width, int height)
    {
        m_pixels = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        // Memory that nobody has written to takes up none.
        m_pixels.Erase(SKColors.White);
    }

    public int ByteCount => m_pixels.ByteCount;

    public void Dispose() => m_pixels.Dispose();
}
