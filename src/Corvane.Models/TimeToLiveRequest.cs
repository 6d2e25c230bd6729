namespace Corvane.Models;

/// <summary>A lifetime asked for a device. Nothing calls this yet.</summary>
public sealed record TimeToLiveRequest(string DeviceId, long TimedToLive);
