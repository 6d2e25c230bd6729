/*
 * Passes start-up signals on to the analytics manager. The constructor subscribes one handler to
 * both loading signals, while memory reports and tracking answers come in through public methods
 * that something else must call.
 */
using Solmira.Common.Services.Memory;

namespace Solmira.Common.Services.Analytics;

/// <summary>Reports the steps of start-up, so that their times can be measured in the field.</summary>
public sealed class LoadSceneAnalyticsListener
{
    /// <summary>
    /// Sent in place of a player level in memory reports.
    /// </summary>
    private const int NO_LEVEL = -1;

    /// <summary>
    /// Filled by the container, not by the constructor.
    /// </summary>
    [Inject]
    private readonly AnalyticsManager m_analyticsManager = null!;

    public LoadSceneAnalyticsListener(SignalBus signalBus)
    {
        signalBus.Subscribe<LoadingStepAnalyticsSignal>(OnAnalyticsSignalSent);
        signalBus.Subscribe<LoadingCompleteAnalyticsSignal>(OnAnalyticsSignalSent);
    }

    public void MemorySignal(OnMemorySignal args) =>
        m_analyticsManager.SendLowMemoryEvent(
            NO_LEVEL,
            (int)args.UsedMemory,
            (int)args.FreeMemory,
            (int)args.TotalMemory
        );

    public void OnIDFAResponse(OnIDFAResponse response) => m_analyticsManager.SendIDFAInfoEvent(response.Response);

    private void OnAnalyticsSignalSent(AnalyticsSignal signal) => m_analyticsManager.SendEventByReflection(signal);
}
