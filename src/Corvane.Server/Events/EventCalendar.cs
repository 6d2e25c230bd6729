using Corvane.Server.Content;
using Microsoft.Extensions.Logging;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Corvane.Server.Events;

/// <summary>What a contest ranks, and between which scores its simulated rivals end.</summary>
/// <param name="Name">The id of the game's leaderboard module.</param>
internal sealed record BoardRule(string Name, string ItemKey, int LowestRivalScore, int HighestRivalScore)
{
    public bool IsSound =>
        !string.IsNullOrWhiteSpace(Name)
        && !string.IsNullOrWhiteSpace(ItemKey)
        && 0 <= LowestRivalScore
        && LowestRivalScore <= HighestRivalScore;
}

/// <summary>An event that repeats for ever. Period and duration are in hours.</summary>
/// <param name="Number">Makes the ids of its occurrences, so an entry whose times change takes a new one.</param>
/// <param name="Content">The id of the game's definition.</param>
internal sealed record CalendarEntry(
    int Number,
    string Content,
    DateTime FirstStart,
    double Period,
    double Duration,
    BoardRule[]? Boards
)
{
    public const int IDS_PER_ENTRY = 1_000_000;

    public bool IsSound =>
        Number is > 0 and < int.MaxValue / IDS_PER_ENTRY
        && !string.IsNullOrWhiteSpace(Content)
        && FirstStart != default
        && Duration > 0
        && Duration <= Period
        && (Boards ?? []).All(board => board is { IsSound: true });

    /// <summary>Null for one that no date or id could hold.</summary>
    public Occurrence? At(int index) =>
        index is >= 0 and < IDS_PER_ENTRY && (index + 1) * Period < (DateTime.MaxValue - FirstStart).TotalHours
            ? new(this, index)
            : null;

    /// <summary>Those that run at some time between two dates.</summary>
    public IEnumerable<Occurrence> Between(DateTime from, DateTime to) =>
        Enumerable
            .InfiniteSequence(Math.Max(0, (int)((from - FirstStart).TotalHours / Period)), 1)
            .Select(At)
            .TakeWhile(one => one?.Start <= to)
            .OfType<Occurrence>()
            .Where(one => one.End >= from);
}

/// <summary>One run of a calendar entry.</summary>
internal sealed record Occurrence(CalendarEntry Entry, int Index)
{
    public int Id => Entry.Number * CalendarEntry.IDS_PER_ENTRY + Index;
    public DateTime Start => Entry.FirstStart.AddHours(Index * Entry.Period);
    public DateTime End => Start.AddHours(Entry.Duration);
    public BoardRule[] Boards => Entry.Boards ?? [];

    public bool IsRunning(DateTime now) => Start <= now && now < End;

    /// <summary>The name under which the game sends one of its figures for this run.</summary>
    public string Attribute(string key) => $"{Entry.Content}.{Id}.{key}";
}

/// <summary>The schedule of all events. Nothing of it is stored: every date and id follows from its entries.</summary>
internal sealed class EventCalendar(ContentFolder content, ServerOptions options, ILogger log)
{
    private const string FILE = "config/events.json";

    /// <summary>Reads the file, and leaves out what is broken.</summary>
    public List<CalendarEntry> Entries()
    {
        List<CalendarEntry> entries = [];
        foreach (var row in options.HasEvents ? content.ReadList<JToken?>(FILE) : [])
        {
            var json = row?.ToString(Formatting.None) ?? "null";
            if (Parse(json) is { IsSound: true } entry && !entries.Exists(other => other.Number == entry.Number))
                entries.Add(entry);
            else
                log.LogWarning("A broken entry of {File} is left out: {Entry}", FILE, json);
        }
        return entries;
    }

    public Occurrence? Find(int id) =>
        Entries().Find(entry => entry.Number == id / CalendarEntry.IDS_PER_ENTRY)?.At(id % CalendarEntry.IDS_PER_ENTRY);

    private static CalendarEntry? Parse(string json)
    {
        try
        {
            return Wire.Read<CalendarEntry>(json);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
