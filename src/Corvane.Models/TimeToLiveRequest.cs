namespace Corvane.Models;

/// <summary>A lifetime asked for a device.</summary>
public sealed record TimeToLiveRequest(string DeviceId, long TimedToLive);
