/*
 * Opens the SDL window and picks how pictures reach it: through OpenGL if a surface can be had,
 * else through a bitmap in memory. For a frame, Draw passes the surface's canvas and its submit
 * callback to the renderer, and Present then shows the result. Size, density, refresh rate and
 * minimised state are asked of SDL at each call, so they follow the window from one display to
 * another.
 */
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Solmira.Desktop;

/// <summary>The native window and the canvas that fills it.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    public const string TITLE = "Solmira";

    private const float USUAL_REFRESH_RATE = 60;

    private readonly SDL_Window* m_handle;
    private readonly IWindowSurface m_surface;
    private readonly Action m_submit;

    /// <param name="size">Left out, a 16:9 window that suits the display.</param>
    /// <exception cref="StartException">There is no display.</exception>
    public GameWindow(Int2? size, bool waitForDisplay = true)
    {
        ConnectToDisplay();
        var (width, height) = size ?? SizeForDisplay();
        var flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;

        // Has to come before the window is created, because SDL reads the wanted OpenGL attributes
        // at that moment.
        OpenGlSurface.RequestFormat();
        m_handle = SDL_CreateWindow(TITLE, width, height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (m_handle is not null && OpenGlSurface.TryCreate(m_handle, waitForDisplay) is { } surface)
        {
            m_surface = surface;
        }
        else
        {
            SDL_DestroyWindow(m_handle);
            // Keeps SDL from putting the window's surface, which BitmapSurface copies into,
            // through 3D acceleration.
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
            m_handle = SDL_CreateWindow(TITLE, width, height, flags);
            if (m_handle is null)
                throw new StartException($"Solmira could not open its window: {SDL_GetError()}");
            m_surface = new BitmapSurface(m_handle);
        }

        m_submit = m_surface.Submit;
        SDL_SetWindowMinimumSize(m_handle, Math.Min(width, 640), Math.Min(height, 360));
    }

    public bool UsesOpenGl => m_surface is OpenGlSurface;

    public bool WaitsForDisplay => m_surface.WaitsForDisplay;

    /// <summary>In pixels, of which a dense display has several to each unit of the desktop.</summary>
    public Int2 Size
    {
        get
        {
            int width;
            int height;
            SDL_GetWindowSizeInPixels(m_handle, &width, &height);
            // Never below one pixel each way, since BeginFrame makes a canvas of this size.
            return new Int2(Math.Max(1, width), Math.Max(1, height));
        }
    }

    public float PixelDensity => SDL_GetWindowPixelDensity(m_handle);

    public bool IsMinimised => (SDL_GetWindowFlags(m_handle) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0;

    public float RefreshRate
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(m_handle));
            // The frame cap is built on this rate and FrameClock divides by it, so an unknown mode
            // or a rate of zero must not get through.
            return mode is not null && mode->refresh_rate > 0 ? mode->refresh_rate : USUAL_REFRESH_RATE;
        }
    }

    public SKCanvas BeginFrame(Int2 size) => m_surface.BeginFrame(size);

    /// <summary>Draws the game as it stands, for <see cref="Present"/> to show.</summary>
    public void Draw(Renderer renderer, Int2 size) => renderer.Draw(BeginFrame(size), m_submit);

    public void Present() => m_surface.Present();

    /// <summary>On only while a text field has the keyboard, or input methods would swallow the game's keys.</summary>
    public void SetTextInput(bool wanted)
    {
        if (wanted != SDL_TextInputActive(m_handle))
            _ = wanted ? SDL_StartTextInput(m_handle) : SDL_StopTextInput(m_handle);
    }

    public void SetIcon(SKBitmap bitmap)
    {
        var icon = BitmapSurface.Wrap(bitmap, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888);
        // SDL keeps its own copy of the icon, so the wrapper can go at once and the caller may
        // then free the bitmap.
        SDL_SetWindowIcon(m_handle, icon);
        SDL_DestroySurface(icon);
    }

    public void Dispose()
    {
        // The surface belongs to the window and the window to SDL, so they go in that order.
        m_surface.Dispose();
        SDL_DestroyWindow(m_handle);
        SDL_Quit();
    }

    private static void ConnectToDisplay()
    {
        SDL_SetAppMetadataProperty(SDL_PROP_APP_METADATA_NAME_STRING, TITLE);
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");

        // Left to itself, SDL falls back on drivers that show nothing.
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO) || SDL_GetCurrentVideoDriver() is "offscreen" or "dummy" or "evdev")
            throw new StartException("Solmira needs a display and found none: start it from a graphical desktop.");
    }

    private static Int2 SizeForDisplay()
    {
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &room))
            return new Int2(1280, 720);

        var fitting = Math.Min(room.w / 16, room.h / 9);
        // Three quarters of the largest 16:9 fit, but no less than 1280 wide while that fits. With
        // 1920 by 1040 usable, fitting is 115 and unit 86, which gives 1376 by 774; with 1024 by
        // 700 both are 64, which gives 1024 by 576.
        var unit = Math.Max(fitting * 3 / 4, Math.Min(fitting, 1280 / 16));
        return new Int2(16 * unit, 9 * unit);
    }
}
