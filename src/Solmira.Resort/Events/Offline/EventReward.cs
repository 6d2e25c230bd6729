using Newtonsoft.Json;
using Solmira.Resort.Economy.Claimers;

namespace Solmira.Resort.Events.Offline;

/// <summary>Starts an event on this device, from the moment of the claim.</summary>
[StoredAs("EventReward")]
internal sealed class EventReward : Reward
{
    [JsonProperty("p1")]
    public string EventDataId { get; set; } = "";

    [JsonProperty("quantity")]
    public long DurationInMinutes { get; set; }
}

internal sealed class EventRewardClaimer(EventReward reward, IOfflineEventManager offlineEvents, ITimeManager time)
    : GrantClaimer<EventReward>(reward)
{
    protected override void OnClaim()
    {
        var now = time.UtcNow;
        offlineEvents.Add(Reward.EventDataId, new(now, now.AddMinutes(Reward.DurationInMinutes)), isDebug: false);
    }
}
