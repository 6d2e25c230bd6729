namespace Solmira.Engine;

/// <summary>Everything a game takes from the world outside it. The desktop and the windowless host each fill one in.</summary>
public sealed record HostServices
{
    public IClock Clock { get; init; } = new ManualClock();

    /// <summary>Seeds <see cref="Rng"/>: the same seed and the same input give the same game.</summary>
    public int Seed { get; init; }

    /// <summary>Where the game keeps what it stores. Without one, preferences live in memory only.</summary>
    public string DataFolder { get; init; } = "";

    /// <summary>The folder that holds config/, art/, rigs/ and music/.</summary>
    public string ContentFolder { get; init; } = "";

    public Vector2 ScreenSize { get; init; } = new(1920, 1080);
    public string DeviceModel { get; init; } = "Desktop";

    /// <summary>The English name of the player's language.</summary>
    public string Language { get; init; } = "English";

    public TimeZoneInfo TimeZone { get; init; } = TimeZoneInfo.Utc;
    public IClipboard Clipboard { get; init; } = new MemoryClipboard();
    public Action<LogEntry> WriteLog { get; init; } = _ => { };

    /// <summary>Answers whether a browser took the address.</summary>
    public Func<Uri, bool> OpenUrl { get; init; } = _ => true;

    /// <summary>Ends the process at once, with nothing saved or told, as a fault of that kind would.</summary>
    public Action<CrashCategory> Crash { get; init; } =
        category => Environment.FailFast($"A crash was asked for: {category}.");
}

/// <summary>The kinds of crash that can be asked for, to see what reports them.</summary>
public enum CrashCategory
{
    AccessViolation,
    FatalError,
    Abort,
    PureVirtualCall,
    RuntimeAbort,
}

/// <summary>The device's clock.</summary>
public interface IClock
{
    DateTime UtcNow { get; }

    /// <summary>Real seconds since the game started; keeps counting while the machine sleeps.</summary>
    double SecondsSinceStart { get; }
}

/// <summary>A clock that moves with the frames that are stepped, and otherwise only when told to.</summary>
public sealed class ManualClock(DateTime start) : IClock
{
    public ManualClock()
        : this(new DateTime(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc)) { }

    public DateTime UtcNow => start.AddSeconds(SecondsSinceStart);
    public double SecondsSinceStart { get; private set; }

    public void Advance(double seconds) => SecondsSinceStart += seconds;
}

public interface IClipboard
{
    string Text { get; set; }
}

public sealed class MemoryClipboard : IClipboard
{
    public string Text { get; set; } = "";
}
