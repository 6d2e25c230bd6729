using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Solmira.Desktop;

/// <summary>X11 ends a program whose display has gone. This gives the game a last word.</summary>
internal static unsafe partial class LostDisplay
{
    private static Action? s_onLost;
    private static int s_thread;

    /// <summary>Call it on the game's thread, once the window is open. Other systems send a request to quit instead.</summary>
    public static void Await(Action onLost)
    {
        if (SDL_GetCurrentVideoDriver() != "x11")
            return;
        (s_onLost, s_thread) = (onLost, Environment.CurrentManagedThreadId);
        XSetIOErrorHandler(&TellGame);
    }

    /// <summary>A driver's thread may notice first, while the game's is in the middle of a change.</summary>
    [UnmanagedCallersOnly]
    private static int TellGame(nint display)
    {
        if (Environment.CurrentManagedThreadId == s_thread)
            s_onLost?.Invoke();
        return 0;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetIOErrorHandler(delegate* unmanaged<nint, int> handler);
}
