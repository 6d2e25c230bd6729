/*
 * Describes the calls that list events and that check, join or leave one, along with the event
 * shape used in the player's list. Each Request builds its route from its own values and names its
 * Response through the base type. The player's list returns EventDTO arrays, while the two general
 * lists return Event objects. No request here has a member for the player.
 */
namespace Corvane.Models.Requests;

/// <summary>Lists the running, the coming and the joined events.</summary>
public static class GetPlayerEvents
{
    /// <summary>
    /// The property target puts the attribute on the generated property; without it the attribute
    /// would go to the constructor parameter.
    /// </summary>
    public sealed record Request([property: JsonProperty("m_until")] DateTime? Until) : CorvaneRequest<Response>
    {
        public const string END_POINT = "player/events";
        /// <summary>
        /// The query key is "until" although the JSON name is "m_until", so the two are changed
        /// separately.
        /// </summary>
        protected override Route Route => Route.Get(END_POINT).Query("until", Until);
    }

    /// <summary>
    /// The three groups arrive as separate arrays, told apart by their JSON names.
    /// </summary>
    public sealed record Response(
        [property: JsonProperty("m_currentEvents")] EventDTO[] CurrentEvents,
        [property: JsonProperty("m_nextEvents")] EventDTO[] NextEvents,
        [property: JsonProperty("m_playerEvents")] EventDTO[] PlayerEvents
    ) : CorvaneResponse;
}

/// <summary>Lists the running events.</summary>
public static class GetCurrentEvents
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "events/current";
        protected override Route Route => Route.Get(END_POINT);
    }

    public sealed record Response([property: JsonProperty("m_events")] List<Event> Events) : CorvaneResponse;
}

/// <summary>Lists the events around the present.</summary>
public static class GetStaticRange
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "events/static-range";
        protected override Route Route => Route.Get(END_POINT);
    }

    public sealed record Response([property: JsonProperty("m_events")] List<Event> Events) : CorvaneResponse;
}

/// <summary>Asks whether the player has joined an event.</summary>
public static class IsPlayerInEvent
{
    public sealed record Request(int EventId) : CorvaneRequest<Response>
    {
        /// <summary>
        /// This path starts with "player/", unlike the one for joining and leaving.
        /// </summary>
        public const string END_POINT = "player/eventplayers/{eventId}/joined";
        protected override Route Route => Route.Get(END_POINT, EventId);
    }

    public sealed record Response(bool IsJoin) : CorvaneResponse;
}

/// <summary>Joins an event and its leaderboards.</summary>
public static class JoinEventAndLeaderboards
{
    public sealed record Request(int EventId) : CorvaneRequest<Response>
    {
        /// <summary>
        /// LeaveEvent uses the same path, so only the verb, PUT here and DELETE there, separates
        /// joining from leaving.
        /// </summary>
        public const string END_POINT = "eventplayers/{eventId}/players";
        protected override Route Route => Route.Put(END_POINT, EventId);
    }

    /// <summary>
    /// One call can yield several leaderboard keys, hence the array beside the single event id.
    /// </summary>
    public sealed record Response(int EventId, string[] LeaderboardKeys) : CorvaneResponse;
}

/// <summary>Leaves an event.</summary>
public static class LeaveEvent
{
    /// <summary>
    /// The id has the JSON name "m_eventId" here, whereas the join request keeps the plain member
    /// name.
    /// </summary>
    public sealed record Request([property: JsonProperty("m_eventId")] int EventId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "eventplayers/{eventId}/players";
        protected override Route Route => Route.Delete(END_POINT, EventId);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Reads the player's division in an event. Nothing calls this yet.</summary>
public static class GetPlayerDivisionByEvent
{
    public sealed record Request(int EventId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "events/{eventId}/players/division";
        protected override Route Route => Route.Get(END_POINT, EventId);
    }

    public sealed record Response(string DivisionKey) : CorvaneResponse;
}

/// <summary>An event as the player's event list shows it; <paramref name="Duration"/> is in hours.</summary>
public sealed record EventDTO(
    int Id,
    string? Content,
    DateTime StartDate,
    double Duration,
    bool Deleted,
    int? ProfileId,
    LeaderboardDefinition[]? LeaderboardDefinitions
);
