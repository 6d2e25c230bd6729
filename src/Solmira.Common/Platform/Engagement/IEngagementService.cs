namespace Solmira.Common.Platform.Engagement;

/// <summary>A question that the service answers with whatever is planned for a player like this one.</summary>
internal sealed record EngagementRequest(string DecisionPoint, List<KeyValuePair<string, object>> Parameters);

/// <summary>The service that decides which campaign a player gets.</summary>
internal interface IEngagementService
{
    /// <param name="onAnswer">Called on the game's thread. A campaign's own values are under "parameters".</param>
    void Request(EngagementRequest request, Action<IReadOnlyDictionary<string, object>> onAnswer);
}
