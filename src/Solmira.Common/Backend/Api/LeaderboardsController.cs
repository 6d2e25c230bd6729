/*
 * Reads an event's leaderboards and joins leaderboards in three ways, which differ in how the
 * board is named. Each call is one request, and no membership is remembered here.
 */
using Corvane.Models.Requests;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Corvane.Runtime.Controllers;

/// <summary>The leaderboards of events.</summary>
public sealed class LeaderboardsController
{
    public void GetLeaderboardsByEvent(
        int eventId,
        Action<GetEventLeaderboards.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetEventLeaderboards.Request(eventId), onSuccess, onFailure);

    /// <summary>
    /// Needs no event: the definition's id alone names the board.
    /// </summary>
    public void JoinLeaderboardByDefinitionId(
        int leaderboardDefinitionId,
        Action<JoinLeaderboardByDefinitionId.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new JoinLeaderboardByDefinitionId.Request(leaderboardDefinitionId), onSuccess, onFailure);

    /// <summary>
    /// For a caller who knows the board's name within an event but not its definition id.
    /// </summary>
    public void JoinLeaderboardByEventIdAndName(
        int eventId,
        string leaderboardName,
        Action<JoinLeaderboardByEventIdAndName.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new JoinLeaderboardByEventIdAndName.Request(eventId, leaderboardName), onSuccess, onFailure);

    /// <summary>
    /// Names no board, only the event, so one call can join several.
    /// </summary>
    public void JoinManyLeaderboardsByEventId(
        int eventId,
        Action<JoinManyLeaderboardsByEventId.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new JoinManyLeaderboardsByEventId.Request(eventId), onSuccess, onFailure);
}
