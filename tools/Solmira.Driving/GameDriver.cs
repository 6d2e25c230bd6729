using Corvane.Server;
using Solmira.Common.Debugging;

namespace Solmira.Driving;

/// <summary>
/// Plays the real game, with its real backend, without a window and as fast as the machine allows. All times are game
/// seconds. Drivers share nothing, so any number can run side by side.
/// </summary>
public sealed partial class GameDriver : IDisposable
{
    private static readonly Int2 s_usualSize = new(1280, 720);

    private readonly LaunchOptions m_options;
    private readonly Action<Scene>? m_stage;
    private readonly List<LogEntry> m_log = [];
    private readonly List<Uri> m_openedUrls = [];
    private readonly List<CrashCategory> m_crashes = [];
    private WindowlessGame? m_game;
    private Vector2 m_size;
    private int m_checkedLogEntries;

    /// <summary>Starts the game, whose first frame is still to come.</summary>
    /// <param name="options">By default: a folder that is deleted with the driver, seed 1 and 1280x720.</param>
    /// <param name="stage">Builds a scene to start in, in place of the game's first.</param>
    public GameDriver(LaunchOptions? options = null, Action<Scene>? stage = null)
    {
        m_options = options ?? new LaunchOptions();
        m_stage = stage;
        var size = m_options.Size ?? s_usualSize;
        m_size = new Vector2(size.X, size.Y);
        DataDir = m_options.DataDir ?? Directory.CreateTempSubdirectory("solmira-").FullName;
        Start();
    }

    public string DataDir { get; }
    public double FramesPerSecond { get; set; } = 60;

    /// <summary>While false, an error in the game's log fails the step in which it came, and so does a record changed without <c>IsDirty</c>.</summary>
    public bool ToleratesErrors { get; set; }

    /// <summary>
    /// How errors begin that are nobody's fault. The chat's two ends share this process, so that they lose each other only if
    /// all of it was paused.
    /// </summary>
    public List<string> ExpectedErrors { get; } =
    [
        "[HubController.HandleError] Server timeout (",
        "[HubController.HandleError] The server closed the connection",
        "[HubController.HandleError] The operation was canceled",
    ];

    /// <summary>Runs one frame of so many seconds. A measurement puts its own here, to time the frame or to draw it.</summary>
    internal Action<Runtime, double> RunFrame { get; set; } = static (runtime, seconds) => runtime.Step(seconds);

    /// <summary>Everything logged, across restarts.</summary>
    public IReadOnlyList<LogEntry> Log => m_log;
    public IReadOnlyList<LogEntry> Errors => m_log.FindAll(entry => entry.Level == LogLevel.Error);
    public IReadOnlyList<Uri> OpenedUrls => m_openedUrls;
    public bool HasBrowser { get; set; } = true;

    /// <summary>The crashes that were asked for; the game runs on.</summary>
    public IReadOnlyList<CrashCategory> Crashes => m_crashes;
    public IClipboard Clipboard { get; } = new MemoryClipboard();

    /// <summary>False once the game has quit, by its own wish or the driver's.</summary>
    public bool IsRunning => m_game is not null;

    /// <summary>The running game, made current on the calling thread.</summary>
    public Runtime Runtime
    {
        get
        {
            Game.Runtime.MakeCurrent();
            return Game.Runtime;
        }
    }

    /// <summary>The backend of this run; a restart makes a new one on the same data.</summary>
    public CorvaneServer Server =>
        Game.Host.LocalServer ?? throw new DriverException("This game uses another's backend.");

    private WindowlessGame Game => m_game ?? throw new DriverException("The game has quit.");

    /// <summary>A service of the active scene or of the project.</summary>
    public T Resolve<T>(string? id = null) => Runtime.Scenes.Active.Container.Resolve<T>(id);

    /// <summary>The first active component of a type.</summary>
    public T Find<T>()
        where T : class => Runtime.Scenes.Find<T>() ?? throw Failure($"There is no active {typeof(T).Name}.");

