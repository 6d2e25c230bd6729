/*
 * Measures named durations and keeps their statistics. StartNew notes a start time, Stop adds the
 * elapsed time to the key's BenchmarkElement, and the other methods read those elements. An
 * element exists from its key's first completed Stop, so asking for a single key before that
 * throws.
 */
namespace Solmira.Common.Services.Benchmarks;

/// <summary>Named stopwatches with their statistics, in milliseconds. A group is any text that keys contain.</summary>
public interface IBenchmarkManager
{
    void StartNew(string key);

    void Stop(string key);

    long ElapsedTime(string key);

    long ElapsedGroupTime(string group);

    long ElapsedMeanTime(string key);

    /// <summary>The group must have been measured.</summary>
    long ElapsedGroupMeanTime(string group);

    /// <summary>The total time of each key, as CSV.</summary>
    string GetReport();
}

public sealed class BenchmarkManager : IBenchmarkManager
{
    /// <summary>
    /// Keeps insertion order, so the report lists keys by their first Stop. Keys that differ only
    /// in case share an element.
    /// </summary>
    private readonly OrderedDictionary<string, BenchmarkElement> m_elements = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, double> m_startTimes = [];

    public void StartNew(string key)
    {
        if (m_startTimes.ContainsKey(key))
            Log.Warning($"Starting new benchmark without stop previous one. key: {key}.");
        // A repeated start replaces the earlier one, whose time is lost.
        m_startTimes[key] = Time.RealSinceStart;
    }

    public void Stop(string key)
    {
        // Removing the start time ends the measurement, so a second Stop warns and adds nothing.
        if (!m_startTimes.Remove(key, out var start))
        {
            Log.Warning($"Benchmark with key {key} was not started.");
            return;
        }
        m_elements.TryAdd(key, new BenchmarkElement(key));
        // Seconds become whole milliseconds by truncation: 1.2345 s is stored as 1234.
        m_elements[key].Add((long)((Time.RealSinceStart - start) * 1000));
    }

    public long ElapsedTime(string key) => Find(key).LastTime;

    /// <summary>
    /// Adds up the latest time of each key, not their totals; a group without matches gives 0.
    /// </summary>
    public long ElapsedGroupTime(string group) => Group(group).Sum(element => element.LastTime);

    public long ElapsedMeanTime(string key) => Find(key).TimeMean;

    /// <summary>
    /// Each key weighs the same however often it ran: means of 10 from one run and 20 from nine
    /// give 15.
    /// </summary>
    public long ElapsedGroupMeanTime(string group) => (long)Group(group).Average(element => element.TimeMean);

    public string GetReport() =>
        "Operation,Time in ms\n" + string.Concat(m_elements.Values.Select(each => $"{each.Key},{each.TimeSum}\n"));

    private BenchmarkElement Find(string key) =>
        m_elements.GetValueOrDefault(key) ?? throw new InvalidOperationException("");

    private IEnumerable<BenchmarkElement> Group(string group) =>
        m_elements.Values.Where(element => element.Key.Contains(group, StringComparison.OrdinalIgnoreCase));
}
