using System.Collections.Concurrent;
using System.Net.Sockets;

namespace Corvane.Server;

/// <summary>
/// How the server behaves. Folders, addresses and the clock are read at the start; the rest is read by every request
/// and may be changed while the server runs.
/// </summary>
public sealed class ServerOptions
{
    /// <summary>Where the database is kept.</summary>
    public string DataDirectory { get; set; } =
        Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            ),
            "Corvane"
        );

    /// <summary>
    /// Starts afresh beside a copy of a database that cannot be read. Games then send their saves again, but what only the
    /// server had is lost, so whoever runs one for others rather restores a backup.
    /// </summary>
    public bool ReplaceDamagedDatabase { get; set; }

    /// <summary>The game's content folder; by default the nearest one at or above the program's own folder.</summary>
    public string? ContentDirectory { get; set; }

    /// <summary>The addresses to listen on, separated by semicolons. Port 0 picks a free one.</summary>
    public string Urls { get; set; } = "http://127.0.0.1:0";

    /// <summary>
    /// A socket that is bound already, to listen on instead. Whoever makes it knows the address before the server has
    /// started.
    /// </summary>
    public Socket? Listener { get; set; }

    /// <summary>The server follows it, but never back to before the latest save.</summary>
    public TimeProvider Clock { get; set; } = TimeProvider.System;

    public int ApiVersion { get; set; } = 1;

    /// <summary>The name of the bucket under which the content is served.</summary>
    public string ContentEnvironment { get; set; } = "solmira";

    public bool IsStaging { get; set; }

    /// <summary>Sends every build to the store.</summary>
    public bool UpdateRequired { get; set; }

    /// <summary>Gives every player the debug tools without their having to ask.</summary>
    public bool DebuggerBuild { get; set; }

    /// <summary>The debugger time that every player is granted, in seconds.</summary>
    public double DebuggerTime { get; set; }

    /// <summary>While set, games stop at their loading screen and show this notice.</summary>
    public MaintenanceNotice? Maintenance { get; set; }

    /// <summary>
    /// Lets whoever names a social id move to its account or take the link over. The server cannot check such an id
    /// with its platform, so this is only for installations whose players trust each other.
    /// </summary>
    public bool TrustSocialIds { get; set; }

    /// <summary>
    /// Holds the device id of the one player whom this server is for. A new id gets that player's account, and may move to
    /// any other.
    /// </summary>
    public string? OwnerIdFile { get; set; }

    /// <summary>Whether the island's simulated residents live here. Read at the start.</summary>
    public bool HasResidents { get; set; } = true;

    /// <summary>While false, the calendar of events is empty.</summary>
    public bool HasEvents { get; set; } = true;

    /// <summary>Laid over content/config/remote-settings.json.</summary>
    public IDictionary<string, string> RemoteSettings { get; } = new ConcurrentDictionary<string, string>();
}

/// <summary>What players are told during maintenance.</summary>
public sealed record MaintenanceNotice(string Title = "", string Message = "");
