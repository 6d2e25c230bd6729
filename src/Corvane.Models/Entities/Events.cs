/*
 * Describes timed events, the players in them and the backend capacity planned around them. An
 * event stores just its start and its length in hours; its end, countdowns and started flag are
 * computed at each read and kept out of the JSON. A profile moves the event's window earlier by
 * its offset, and a scaling rule carries a planned change with its moment as a cron text. Dates
 * are compared with the UTC clock without conversion, so they must be in UTC.
 */
namespace Corvane.Models.Entities;

/// <summary>A timed event that lasts <paramref name="Duration"/> hours.</summary>
public sealed record Event(
    int Id,
    string? Content,
    DateTime StartDate,
    double Duration,
    bool Deleted = false,
    int? ProfileId = null
)
{
    public LeaderboardDefinition[]? LeaderboardDefinitionsArray { get; set; }

    [JsonIgnore]
    public ICollection<Player>? Players { get; set; }

    [JsonIgnore]
    public EventProfile? Profile { get; set; }

    [JsonIgnore]
    public ICollection<LeaderboardDefinition>? LeaderboardDefinitions { get; set; }

    [JsonIgnore]
    public ICollection<EventPlayer>? EventPlayers { get; set; }

    [JsonIgnore]
    public DateTime EndDate => StartDate.AddHours(Duration);

    [JsonIgnore]
    public TimeSpan TimeToStart => StartDate - DateTime.UtcNow;

    [JsonIgnore]
    public TimeSpan TimeToEnd => EndDate - DateTime.UtcNow;

    /// <summary>
    /// Stays true after the event has ended; check TimeToEnd as well to know whether it is running.
    /// </summary>
    [JsonIgnore]
    public bool Started => StartDate < DateTime.UtcNow;
}

/// <summary>A player's membership in an event.</summary>
public sealed record EventPlayer(
    string PlayerId,
    int EventId,
    DateTime CreationDate,
    DateTime? RemotionDate,
    Event? Event,
    Player? Player
);

/// <summary>The capacity planned for a kind of event, from <paramref name="Offset"/> minutes ahead of it.</summary>
public sealed record EventProfile(int Id, string Name, int TaskCount, int Offset, bool Deregistered = false)
{
    public ICollection<Event>? Events { get; set; }

    public DateTime GetStartDateWithOffset(Event @event) => @event.StartDate.AddMinutes(-Offset);

    public bool IsStartDateExpired(Event @event) => GetStartDateWithOffset(@event) < DateTime.UtcNow;

    /// <summary>
    /// With an Offset of 30, an event at 12:00 gives 11:30 when asked at 11:00, but 11:46 when
    /// asked at 11:45.
    /// </summary>
    public DateTime GetStartDate(Event @event) =>
        IsStartDateExpired(@event) ? DateTime.UtcNow.AddMinutes(1) : GetStartDateWithOffset(@event);

    public DateTime GetEndDate(Event @event) => @event.EndDate.AddMinutes(-Offset);
}

/// <summary>A scheduled change of the backend's capacity for an event. Nothing calls this yet.</summary>
public sealed class ScalingRule()
{
    public ScalingRule(DateTime scheduledTime, int targetTaskCount, int eventId, DateTime eventEnd)
        : this()
    {
        (ScheduledTime, TargetTaskCount, EventId, EventEnd) = (scheduledTime, targetTaskCount, eventId, eventEnd);
        // Id already has its value, because this() runs the property initializers first.
        Name = $"SC-{eventId}-{Id}";
    }

    public Guid Id { get; set; } = Guid.NewGuid();
    public string? Arn { get; set; }
    public string? Name { get; set; }
    public DateTime ScheduledTime { get; set; }
    public int TargetTaskCount { get; set; }
    public int EventId { get; set; }
    public DateTime EventEnd { get; set; }

    [JsonIgnore]
    public string CronExp => GetCronExp(ScheduledTime);

    /// <summary>
    /// Seconds are dropped: 5 March 2030, 14:07:30 gives "cron(7 14 5 3 ? 2030)".
    /// </summary>
    public static string GetCronExp(DateTime at) => $"cron({at.Minute} {at.Hour} {at.Day} {at.Month} ? {at.Year})";
}
