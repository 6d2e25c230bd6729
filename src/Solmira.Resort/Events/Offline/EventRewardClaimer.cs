using Solmira.Resort.Economy.Claimers;
using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Events.Offline;

internal sealed class EventRewardClaimer(EventReward reward, IOfflineEventManager offlineEvents, ITimeManager time)
    : GrantClaimer<EventReward>(reward)
{
    protected override void OnClaim()
    {
        var now = time.UtcNow;
        offlineEvents.Add(Reward.EventDataId, new(now, now.AddMinutes(Reward.DurationInMinutes)), isDebug: false);
    }
}
