using System.Globalization;
using Newtonsoft.Json;
using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Events.Offline;

/// <summary>One run of an offline event. Its dates are UTC.</summary>
[StoredAs("OfflineEventData")]
internal sealed record OfflineEventData
{
    [JsonProperty]
    public string InstanceId { get; init; } = "";

    [JsonProperty]
    public string EventId { get; init; } = "";

    [JsonProperty]
    public string IsDebug { get; init; } = "";

    [JsonProperty]
    public string StartDate { get; init; } = "";

    [JsonProperty]
    public string EndDate { get; init; } = "";

    /// <summary>Null if a date cannot be read.</summary>
    public DateRange? ReadDates() =>
        (Parse(StartDate), Parse(EndDate)) is ({ } start, { } end) ? new(start, end) : null;

    public override string ToString() =>
        $"Instance Id: '{InstanceId}' Event Id: '{EventId}' Debug: '{IsDebug}' Start Date: '{StartDate}' End Date: '{EndDate}'";

    private static DateTime? Parse(string text) =>
        DateTime.TryParse(text, null, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date)
            ? date
            : null;
}

/// <summary>Every offline event that the player has had, those that are long over included.</summary>
[StoredAs("Modules.Events.OfflineEventPersistence")]
internal sealed class OfflineEventPersistence : BasePersistable<OfflineEventPersistence>
{
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public List<OfflineEventData> Events { get; private set; } = [];
}
