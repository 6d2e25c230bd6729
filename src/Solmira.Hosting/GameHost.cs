using System.Net;
using System.Net.Sockets;
using System.Runtime;
using Corvane.Models;
using Corvane.Models.Requests;
using Corvane.SDK;
using Corvane.Server;
using Solmira.Common.Core;
using Solmira.Common.Startup.Loading;
using Solmira.Game;

namespace Solmira.Hosting;

/// <summary>
/// What a game needs around it, with or without a window: its data folder, its log and its backend. The backend starts
/// in the background, so that the caller can open a window meanwhile.
/// </summary>
public sealed class GameHost : IDisposable
{
    private const double TESTERS_SECONDS = 3600;

    private readonly IClock m_clock;
    private readonly Task<Uri> m_address;
    private readonly DataFolder m_folder;
    private readonly string m_saveFolder;
    private readonly LogFile m_log;
    private readonly Task<CorvaneServer>? m_localServer;

    /// <param name="isTester">What the game's own backend says of its players.</param>
    /// <exception cref="StartException">The data folder cannot be had, or there is no content.</exception>
    public GameHost(string dataDir, Uri? server, IClock clock, bool isTester = false)
    {
        ContentPath = FindContent();
        m_clock = clock;
        m_folder = new DataFolder(dataDir);
        m_saveFolder = m_folder.SaveFolderOf(server);
        m_log = new LogFile(m_folder.LogPath, clock);
        if (server is not null)
        {
            m_address = Task.FromResult(server);
            return;
        }

        var options = new ServerOptions
        {
            DataDirectory = m_folder.ServerFolder,
            ReplaceDamagedDatabase = true,
            OwnerIdFile = Path.Combine(m_saveFolder, DeviceIdentity.FILE_NAME),
            ContentDirectory = ContentPath,
            Clock = new ServerClock(clock),
            DebuggerTime = isTester ? TESTERS_SECONDS : 0,
        };
        m_address = Task.Run(() => Bind(options));
        m_localServer = Task.Run(async () =>
        {
            await m_address;
            return await CorvaneServer.StartAsync(options);
        });
    }

    public string ContentPath { get; }

    /// <summary>The game's own backend, which is waited for until it listens; null if the game uses another.</summary>
    /// <exception cref="StartException">It could not start.</exception>
    public CorvaneServer? LocalServer => m_localServer is null ? null : WaitFor(m_localServer);

    /// <summary>
    /// Starts the game on this thread. Its backend may still be starting, so wait for <see cref="LocalServer"/> before the
    /// game asks it anything. Dispose of the game before the host, so that it can still save.
    /// </summary>
    /// <param name="device">The host's own services; folders, clock and log file are added here.</param>
    public Runtime StartGame(HostServices device, string firstScene = SceneNames.SPLASH)
    {
        var options = new GameOptions(WaitFor(m_address));
        var runtime = new Runtime(
            device with
            {
                Clock = m_clock,
                DataFolder = m_saveFolder,
                ContentFolder = ContentPath,
                WriteLog = m_log.Write + device.WriteLog,
            }
        );
        SolmiraGame.Start(runtime, options, firstScene);
        return runtime;
    }

    /// <summary>Has another core compile, from now on, the code that the last run had to compile.</summary>
    public void CompileAhead()
    {
        ProfileOptimization.SetProfileRoot(m_folder.Root);
        ProfileOptimization.StartProfile("start.jit");
    }

    /// <summary>Has idle cores prepare, while the logo shows, the game's types and the road of a request to the local backend.</summary>
    public void WarmUp()
    {
        Task.Run(SolmiraGame.Warm);
        Task.Run(Wire.Warm);
        if (m_localServer is not null)
            Task.Run(() => Greet(m_localServer));
    }

    public void Dispose()
    {
        if (m_localServer is not null && Task.WaitAny(m_localServer) == 0 && m_localServer.IsCompletedSuccessfully)
            m_localServer.Result.Dispose();
        m_log.Dispose();
        m_folder.Dispose();
    }

    /// <summary>The game needs the address to start, and has it long before the backend listens there.</summary>
    private static Uri Bind(ServerOptions options)
    {
        options.Listener = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        options.Listener.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return new Uri($"http://{options.Listener.LocalEndPoint}");
    }

    private T WaitFor<T>(Task<T> part)
    {
        try
        {
            return part.Result;
        }
        catch (AggregateException error) when (error.InnerException is { } cause)
        {
            m_log.Write(new LogEntry(LogLevel.Error, cause.Message, cause));
            throw new StartException($"Solmira could not start its backend in {m_folder.Root}: {cause.Message}");
        }
    }

    private static async Task Greet(Task<CorvaneServer> starting)
    {
        var server = await starting;
        using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        Wire.ReadEnvelope<GetTime.Response>(
            await client.GetStringAsync($"{server.Address}/{GetTime.Request.END_POINT}")
        );

        // The backend keeps what it has zipped.
        var content = $"{server.Address}{HostPaths.CDN}/{server.Options.ContentEnvironment}";
        await Task.WhenAll(
            client.GetByteArrayAsync($"{content}/game_data.zip"),
            client.GetByteArrayAsync($"{content}/localization.zip")
        );
    }

    private static string FindContent()
    {
        try
        {
            return ContentFolder.Find();
        }
        catch (DirectoryNotFoundException error)
        {
            throw new StartException(error.Message);
        }
    }

    /// <summary>
    /// The game's time, which without a window runs faster than the world's. Like the game's own clock, it takes no notice
    /// when the machine's is set while it runs.
    /// </summary>
    private sealed class ServerClock(IClock clock) : TimeProvider
    {
        private readonly DateTimeOffset m_start = clock.UtcNow.AddSeconds(-clock.SecondsSinceStart);

        public override DateTimeOffset GetUtcNow() => m_start.AddSeconds(clock.SecondsSinceStart);
    }
}
