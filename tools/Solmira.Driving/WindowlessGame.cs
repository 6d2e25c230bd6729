using System.Globalization;

namespace Solmira.Driving;

/// <summary>
/// One run of the game without a window. Its clock moves only with its frames, and no frame runs while a request is in
/// flight, so the same seed and input give the same game on any machine.
/// </summary>
internal sealed class WindowlessGame : IDisposable
{
    private const string STAGE = "Stage";
    private const string CLOCK_FILE = "lab-clock.txt";

    private static readonly TimeSpan s_longestWork = TimeSpan.FromMinutes(2);

    private readonly string m_dataDir;

    /// <param name="stage">Replaces the game's first scene.</param>
    public WindowlessGame(string dataDir, LaunchOptions options, HostServices device, Action<Scene>? stage)
    {
        m_dataDir = dataDir;
        Clock = ResumeClock(dataDir, options.Server);
        Host = new GameHost(dataDir, options.Server, Clock, options.IsTester);
        try
        {
            _ = Host.LocalServer;
            Runtime = Host.StartGame(device, stage is null ? SceneNames.SPLASH : STAGE);
        }
        catch
        {
            Host.Dispose();
            throw;
        }

        if (stage is null)
            return;
        Runtime.Scenes.Register(STAGE, stage);
        Runtime.Scenes.Load(STAGE);
    }

    public GameHost Host { get; }
    public Runtime Runtime { get; }
    public ManualClock Clock { get; }

    /// <summary>As its player would between two runs.</summary>
    public static void SetClock(string dataDir, TimeSpan change) =>
        WriteClock(dataDir, (ReadClock(dataDir) ?? DateTime.UtcNow) + change);

    public void Step(double seconds, Action<Runtime, double> runFrame)
    {
        if (!Runtime.WaitForTrackedWork(s_longestWork))
            throw new DriverException(
                $"A request of the game has not ended after {s_longestWork.TotalMinutes} minutes."
            );

        // The window's thread has no context either, and a test runner's may have no thread to spare while we wait.
        var context = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(null);
        runFrame(Runtime, seconds);
        SynchronizationContext.SetSynchronizationContext(context);
    }

    public void Dispose()
    {
        Runtime.Dispose();
        KeepClock();
        Host.Dispose();
    }

    private void KeepClock()
    {
        try
        {
            WriteClock(m_dataDir, Clock.UtcNow);
        }
        catch (IOException)
        {
            // On a full disk. The next run goes on from the world's clock.
        }
    }

    private static void WriteClock(string dataDir, DateTime time) =>
        File.WriteAllText(Path.Combine(dataDir, CLOCK_FILE), time.ToString("O"));

    private static DateTime? ReadClock(string dataDir) =>
        Path.Combine(dataDir, CLOCK_FILE) is var file
        && File.Exists(file)
        && DateTime.TryParse(File.ReadAllText(file), null, DateTimeStyles.RoundtripKind, out var last)
            ? last
            : null;

    /// <summary>A folder's time goes on from the last run, or from now if the world's clock has touched it.</summary>
    private static ManualClock ResumeClock(string dataDir, Uri? server)
    {
        if (ReadClock(dataDir) is { } last)
            return new ManualClock(last);
        var isNew =
            server is null && !(Directory.Exists(dataDir) && Directory.EnumerateFileSystemEntries(dataDir).Any());
        return isNew ? new ManualClock() : new ManualClock(DateTime.UtcNow);
    }
}
