/*
 * Sends the requests by which a player enters or leaves an event, and keeps no record of either.
 */
using Corvane.Models.Requests;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Corvane.Runtime.Controllers;

/// <summary>Joining and leaving events.</summary>
public sealed class EventPlayerController
{
    /// <summary>
    /// One request covers the event and its leaderboards, so the event's id is enough.
    /// </summary>
    public void JoinEventAndLeaderboards(
        int eventId,
        Action<JoinEventAndLeaderboards.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new JoinEventAndLeaderboards.Request(eventId), onSuccess, onFailure);

    public void LeaveEvent(int eventId, Action<LeaveEvent.Response>? onSuccess, Action<CorvaneError>? onFailure) =>
        DoRequest(new LeaveEvent.Request(eventId), onSuccess, onFailure);
}
