using System.Diagnostics;

namespace Solmira.Lab.Bench;

/// <summary>Durations in milliseconds. Adding one allocates nothing, so it does not show in a count of bytes.</summary>
internal sealed class Timings
{
    private readonly List<double> m_samples = new(20_000);

    public int Count => m_samples.Count;
    public double Median => Percentile(50);
    public double Mean => m_samples.Average();
    public double Longest => m_samples.Max();

    /// <param name="start">A <see cref="Stopwatch.GetTimestamp"/>.</param>
    public void AddSince(long start) => m_samples.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);

    public double Percentile(int percent) => m_samples.Order().ElementAt((Count * percent + 99) / 100 - 1);
}
