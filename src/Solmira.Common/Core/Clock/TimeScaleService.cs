/*
 * Keeps one factor per key and sets Time.Scale to the smallest, or to 1 when none is set. Setting
 * and removing both take the resulting scale first, then change the dictionary, then hand the old
 * result to Apply, which fires the signal only if the result differs. The search for the smallest
 * begins at 1, so a factor above 1 has no effect.
 */
namespace Solmira.Common.Core.Clock;

public sealed record OnTimeScaleChangeSignal(float PreviousValue, float NewValue);

/// <summary>Lets several features slow the game down at once, each under its own key. The slowest wins.</summary>
public sealed class TimeScaleService(SignalBus signalBus)
{
    private readonly Dictionary<string, double> m_timeScalers = [];

    public IEnumerable<string> Keys => m_timeScalers.Keys;

    public bool HasTimeScaler(string key) => m_timeScalers.ContainsKey(key);

    public void AddTimeScaler(string key, double value)
    {
        // A key in use only brings a warning; the new value still replaces the old one.
        if (HasTimeScaler(key))
            Log.Warning(
                $"[TimeScaleService] Trying to Add a timescale that was already added, try to remove it before: \"{key}\""
            );
        SetTimeScaler(key, value);
    }

    public void SetTimeScaler(string key, double value)
    {
        var previous = GetResultingTimeScale();
        m_timeScalers[key] = value;
        Apply(previous);
    }

    public void RemoveTimeScaler(string key)
    {
        var previous = GetResultingTimeScale();
        if (!m_timeScalers.Remove(key))
            Log.Warning($"[TimeScaleService] Trying to Remove a timescale that was not set: \"{key}\"");
        Apply(previous);
    }

    /// <param name="without">The key of a scaler to leave out.</param>
    public float GetResultingTimeScale(string? without = null)
    {
        // With scalers of 0.5 and 0.2 the result is 0.2; leaving out the key of the second gives
        // 0.5.
        var smallest = 1.0;
        foreach (var (key, scaler) in m_timeScalers)
            if (key != without)
                smallest = Math.Min(smallest, scaler);
        return (float)smallest;
    }

    public void CheckTimeScale(float estimateTimeScale)
    {
        if (Time.Scale != estimateTimeScale)
            Log.Warning(
                $"[TimeScaleService] The time scale is {Time.Scale} instead of {estimateTimeScale}; "
                    + "it may have been set outside this service."
            );
    }

    private void Apply(float previous)
    {
        // Checked before the write below, which would hide a scale that other code had set.
        CheckTimeScale(previous);
        var current = GetResultingTimeScale();
        Time.Scale = current;
        if (current != previous)
            signalBus.Fire(new OnTimeScaleChangeSignal(previous, current));
    }
}
