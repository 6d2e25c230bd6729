using Corvane.Server.Api;
using Corvane.Server.Chat;
using Corvane.Server.Content;
using Corvane.Server.Events;
using Corvane.Server.Island;
using Corvane.Server.Regattas;
using Corvane.Server.Storage;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Corvane.Server;

/// <summary>
/// A running backend and content host. Any number can run in one process, each on its own data folder.
/// </summary>
public sealed class CorvaneServer : IDisposable, IAsyncDisposable
{
    private readonly WebApplication m_app;
    private readonly Database m_database;
    private int m_disposed;

    private CorvaneServer(ServerOptions options, ResidentGuilds residentGuilds)
    {
        Options = options;
        m_database = new Database(options.DataDirectory, options.ReplaceDamagedDatabase);
        options.Clock = new SteadyClock(
            options.Clock,
            Path.Combine(options.DataDirectory, "clock-lead"),
            m_database.Transact(tables => tables.Players.LatestSave)
        );
        m_app = Build(options, m_database, residentGuilds);
        m_app.Use(Envelope.ReportFailures);
        if (m_database.DamagedCopy is { } copy)
            m_app.Logger.LogWarning(
                "The database was damaged. It has been kept as {Copy}, and a new one started.",
                copy
            );
    }

    public ServerOptions Options { get; }

    /// <summary>Scheme, host and port, without a closing slash.</summary>
    public string Address { get; private set; } = "";

    /// <summary>Blocks until the server listens, whatever synchronisation context the calling thread has.</summary>
    public static CorvaneServer Start(ServerOptions options) =>
        Task.Run(() => StartAsync(options)).GetAwaiter().GetResult();

    /// <exception cref="IOException">The disk is full, or takes no files.</exception>
    public static async Task<CorvaneServer> StartAsync(ServerOptions options)
    {
        CheckUrls(options.Urls);
        try
        {
            return await OpenAsync(options);
        }
        catch (SqliteException error) when (Database.IsDiskFull(error, options.DataDirectory))
        {
            throw new IOException("The disk is full.", error);
        }
    }

    /// <summary>The items that the server holds for a player, by key.</summary>
    public IReadOnlyDictionary<string, string?> ReadSave(string playerId) =>
        m_database.Transact(tables => tables.Saves.Read(playerId)).ToDictionary(item => item.Key, item => item.Value);

    /// <summary>Makes each of the player's devices take the server's copy before it may save again.</summary>
    public void MarkSaveOutdated(string playerId) =>
        m_database.Transact(tables => tables.Devices.MarkOutdated(playerId));

    /// <summary>Makes each of the player's devices clear its content cache before it may save again.</summary>
    public void InvalidateDeviceCaches(string playerId) =>
        m_database.Transact(tables => tables.Devices.InvalidateCaches(playerId));

    public void Dispose() => Task.Run(() => DisposeAsync().AsTask()).GetAwaiter().GetResult();

    public async ValueTask DisposeAsync()
    {
        if (Interlocked.Exchange(ref m_disposed, 1) == 1)
            return;

        await m_app.StopAsync();
        await m_app.DisposeAsync();
        m_database.Dispose();
    }

    private static async Task<CorvaneServer> OpenAsync(ServerOptions options)
    {
        var content = new ContentFolder(options.ContentDirectory);
        var residentGuilds = new ResidentGuilds(content, options);
        var server = new CorvaneServer(options, residentGuilds);
        try
        {
            server.Prepare(content, residentGuilds);
            await server.m_app.StartAsync();
            server.Address = server.m_app.Urls.First();
            return server;
        }
        catch
        {
            await server.DisposeAsync();
            throw;
        }
    }

    /// <summary>Brings the residents into line with the content, and lays out everything that can be asked for.</summary>
    private void Prepare(ContentFolder content, ResidentGuilds residentGuilds)
    {
        var residents = new Residents(content, Options);
        m_database.Transact(residents.Settle);
        m_database.Transact(residentGuilds.Settle);

        var showplaces = new Showplaces(content, residents);
        var api = new ApiRoutes(m_app, m_database, Options);
        StatusApi.Map(api);
        PlayersApi.Map(api);
        DevicesApi.Map(api);
        SocialApi.Map(api);
        AttributesApi.Map(api, content);
        var events = new EventsApi(new EventCalendar(content, Options, m_app.Logger), residents);
        events.Map(api);
        SavesApi.Map(api, events, showplaces);
        PurchasesApi.Map(api);
        VisitsApi.Map(api, showplaces);
        MessagesApi.Map(api, content);
        new LikesApi(content, residents).Map(api);
        new GuildsApi(content).Map(api);
        var regattas = new RegattaContent(content);
        new RegattasApi(new Fleet(regattas, residentGuilds)).Map(api);
        new RegattaTasksApi(regattas).Map(api);
        ChatHub.Map(m_app, m_database, Options);
        StoreApi.Map(m_app, m_database);
        ContentHost.Map(m_app, content, Options);
    }

    /// <summary>The web server would take a name that it cannot read, or a mistyped port, for "every interface".</summary>
    private static void CheckUrls(string urls)
    {
        foreach (var url in urls.Split(';'))
        {
            if (
                !Uri.TryCreate(url, UriKind.Absolute, out var address)
                || address
                    is not ({ HostNameType: UriHostNameType.IPv4 or UriHostNameType.IPv6 } or { Host: "localhost" })
            )
                throw new FormatException($"'{url}' is not an IP address and port, such as http://127.0.0.1:5080.");
        }
    }

    private static WebApplication Build(ServerOptions options, Database database, ResidentGuilds residentGuilds)
    {
        // The empty builder reads no settings and watches no files, which is most of a usual start.
        var builder = WebApplication.CreateEmptyBuilder(
            new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory }
        );
        builder
            .WebHost.UseKestrelCore()
            .UseUrls(options.Urls)
            .ConfigureKestrel(kestrel => kestrel.AddServerHeader = false);
        builder
            .Logging.AddSimpleConsole()
            .SetMinimumLevel(LogLevel.Warning)
            .AddFilter("Microsoft.Extensions.Hosting", LogLevel.None);
        builder.Services.AddRoutingCore().AddSingleton<IHostLifetime, OwnerLifetime>();
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = TimeSpan.FromSeconds(2));
        if (options.Listener is { } listener)
            builder.Services.Configure<SocketTransportOptions>(sockets =>
                sockets.CreateBoundListenSocket = _ => listener
            );
        ChatHub.AddTo(builder, database, options, residentGuilds);
        return builder.Build();
    }

    /// <summary>Leaves Ctrl+C and termination to the program that started the server.</summary>
    private sealed class OwnerLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
