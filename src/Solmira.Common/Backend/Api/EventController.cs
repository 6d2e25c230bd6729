/*
 * Reads events from the backend through four independent queries, each passing its answer straight
 * to the caller. Nothing is cached, so every call sends a request.
 */
using Corvane.Models.Requests;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Corvane.Runtime.Controllers;

/// <summary>The timed events.</summary>
public sealed class EventController
{
    /// <summary>
    /// Without a date, null goes into the request as it is.
    /// </summary>
    public void GetPlayerEvents(
        Action<GetPlayerEvents.Response>? onSuccess,
        Action<CorvaneError>? onFailure,
        DateTime? until = null
    ) => DoRequest(new GetPlayerEvents.Request(until), onSuccess, onFailure);

    public void GetCurrentEvents(Action<GetCurrentEvents.Response>? onSuccess, Action<CorvaneError>? onFailure) =>
        DoRequest(new GetCurrentEvents.Request(), onSuccess, onFailure);

    public void GetStaticRangeEvents(Action<GetStaticRange.Response>? onSuccess, Action<CorvaneError>? onFailure) =>
        DoRequest(new GetStaticRange.Request(), onSuccess, onFailure);

    /// <summary>
    /// A question and not an event handler, whatever its name suggests: the answer comes in the
    /// response.
    /// </summary>
    public void OnPlayerIsInTheEvent(
        int eventId,
        Action<IsPlayerInEvent.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new IsPlayerInEvent.Request(eventId), onSuccess, onFailure);
}
