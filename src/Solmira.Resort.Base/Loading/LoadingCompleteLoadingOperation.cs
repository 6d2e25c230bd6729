/*
 * Sends the load-completed event with the seconds since loading began, starts the notice queue,
 * and waits for the end of the frame before reporting success.
 */
using Solmira.Common.Services.Analytics;
using Solmira.Common.Startup.Steps;
using Solmira.Resort.UI;

namespace Solmira.Resort.Loading;

/// <summary>The city's last step: reports how long the way here took, and lets the waiting notices through.</summary>
[LoadingGroup(GroupNames.GAME, GroupNames.FRIEND_LOAD)]
internal sealed class LoadingCompleteLoadingOperation(IAnalyticsManager analytics, MessageQueueManager notices)
    : LoadingOperation
{
    public override string FailTitle => "Failed to complete load";
    public override string FailDescription => "There was an error completing loading." + TRY_AGAIN;

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        // A reading of the real-time clock, so a start at 12 and a present time of 20 report 8
        // seconds.
        var start = Runtime.Current.Get<LoadingStaticVariables>().StartLoadingRealtime;
        Log.Guard(() => analytics.SendLoadGameCompletedEvent((float)Time.RealSinceStart - start));
        // Not yielded on, so loading can succeed while notices are still being shown.
        Coroutiner.DoCoroutine(notices.DequeueMessages());
        yield return Wait.EndOfFrame;
        Succeed();
    }
}
