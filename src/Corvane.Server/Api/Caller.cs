using Corvane.Server.Storage;

namespace Corvane.Server.Api;

/// <summary>A request being handled, inside its transaction.</summary>
internal class Call(HttpRequest http, Tables tables, ServerOptions options)
{
    public HttpRequest Http { get; } = http;
    public Tables Tables { get; } = tables;
    public ServerOptions Options { get; } = options;
    public DateTime Now { get; } = options.Clock.GetUtcNow().UtcDateTime;

    public string DeviceDigest =>
        Http.Headers[Wire.DEVICE_HEADER] is [{ Length: > 0 } id] ? Device.DigestOf(id) : throw Refusal.Unauthorized();

    /// <summary>Whether the server is this device's own.</summary>
    public bool IsFromOwner =>
        Options.OwnerIdFile is { } file
        && File.Exists(file)
        && Device.DigestOf(File.ReadAllText(file).Trim()) == DeviceDigest;

    public Account RequirePlayer(string playerId) =>
        Tables.Players.Find(playerId) ?? throw Refusal.NotFound(nameof(ErrorCode.PLAYER_NOT_EXISTS));
}

/// <summary>A request from a device that has been found to belong to the player it names.</summary>
internal sealed class Caller : Call
{
    public Caller(Call call)
        : base(call.Http, call.Tables, call.Options)
    {
        PlayerId = Http.Headers[Wire.PLAYER_HEADER].ToString();
        if (Tables.Devices.Find(DeviceDigest)?.PlayerId != PlayerId)
            throw Refusal.Unauthorized();
    }

    public string PlayerId { get; }

    /// <summary>Read afresh each time; assigning stores it.</summary>
    public Account Account
    {
        get => RequirePlayer(PlayerId);
        set => Tables.Players.Update(value);
    }

    /// <inheritdoc cref="Account"/>
    public Device Device
    {
        get => Tables.Devices.Find(DeviceDigest)!;
        set => Tables.Devices.Put(value);
    }

    public Player Record => Account.SeenBy(Device);

    /// <summary>Refuses an id that names another player. No id at all means the caller.</summary>
    public void RequireSelf(string? playerId)
    {
        if (!string.IsNullOrEmpty(playerId) && playerId != PlayerId)
            throw Refusal.Forbidden("That belongs to another player.");
    }

    /// <summary>Refuses a request whose path and body name different things.</summary>
    public string FromPath(string parameter, string inBody)
    {
        // Routing decodes everything but an escaped slash.
        var inPath = Http.RouteValues[parameter] as string;
        return inPath == inBody.Replace("/", "%2F")
            ? inBody
            : throw Refusal.BadRequest($"The path and the body differ in {parameter}.");
    }

    /// <summary>
    /// The game's copy of its record is always stale, so only what the device alone can know is taken.
    /// </summary>
    public void Accept(string? language, bool isFtue, bool deviceCacheInvalid)
    {
        var account = Account;
        Account = account with
        {
            Language = RequestBody.OptionalName(language, "The language") ?? account.Language,
            IsFtue = account.IsFtue && isFtue,
        };
        if (!deviceCacheInvalid)
            Device = Device with { CacheInvalid = false };
    }
}
