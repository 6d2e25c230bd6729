using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Events;

/// <summary>Starts an event on this device, from the moment of the claim.</summary>
[StoredAs("EventReward")]
internal sealed class EventReward : Reward
{
    [JsonProperty("p1")]
    public string EventDataId { get; set; } = "";

    [JsonProperty("quantity")]
    public long DurationInMinutes { get; set; }
}
