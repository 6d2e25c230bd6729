/*
 * Describes the calls that read an event's leaderboards and that join them one by one or all
 * together. A board is addressed by event, by event and name, or by definition id. Reads and joins
 * that address boards the same way share a path and differ in the verb, GET or POST. The joins
 * answer with keys, the reads with the leaderboards themselves.
 */
namespace Corvane.Models.Requests;

/// <summary>Reads an event's leaderboards with their scores.</summary>
public static class GetEventLeaderboards
{
    public sealed record Request(int EventId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "events/{eventId}/leaderboards";
        protected override Route Route => Route.Get(END_POINT, EventId);
    }

    public sealed record Response(Leaderboard[] Leaderboards) : CorvaneResponse;
}

/// <summary>Reads one of an event's leaderboards. Nothing calls this yet.</summary>
public static class GetLeaderboardByEventIdAndName
{
    public sealed record Request(int EventId, string LeaderboardName) : CorvaneRequest<Response>
    {
        /// <summary>
        /// The query is part of the template and its placeholders are numbered: event 7 and name
        /// "daily" give leaderboards?eventId=7&amp;name=daily.
        /// </summary>
        public const string END_POINT = "leaderboards?eventId={0}&name={1}";
        /// <summary>
        /// The name is checked when the route is read, not when the record is created. Null, empty
        /// and blank names all raise ArgumentNullException.
        /// </summary>
        protected override Route Route =>
            Route.Get(
                END_POINT,
                EventId,
                string.IsNullOrWhiteSpace(LeaderboardName)
                    ? throw new ArgumentNullException(nameof(LeaderboardName))
                    : LeaderboardName
            );
    }

    public sealed record Response(Leaderboard Type) : CorvaneResponse;
}

/// <summary>Joins a leaderboard of a definition.</summary>
public static class JoinLeaderboardByDefinitionId
{
    public sealed record Request(int LeaderboardDefinitionId) : CorvaneRequest<Response>
    {
        /// <summary>
        /// The id in this path belongs to the definition; the key of the board joined comes back in
        /// the response.
        /// </summary>
        public const string END_POINT = "leaderboards/definitions/{leaderboardDefinitionId}/leaderboards";
        protected override Route Route => Route.Post(END_POINT, LeaderboardDefinitionId);
    }

    public sealed record Response(string LeaderboardKey) : CorvaneResponse;
}

/// <summary>Joins one of an event's leaderboards.</summary>
public static class JoinLeaderboardByEventIdAndName
{
    public sealed record Request(int EventId, string LeaderboardName) : CorvaneRequest<Response>
    {
        public const string END_POINT = "leaderboards?eventId={0}&name={1}";
        /// <summary>
        /// A blank name raises ArgumentException here, while the matching read raises its subclass
        /// ArgumentNullException; catching ArgumentException covers both.
        /// </summary>
        protected override Route Route =>
            Route.Post(
                END_POINT,
                EventId,
                string.IsNullOrWhiteSpace(LeaderboardName)
                    ? throw new ArgumentException("A leaderboard needs a name.", nameof(LeaderboardName))
                    : LeaderboardName
            );
    }

    public sealed record Response(string LeaderboardKey) : CorvaneResponse;
}

/// <summary>Joins all of an event's leaderboards.</summary>
public static class JoinManyLeaderboardsByEventId
{
    public sealed record Request(int EventId) : CorvaneRequest<Response>
    {
        public const string END_POINT = "events/{eventId}/leaderboards";
        protected override Route Route => Route.Post(END_POINT, EventId);
    }

    /// <summary>
    /// One key per array element, without the event id that JoinEventAndLeaderboards also returns.
    /// </summary>
    public sealed record Response(string[] Keys) : CorvaneResponse;
}
