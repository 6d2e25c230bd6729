/*
 * Owns an OpenGL context for a window and the Skia context on top of it. RequestFormat runs before
 * the window exists; TryCreate then builds both contexts, or gives null when either cannot be had.
 * A frame draws on the canvas from BeginFrame and ends with Present, which swaps the buffers,
 * while Submit only pushes the work so far to the driver. The Skia surface is kept between frames
 * until the size changes.
 */
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Solmira.Desktop;

/// <summary>Skia drawing straight into the window's OpenGL framebuffer.</summary>
internal sealed unsafe class OpenGlSurface : IWindowSurface
{
    private const int STENCIL_BITS = 8;

    // Skia would otherwise hoard up to 256 MB of textures that were only used to fill the atlas.
    private const long SPARE_TEXTURE_BYTES = 1 << 20;

    private readonly SDL_Window* m_window;
    private readonly SDL_GLContextState* m_context;
    private readonly GRContext m_skia;
    private readonly delegate* unmanaged<void> m_flush;
    private SKSurface? m_surface;
    private SKCanvas m_canvas = null!;
    private Int2 m_size;

    private OpenGlSurface(SDL_Window* window, SDL_GLContextState* context, GRContext skia, bool waitForDisplay)
    {
        m_window = window;
        m_context = context;
        m_skia = skia;
        m_flush = (delegate* unmanaged<void>)SDL_GL_GetProcAddress("glFlush");
        skia.SetResourceCacheLimit(SPARE_TEXTURE_BYTES);
        // True only when waiting was asked for and SDL accepted the interval, so a refusal shows
        // up as false.
        WaitsForDisplay = SDL_GL_SetSwapInterval(waitForDisplay ? 1 : 0) && waitForDisplay;
    }

    public bool WaitsForDisplay { get; }

    /// <summary>Must come before the window is made.</summary>
    public static void RequestFormat()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_RED_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_GREEN_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_BLUE_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, STENCIL_BITS);
        if (!OperatingSystem.IsMacOS())
            return;

        // Asked for nothing, macOS hands out OpenGL 2.1.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 2);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
    }

    public static OpenGlSurface? TryCreate(SDL_Window* window, bool waitForDisplay)
    {
        var context = SDL_GL_CreateContext(window);
        if (context is null)
            return null;

        using var functions = GRGlInterface.Create(FindFunction);
        if (functions is not null && GRContext.CreateGl(functions) is { } skia)
            return new OpenGlSurface(window, context, skia, waitForDisplay);

        SDL_GL_DestroyContext(context);
        return null;
    }

    public SKCanvas BeginFrame(Int2 size)
    {
        // The canvas belongs to the surface, so one from an earlier call must not be used once the
        // size has changed.
        if (m_surface is not null && size == m_size)
            return m_canvas;

        m_surface?.Dispose();
        // Framebuffer 0 is the window's default one.
        var framebuffer = new GRGlFramebufferInfo(0, SKColorType.Rgba8888.ToGlSizedFormat());
        using var target = new GRBackendRenderTarget(size.X, size.Y, 0, STENCIL_BITS, framebuffer);
        // OpenGL counts rows from the bottom; with a top-left origin the picture would be upside
        // down.
        m_surface = SKSurface.Create(m_skia, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        m_size = size;
        return m_canvas = m_surface.Canvas;
    }

    public void Submit()
    {
        // Skia's flush issues its pending drawing as OpenGL commands, and glFlush then gets the
        // driver going on them without waiting for the end.
        m_skia.Flush();
        m_flush();
    }

    public void Present()
    {
        m_skia.Flush();
        SDL_GL_SwapWindow(m_window);
    }

    public void Dispose()
    {
        // Dependents go first: Skia can only release its OpenGL objects while the context they
        // live in still exists.
        m_surface?.Dispose();
        m_skia.AbandonContext(releaseResources: true);
        m_skia.Dispose();
        SDL_GL_DestroyContext(m_context);
    }

    /// <summary>GLX answers any name with a stub, and Skia would crash calling the EGL ones.</summary>
    private static nint FindFunction(string name) =>
        name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name);
}
