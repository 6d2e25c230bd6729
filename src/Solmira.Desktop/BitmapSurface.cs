using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Solmira.Desktop;

/// <summary>The slow last resort without OpenGL: Skia draws into memory, which is copied to the window.</summary>
internal sealed unsafe class BitmapSurface(SDL_Window* window) : IWindowSurface
{
    private SKBitmap? m_bitmap;
    private SKCanvas? m_canvas;

    public bool WaitsForDisplay => false;

    public SKCanvas BeginFrame(Int2 size)
    {
        if (m_bitmap?.Width != size.X || m_bitmap.Height != size.Y)
        {
            Dispose();
            m_bitmap = new SKBitmap(size.X, size.Y, SKColorType.Bgra8888, SKAlphaType.Premul);
            m_canvas = new SKCanvas(m_bitmap);
        }
        return m_canvas!;
    }

    public void Submit() { }

    public void Present()
    {
        var picture = Wrap(m_bitmap!, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
        SDL_BlitSurface(picture, null, SDL_GetWindowSurface(window), null);
        SDL_DestroySurface(picture);
        SDL_UpdateWindowSurface(window);
    }

    public void Dispose()
    {
        m_canvas?.Dispose();
        m_bitmap?.Dispose();
    }

    /// <summary>An SDL surface over the bitmap's own pixels, for the caller to destroy.</summary>
    public static SDL_Surface* Wrap(SKBitmap bitmap, SDL_PixelFormat format) =>
        SDL_CreateSurfaceFrom(bitmap.Width, bitmap.Height, format, bitmap.GetPixels(), bitmap.RowBytes);
}
