namespace Corvane.Server.Tests;

/// <summary>Gives each test a server of its own, on a fresh data folder and a clock that the test moves.</summary>
public abstract class ServerTest : IDisposable
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("corvane-");
    private CorvaneServer? m_server;

    protected ServerTest() => Options = new() { DataDirectory = Path.Combine(Folder, "data"), Clock = Clock };

    protected string Folder => m_folder.FullName;
    protected TestClock Clock { get; } = new();
    protected ServerOptions Options { get; }

    /// <summary>Starts on first use.</summary>
    protected CorvaneServer Server => m_server ??= CorvaneServer.Start(Options);

    public void Dispose()
    {
        m_server?.Dispose();
        m_folder.Delete(recursive: true);
    }

    protected static T Twice<T>(TestDevice device, CorvaneRequest<T> request)
        where T : CorvaneResponse
    {
        device.Call(request);
        return device.Call(request);
    }

    protected TestDevice Stranger() => new(Server.Address);

    protected TestDevice NewPlayer()
    {
        var device = Stranger();
        device.Login();
        return device;
    }

    protected sealed class TestClock : TimeProvider
    {
        public DateTime Now { get; set; } = new(2026, 3, 1, 12, 0, 0, DateTimeKind.Utc);

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
