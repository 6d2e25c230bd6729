namespace Corvane.Models.Requests;

/// <summary>Finds or creates the player of this device.</summary>
public static class LoginPlayer
{
    /// <summary>The refusal of a device that names a player to whom it does not belong, or no longer does.</summary>
    public const string REQUIRED = "This device is not logged in as that player.";

    public sealed record Request(
        [property: JsonProperty("m_language")] string? Language,
        [property: JsonProperty("m_deviceModel")] string? DeviceModel
    ) : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/loginplayer";
        protected override Route Route => Route.Put(END_POINT);
    }

    public sealed record Response([property: JsonProperty("m_player")] Player? Player) : CorvaneResponse;
}

/// <summary>Reports the player record as the device knows it.</summary>
public static class UpdatePlayer
{
    public sealed record Request(
        [property: JsonProperty("m_creationDate")] DateTime CreationDate,
        [property: JsonProperty("m_lastSaveGame")] DateTime LastSaveGame,
        [property: JsonProperty("m_lastEventId")] int? LastEventId,
        [property: JsonProperty("m_language")] string? Language,
        [property: JsonProperty("m_isLocalPersistenceOutdated")] bool IsLocalPersistenceOutdated,
        [property: JsonProperty("m_deviceCacheInvalid")] bool DeviceCacheInvalid,
        [property: JsonProperty("m_isFTUE")] bool IsFTUE
    ) : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/updateplayer";
        protected override Route Route => Route.Put(END_POINT);
    }

    public sealed record Response([property: JsonProperty("m_player")] Player? Player) : CorvaneResponse;
}

/// <summary>Renames the player.</summary>
public static class UpdateNickname
{
    public sealed record Request([property: JsonProperty("m_nickname")] string Nickname) : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/nickname";
        protected override Route Route => Route.Put(END_POINT);
    }

    public sealed record Response([property: JsonProperty("m_player")] Player? Player) : CorvaneResponse;
}

/// <summary>Reports another player's name as offensive.</summary>
public static class ReportNickname
{
    public sealed record Request([property: JsonProperty("m_reportedPlayerId")] string ReportedPlayerId)
        : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/{playerId}/reportname";
        protected override Route Route => Route.Put(END_POINT, ReportedPlayerId);
    }

    public sealed record Response([property: JsonProperty("m_reportCount")] long ReportCount) : CorvaneResponse;
}

/// <summary>Deletes the account.</summary>
public static class DeletePlayer
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "players";
        protected override Route Route => Route.Delete(END_POINT);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Empties the account's progress.</summary>
public static class ResetPlayer
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/reset";
        protected override Route Route => Route.Put(END_POINT);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Asks how long the player keeps the debug tools; above 0 enables them.</summary>
public static class PlayerDebugger
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/debugger";
        protected override Route Route => Route.Get(END_POINT);
    }

    public sealed record Response([property: JsonProperty("m_playerDebuggerTTL")] double PlayerDebuggerTTL)
        : CorvaneResponse;
}

/// <summary>Grants a player the debug tools for a time. Nothing calls this yet.</summary>
public static class PutPlayerDebugger
{
    public sealed record Request(string PlayerId, long TimeTolive) : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/debugger";
        protected override Route Route =>
            Route.Put(END_POINT).Query("playerId", PlayerId).Query("timeToLive", TimeTolive);
    }

    public sealed record Response(bool Result) : CorvaneResponse;
}

/// <summary>Lists the account's devices.</summary>
public static class GetPlayerDevices
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/devices";
        protected override Route Route => Route.Get(END_POINT);
    }

    public sealed record Response(PlayerDevice[] Devices) : CorvaneResponse;
}

/// <summary>Reads other players with the named attributes.</summary>
public static class GetPlayersWithAttributes
{
    public sealed record Request(List<string> PlayerIds, List<string> Attributes) : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/multiple";
        protected override Route Route => Route.Post(END_POINT);
    }

    public sealed record Response(List<PlayerDTO> Players) : CorvaneResponse;
}

/// <summary>Reads other players with the named attributes and their guilds.</summary>
public static class GetPlayersWithAttributesAndGuild
{
    public sealed record Request(List<string> PlayerIds, List<string> Attributes) : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/multiple?withGuild=true";
        protected override Route Route => Route.Post(END_POINT);
    }

    public sealed record Response(List<PlayerDTO> Players) : CorvaneResponse;
}

/// <summary>Reads other players' names.</summary>
public static class GetPlayersNickname
{
    public sealed record Request([property: JsonProperty("m_playerIds")] List<string> PlayerIds)
        : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/nickname";
        protected override Route Route => Route.Post(END_POINT);
    }

    public sealed record Response(
        [property: JsonProperty("m_playersNicknameDto")] PlayerNicknameDTO[] PlayersNicknameDto
    ) : CorvaneResponse;
}

/// <summary>Sets the social id in the player record.</summary>
public static class UpdateSocialId
{
    public sealed record Request(string SocialId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/social/{socialId}";
        protected override Route Route => Route.Put(END_POINT, SocialId);
    }

    public sealed record Response(Player Player) : CorvaneResponse;
}

/// <summary>Clears the social id in the player record.</summary>
public static class RemoveSocialId
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/social";
        protected override Route Route => Route.Delete(END_POINT);
    }

    public sealed record Response(Player Player) : CorvaneResponse;
}

/// <summary>Reads one player. Nothing calls this yet.</summary>
public static class GetPlayer
{
    public sealed record Request(string DeviceId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/{playerId}";
        protected override Route Route => Route.Get(END_POINT, DeviceId);
    }

    public sealed record Response(Player Player) : CorvaneResponse;
}

/// <summary>Enters a player in the running event. Nothing calls this yet.</summary>
public static class PutCurrentEventToPlayer
{
    public sealed record Request(string DeviceId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/event/{playerId}";
        protected override Route Route => Route.Put(END_POINT, DeviceId);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Takes a player out of their event. Nothing calls this yet.</summary>
public static class DeletePlayerEvent
{
    public sealed record Request(string DeviceId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/event/{playerId}";
        protected override Route Route => Route.Delete(END_POINT, DeviceId);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Records something the player did. Nothing calls this yet.</summary>
public static class PutPlayerAction
{
    public sealed record Request(
        [property: JsonProperty("m_stringValue")] string? StringValue,
        [property: JsonProperty("m_numberValue")] double NumberValue,
        [property: JsonProperty("m_actionName")] string ActionName
    ) : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/actions";
        protected override Route Route => Route.Put(END_POINT);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>A list of players, as the operators' tools send it. Nothing calls this yet.</summary>
public static class PlayerIds
{
    public sealed record Request(List<string> Ids);
}
