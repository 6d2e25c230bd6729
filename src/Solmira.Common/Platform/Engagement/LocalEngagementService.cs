/*
 * Answers engagement requests from a local JSON file, looking up the decision point alone and
 * ignoring the request's parameters. Lookup and callback both run inside the posted action, and
 * the file is read anew for each request.
 */
using Newtonsoft.Json;

namespace Solmira.Common.Platform.Engagement;

/// <summary>Gives every player the campaigns of content/config/campaigns.json, which are filed by decision point.</summary>
internal sealed class LocalEngagementService : IEngagementService
{
    public string File { get; set; } = Path.Combine(Runtime.Current.Host.ContentFolder, "config", "campaigns.json");

    public void Request(EngagementRequest request, Action<IReadOnlyDictionary<string, object>> onAnswer) =>
        Runtime.Current.Post(() => onAnswer(Answer(request.DecisionPoint)));

    private Dictionary<string, object> Answer(string decisionPoint)
    {
        var campaigns = System.IO.File.Exists(File)
            ? JsonConvert.DeserializeObject<Dictionary<string, object>>(System.IO.File.ReadAllText(File))
            : null;
        // A missing file or an unknown decision point gives an empty dictionary, never null;
        // malformed JSON throws instead.
        return campaigns?.GetValueOrDefault(decisionPoint) is { } parameters
            ? new() { ["parameters"] = parameters }
            : [];
    }
}
