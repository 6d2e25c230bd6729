/*
 * Keeps running statistics for one key without storing the single times: Add updates them, and the
 * mean is worked out on reading.
 */
using Newtonsoft.Json;

namespace Solmira.Common.Services.Benchmarks;

/// <summary>The times measured under one key, in milliseconds.</summary>
public sealed class BenchmarkElement(string key)
{
    [JsonProperty("key")]
    public string Key => key;

    /// <summary>
    /// Starts at the largest long so that the first time added replaces it.
    /// </summary>
    [JsonProperty("lowest")]
    public long LowestTime { get; private set; } = long.MaxValue;

    [JsonProperty("highest")]
    public long HighestTime { get; private set; }

    [JsonProperty("last")]
    public long LastTime { get; private set; }

    [JsonProperty("sum")]
    public long TimeSum { get; private set; }

    [JsonProperty("count")]
    public int Count { get; private set; }

    /// <summary>
    /// Whole division drops the fraction: 10 and 15 give 25 / 2 = 12. At least one time must have
    /// been added, or this divides by zero.
    /// </summary>
    [JsonProperty("mean")]
    public long TimeMean => TimeSum / Count;

    public void Add(long timeInMilliseconds)
    {
        LowestTime = Math.Min(LowestTime, timeInMilliseconds);
        HighestTime = Math.Max(HighestTime, timeInMilliseconds);
        LastTime = timeInMilliseconds;
        TimeSum += timeInMilliseconds;
        Count++;
    }
}
