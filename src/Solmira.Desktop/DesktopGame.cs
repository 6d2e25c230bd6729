using System.Runtime.InteropServices;
using Solmira.Engine.Audio;
using Solmira.Engine.Storage;
using static SDL.SDL3;

namespace Solmira.Desktop;

/// <summary>The game in a native window.</summary>
public sealed class DesktopGame : IDisposable
{
    // Some drivers promise to wait for the display and do not. A cap just above its rate bothers only those.
    private const double HEADROOM_OVER_DISPLAY = 1.1;
    private const double HURRIED_FRAME_RATE = 10_000;
    private const int ICON_SIDE = 256;

    // In a hurry, drawing gets a seventh of the time, but a picture comes at least this often. The first is put off
    // as long, so that a short wait is not lengthened by painting a loading screen.
    private const double HURRY_PER_DRAWING = 6;
    private const double LONGEST_UNDRAWN_SECONDS = 0.25;

    private readonly Stack<IDisposable> m_parts = [];
    private readonly GameHost m_host;
    private readonly Preferences m_preferences;
    private readonly WindowEvents m_events;
    private readonly Renderer m_renderer;
    private double m_drawingDue;
    private volatile bool m_isRunning;
    private volatile bool m_wasAskedToEnd;

    /// <exception cref="StartException">The data folder or the display cannot be had.</exception>
    public DesktopGame(LaunchOptions options, bool waitForDisplay = true)
    {
        try
        {
            // First, and so disposed of last: they must hold until all is saved.
            foreach (var signal in (PosixSignal[])[PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP])
                Own(PosixSignalRegistration.Create(signal, QuitInOrder));
            var folder = options.DataDir ?? DataFolder.StandardPath;
            m_host = Own(new GameHost(folder, options.Server, new SystemClock(), options.IsTester));
            m_host.CompileAhead();
            Window = Own(new GameWindow(options.Size, waitForDisplay));
            Runtime = Own(m_host.StartGame(DeviceServices(options)));
            m_preferences = Runtime.Get<Preferences>();
            m_renderer = Runtime.Get<Renderer>();
            ShowIcon(Art.Get("brand/icon"));
            m_events = new WindowEvents(Window, Runtime);
            LostDisplay.Await(() => Log.Guard(SaveWithoutDisplay));
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public GameWindow Window { get; }
    public Runtime Runtime { get; }

    /// <summary>After the game has been disposed of: whether its last save is not on the disk.</summary>
    public bool IsUnsaved => m_preferences.IsFailing;

    /// <summary>Plays until the window is closed, the game quits or the process is asked to end.</summary>
    /// <exception cref="StartException">The backend could not start.</exception>
    public void Run()
    {
        m_isRunning = true;
        var clock = new FrameClock();
        RunFrame(0);
        m_host.WarmUp();
        var seconds = clock.FinishFrame(FrameRateCap());
        PrepareBehindLogo();
        while (!Runtime.IsQuitRequested)
        {
            RunFrame(seconds);
            // A frame without a picture need not keep the display's time either, unless nobody waits for that picture.
            var isPressed = Runtime.IsInAHurry || (m_renderer.IsAwaitingArt && !Runtime.IsPaused);
            seconds = clock.FinishFrame(isPressed ? HURRIED_FRAME_RATE : FrameRateCap());
        }
    }

    /// <summary>
    /// While minimised the game stands still, but its frames go on, so that saves and requests finish. In a hurry, as
    /// when it loads, most frames are not drawn.
    /// </summary>
    public void RunFrame(double seconds)
    {
        m_events.Deliver();
        Runtime.SetPaused(Window.IsMinimised);
        if (Runtime.IsPaused)
        {
            Runtime.Step(0);
            return;
        }

        var size = Window.Size;
        Runtime.ScreenSize = new Vector2(size.X, size.Y);
        Runtime.Step(seconds);
        if (!Runtime.IsInAHurry || Time.RealSinceStart >= m_drawingDue)
            Draw(size);
    }

    public void Dispose()
    {
        while (m_parts.TryPop(out var part))
            part.Dispose();
    }

    /// <summary>What the first frame need not wait for.</summary>
    /// <exception cref="StartException">The backend could not start.</exception>
    private void PrepareBehindLogo()
    {
        DescribeStart(Own(new Speaker(Runtime.Get<AudioMixer>())));
        _ = m_host.LocalServer;
    }

    private void Draw(Int2 size)
    {
        var start = Time.RealSinceStart;
        Log.Guard((game: this, size), static frame => frame.game.Window.Draw(frame.game.m_renderer, frame.size));
        if (!m_renderer.IsAwaitingArt)
            Window.Present();
        var end = Time.RealSinceStart;
        var pause = Runtime.IsInAHurry ? (end - start) * HURRY_PER_DRAWING : LONGEST_UNDRAWN_SECONDS;
        m_drawingDue = end + Math.Min(pause, LONGEST_UNDRAWN_SECONDS);
    }

    private void ShowIcon(Sprite icon) =>
        Task.Run(() =>
        {
            var bitmap = m_renderer.Paint(icon, ICON_SIDE);
            Runtime.Post(() =>
            {
                using (bitmap)
                    Window.SetIcon(bitmap);
            });
        });

    /// <summary>Goes straight to the file, since a release build of the game passes on only errors.</summary>
    private void DescribeStart(Speaker speaker)
    {
        var drawing = Window.UsesOpenGl ? "with OpenGL" : "on a bitmap";
        var sound = speaker.IsOpen ? "on" : "off";
        Runtime.Host.WriteLog(
            new LogEntry(LogLevel.Info, $"Seed {Runtime.Host.Seed}, drawing {drawing}, sound {sound}.")
        );
    }

    private double FrameRateCap() =>
        Runtime.IsPaused ? 5
        : Window.WaitsForDisplay ? Window.RefreshRate * HEADROOM_OVER_DISPLAY
        : Math.Min(Window.RefreshRate, Runtime.Scenes.Active.TargetFrameRate ?? Window.RefreshRate);

    private T Own<T>(T part)
        where T : IDisposable
    {
        m_parts.Push(part);
        return part;
    }

    private void QuitInOrder(PosixSignalContext signal)
    {
        if (!m_isRunning)
            return;
        // A second request ends a game that does not answer the first. A hang-up comes on top of one when a session ends.
        signal.Cancel = signal.Signal == PosixSignal.SIGHUP || !m_wasAskedToEnd;
        m_wasAskedToEnd |= signal.Signal != PosixSignal.SIGHUP;
        Runtime.RequestQuit();
    }

    private void SaveWithoutDisplay()
    {
        Runtime.SetPaused(true);
        m_preferences.TryWriteNow();
        Log.Error("The display has gone, and the game with it.");
    }

    private HostServices DeviceServices(LaunchOptions options) =>
        new()
        {
            Seed = options.Seed ?? Random.Shared.Next(),
            ScreenSize = new Vector2(Window.Size.X, Window.Size.Y),
            DeviceModel = $"{SDL_GetPlatform()} {RuntimeInformation.OSArchitecture}",
            TimeZone = TimeZoneInfo.Local,
            Clipboard = new SystemClipboard(),
            OpenUrl = url => SDL_OpenURL(url.AbsoluteUri),
            WriteLog = ShowError,
        };

    private static void ShowError(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error)
            StandardError.WriteLine(entry);
    }

    private sealed class SystemClipboard : IClipboard
    {
        public string Text
        {
            get => SDL_GetClipboardText() ?? "";
            set => SDL_SetClipboardText(value);
        }
    }
}
