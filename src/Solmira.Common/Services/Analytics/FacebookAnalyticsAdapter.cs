/*
 * Turns an event into one logged app event, splitting its parameters into a single number to be
 * summed and a dictionary of the rest. Errors and deletion requests are accepted and ignored.
 */
using Solmira.Common.Platform.Analytics;

namespace Solmira.Common.Services.Analytics;

/// <summary>Sends events to advertisers. Nothing calls this yet.</summary>
public sealed class FacebookAnalyticsAdapter(IFacebookAnalytics service) : IAnalyticsAdapter
{
    private const string VALUE_TO_SUM = "valueToSum";

    /// <summary>The login starts the service.</summary>
    public void Initialize() { }

    /// <summary>
    /// Without a "valueToSum" parameter, FirstOrDefault gives an empty Parameter whose value is
    /// null, so no sum is passed; an int such as 5 also gives null, because only a float passes the
    /// cast. DistinctBy keeps the first of several equal names, without which ToDictionary would
    /// throw.
    /// </summary>
    public void SendEvent(string name, IReadOnlyList<Parameter> parameters) =>
        service.LogAppEvent(
            name,
            parameters.FirstOrDefault(each => each.Name == VALUE_TO_SUM).Value as float?,
            parameters
                .Where(each => each.Name != VALUE_TO_SUM)
                .DistinctBy(each => each.Name)
                .ToDictionary(each => each.Name, each => each.Value)
        );

    public void SendException(VorskException exception) { }

    public void OnTrackingAuthorizationChanged(bool authorized)
    {
        service.SetAdvertiserTracking(authorized);
        Log.Info($"[FacebookAnalyticsAdapter] Advertiser tracking is now {authorized}");
    }

    public void DeletePlayerData() { }

    public void SetUserID(string userID) => service.SetUserId(userID);
}
