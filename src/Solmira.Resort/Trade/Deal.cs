using Newtonsoft.Json;

namespace Solmira.Resort.Trade;

/// <summary>What stands in one slot of the trading post.</summary>
[StoredAs("Deal")]
internal abstract class Deal
{
    [JsonProperty]
    public int Index { get; set; }
}

/// <summary>A slot that waits because its deal was skipped.</summary>
[StoredAs("SkipableDeal")]
internal sealed class SkipableDeal() : Deal
{
    public SkipableDeal(int actorId, long cooldown, DateTime startTime, int index)
        : this() => (ActorId, Cooldown, StartTime, Index) = (actorId, cooldown, startTime, index);

    /// <summary>The visitor who will come.</summary>
    [JsonProperty("m_actorId")]
    public int ActorId { get; private set; }

    [JsonProperty("m_startTime")]
    public DateTime StartTime { get; private set; }

    /// <summary>In seconds.</summary>
    [JsonProperty("m_cooldown")]
    public float Cooldown { get; private set; }

    public bool IsCompleted(ITimeManager clock) => GetCalculatedTimeLeftInTimeSpan(clock) <= TimeSpan.Zero;

    /// <summary>In whole seconds; negative once it is over.</summary>
    public float GetCalculatedTimeLeft(ITimeManager clock) => (long)GetCalculatedTimeLeftInTimeSpan(clock).TotalSeconds;

    public TimeSpan GetCalculatedTimeLeftInTimeSpan(ITimeManager clock) =>
        StartTime.AddSeconds(Cooldown) - clock.UtcNow;

    public void SpeedUp() => StartTime = DateTime.SpecifyKind(DateTime.MinValue, DateTimeKind.Utc);
}

/// <summary>How long a skipped slot waits from a player level on.</summary>
[StoredAs("SkipTradeDealData")]
internal sealed record SkipTradeDealData
{
    [JsonProperty("level")]
    public int Level { get; init; }

    /// <summary>In seconds.</summary>
    [JsonProperty("time_skip")]
    public long TimeSkip { get; init; }
}