    /// <summary>Runs frames; fewer if the game quits.</summary>
    public void Step(int frames = 1)
    {
        do
        {
            Game.Step(1 / FramesPerSecond, RunFrame);
            if (Game.Runtime.IsQuitRequested)
                Quit();
            else
                WatchRecords();
            CheckLog();
            CheckRecords();
        } while (--frames > 0 && IsRunning);
    }

    public void Wait(double seconds) => Step(FramesIn(seconds));

    /// <summary>Moves the clocks of device and backend on without running a frame, as when the machine sleeps.</summary>
    public void Sleep(TimeSpan time) => Game.Clock.Advance(time.TotalSeconds);

    public void Resize(int width, int height)
    {
        Runtime.ScreenSize = m_size = new Vector2(width, height);
        Step();
    }

    public void SetFocus(bool hasFocus)
    {
        Runtime.SetFocus(hasFocus);
        Step();
    }

    public void SetMinimised(bool isMinimised)
    {
        Runtime.SetFocus(!isMinimised);
        Runtime.SetPaused(isMinimised);
        Step();
    }

    /// <summary>Closes the game as its window's close button would. The data folder stays.</summary>
    public void Quit()
    {
        Stop();
        CheckLog();
        CheckRecords();
    }

    /// <summary>Quits, if the game still runs, and starts it again on the same folder.</summary>
    public void Restart()
    {
        Quit();
        Start();
    }

    /// <summary>Restarts on a machine whose clock has been set ahead, or back.</summary>
    public void RestartWithClockSet(TimeSpan change)
    {
        Quit();
        WindowlessGame.SetClock(DataDir, change);
        Start();
    }

    /// <summary>Drops the driver's copy of the log, which would otherwise count as the game's memory.</summary>
    public void ForgetLog()
    {
        m_log.Clear();
        m_log.TrimExcess();
        m_checkedLogEntries = 0;
    }

    public void Dispose()
    {
        Stop();
        if (m_options.DataDir is null && Directory.Exists(DataDir))
            Directory.Delete(DataDir, recursive: true);
        CheckRecords();
    }

    private void Start()
    {
        var device = new HostServices
        {
            Seed = m_options.Seed ?? 1,
            ScreenSize = m_size,
            Clipboard = Clipboard,
            OpenUrl = url =>
            {
                m_openedUrls.Add(url);
                return HasBrowser;
            },
            Crash = m_crashes.Add,
            WriteLog = entry => m_log.AddRange(entry.Level == LogLevel.Error ? [entry] : []),
        };
        m_game = new WindowlessGame(DataDir, m_options, device, m_stage);

        // A debug build shows the tester's corner until the backend has been asked, which a staged scene never does.
        m_game.Runtime.Scenes.Persistent.Container.Resolve<DebugPanel>().IsTriggerEnabled = m_options.IsTester;
        m_game.Runtime.Scenes.SceneLoaded += SkipTutorials;
        m_game.Runtime.Scenes.SceneLoaded += HushQuests;
        m_game.Runtime.Scenes.SceneLoaded += HushMail;
        m_game.Runtime.Scenes.SceneLoaded += FillPocket;
        m_game.Runtime.Scenes.SceneLoaded += HushEvents;
        m_game.Runtime.Scenes.SceneUnloading += _ => EndRecordWatch();

        // A release build keeps all but errors from its host.
        m_game.Runtime.Logged += entry =>
        {
            if (entry.Level != LogLevel.Error)
                m_log.Add(entry);
        };
    }

    private void Stop()
    {
        EndRecordWatch();
        m_game?.Dispose();
        m_game = null;
    }

    private int FramesIn(double seconds) => Math.Max(1, (int)Math.Round(seconds * FramesPerSecond));

    private bool IsExpected(LogEntry error) => ExpectedErrors.Exists(error.Message.StartsWith);

    private void CheckLog()
    {
        while (m_checkedLogEntries < m_log.Count)
        {
            var entry = m_log[m_checkedLogEntries++];
            if (entry.Level == LogLevel.Error && !ToleratesErrors && !IsExpected(entry))
                throw new DriverException($"The game logged an error. {entry}");
        }
    }
}
