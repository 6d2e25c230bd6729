using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Solmira.Desktop;

/// <summary>
/// Where texts for whoever starts the game go. On Windows a program with a window has no terminal, not even the one that
/// it is started from, until it asks for that.
/// </summary>
internal static unsafe partial class Terminal
{
    private const int OF_PARENT_PROCESS = -1;

    private static readonly bool s_isThere = !OperatingSystem.IsWindows() || AttachConsole(OF_PARENT_PROCESS);

    /// <summary>Must come before anything is written.</summary>
    public static void Open() => _ = s_isThere;

    public static void Report(string error)
    {
        Console.Error.WriteLine(error);
        ShowWithoutTerminal(error);
    }

    /// <summary>Started by a double click or a shortcut, the game has only a message box to say it in.</summary>
    public static void ShowWithoutTerminal(string error)
    {
        if (!s_isThere)
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, GameWindow.TITLE, error, null);
    }

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int processId);
}
