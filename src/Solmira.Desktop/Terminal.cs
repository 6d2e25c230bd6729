using System.CommandLine;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Solmira.Desktop;

/// <summary>
/// Where texts for whoever starts the game go: to the terminal or script that starts it. A game that is started by a
/// double click may have nobody at the other end, and also says them in a message box.
/// </summary>
internal static unsafe partial class Terminal
{
    private const int OF_PARENT_PROCESS = -1;
    private const int STANDARD_ERROR = -12;
    private const int DISK = 1;
    private const int PIPE = 3;

    public static int Invoke(RootCommand command, string[] args)
    {
        // Must come before anything is written.
        var isRead = OperatingSystem.IsWindows() ? IsReadOnWindows() : IsReadOnUnix();
        var words = command.Parse(args);
        if (isRead)
            return words.Invoke();

        using var said = new StringWriter();
        var status = words.Invoke(new InvocationConfiguration { Output = said, Error = said });
        var text = said.ToString().Trim();
        if (text == "")
            return status;

        StandardError.WriteLine(text);
        var icon =
            status == 0 ? SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION : SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR;
        SDL_ShowSimpleMessageBox(icon, GameWindow.TITLE, text, null);
        return status;
    }

    /// <summary>A program with a window has no terminal there, not even the one that it is started from, until it asks.</summary>
    private static bool IsReadOnWindows() =>
        AttachConsole(OF_PARENT_PROCESS) || GetFileType(GetStdHandle(STANDARD_ERROR)) is DISK or PIPE;

    /// <summary>
    /// Desktops leave what programs write to the system's journal, which listens on a socket, to a log of the session,
    /// such as ~/.xsession-errors, or to nobody.
    /// </summary>
    private static bool IsReadOnUnix()
    {
        var reader = new FileInfo("/dev/fd/2").LinkTarget ?? "";
        return reader != "/dev/null"
            && !reader.StartsWith("socket:", StringComparison.Ordinal)
            && !Path.GetFileName(reader).Contains("session", StringComparison.Ordinal);
    }

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int processId);

    [LibraryImport("kernel32")]
    private static partial nint GetStdHandle(int which);

    [LibraryImport("kernel32")]
    private static partial int GetFileType(nint handle);
}
