using Solmira.Common.Services.Analytics;
using Solmira.Common.Services.Logging;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Battle.Analytics;

/// <summary>Sends the battle scene's analytics signals on as events, unless a tester plays a release build.</summary>
internal sealed class BattleSceneAnalyticsListener
{
    [Inject]
    private readonly AnalyticsManager m_analyticsManager = null!;

    public BattleSceneAnalyticsListener(SignalBus signalBus)
    {
        if (!BuildInfo.IsDebugBuild && TavishLogHandler.IsPlayerDebugger())
            return;
        signalBus.Subscribe<UnitSummaryAnalyticsSignal>(OnAnalyticsSignalSent);
        signalBus.Subscribe<MatchStartAnalyticsSignal>(OnAnalyticsSignalSent);
        signalBus.Subscribe<MatchEndAnalyticsSignal>(OnAnalyticsSignalSent);
        signalBus.Subscribe<RoundEndAnalyticsSignal>(OnAnalyticsSignalSent);
        signalBus.Subscribe<TutorialAnalyticsSignal>(OnAnalyticsSignalSent);
        signalBus.Subscribe<LoadingStepAnalyticsSignal>(OnAnalyticsSignalSent);
        signalBus.Subscribe<LoadingCompleteAnalyticsSignal>(OnAnalyticsSignalSent);
    }

    private void OnAnalyticsSignalSent(AnalyticsSignal signal) => m_analyticsManager.SendEventByReflection(signal);
}
