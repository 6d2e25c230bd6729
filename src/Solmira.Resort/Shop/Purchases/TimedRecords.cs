using Newtonsoft.Json;

namespace Solmira.Resort.Shop.Purchases;

/// <summary>Something saved that ends at a date. Its countdown is not saved, and stops with the scene.</summary>
internal abstract class TimedRecord
{
    private Routine? m_countdown;

    [JsonProperty("id")]
    public int ID { get; set; }

    [JsonProperty("duration_in_seconds")]
    public int DurationInSeconds { get; init; }

    public bool IsEqual(int id) => ID == id;

    /// <summary>Replaces a running countdown. One of no length ends in the next frame.</summary>
    public virtual void StartScheduledTimer(Action callback, int durationSeconds)
    {
        RemoveScheduledTimer();
        m_countdown = Coroutiner.WaitForSeconds(callback, durationSeconds);
    }

    public void RemoveScheduledTimer()
    {
        m_countdown?.Stop();
        m_countdown = null;
    }
}

/// <summary>The wait until a free product can be taken again.</summary>
[StoredAs("TimedProductInfo")]
internal sealed class TimedProductInfo() : TimedRecord
{
    public TimedProductInfo(int id, int durationInSeconds, DateTime? endDate)
        : this() => (ID, DurationInSeconds, EndDate) = (id, durationInSeconds, endDate);

    [JsonProperty("end_date")]
    public DateTime? EndDate { get; init; }

    public bool HasStarted() => EndDate is not null;

    public bool IsCompleted(DateTime utcNow) => EndDate is null || EndDate < utcNow;
}

/// <summary>A special offer that is running.</summary>
[StoredAs("SpecialOffer")]
internal sealed class SpecialOffer() : TimedRecord
{
    public SpecialOffer(
        int id,
        string key,
        int durationInSeconds,
        DateTime endDate,
        bool isServerSide,
        bool isOneTimeOnly
    )
        : this()
    {
        (ID, Key, DurationInSeconds, EndDate) = (id, key, durationInSeconds, endDate);
        (IsServerSide, IsOneTimeOnly, IsEndless) = (isServerSide, isOneTimeOnly, durationInSeconds < 1);
    }

    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("end_date")]
    public DateTime EndDate { get; init; }

    [JsonProperty("is_one_time_only")]
    public bool IsOneTimeOnly { get; init; }

    [JsonProperty("is_endless")]
    public bool IsEndless { get; init; }

    [JsonProperty("is_server_side")]
    public bool IsServerSide { get; init; }

    public override void StartScheduledTimer(Action callback, int durationSeconds)
    {
        if (!IsEndless)
            base.StartScheduledTimer(callback, durationSeconds);
    }
}

/// <summary>The piggy bank that is on offer.</summary>
[StoredAs("PiggyBankSaveInfo")]
internal sealed class PiggyBankSaveInfo() : TimedRecord
{
    public PiggyBankSaveInfo(int id, int durationInSeconds, DateTime endDate)
        : this() => (ID, DurationInSeconds, EndDate) = (id, durationInSeconds, endDate);

    [JsonProperty("end_date")]
    public DateTime EndDate { get; init; }
}
