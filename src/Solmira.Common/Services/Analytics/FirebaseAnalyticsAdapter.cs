/*
 * Forwards events to Firebase Analytics and exceptions to Crashlytics, after Initialize has given
 * both the player's identifier. SendEvent runs each value through Convert first, which narrows the
 * game's types to text, long and double.
 */
using Solmira.Common.Platform.Analytics;

namespace Solmira.Common.Services.Analytics;

/// <summary>Sends events to the usage service, and errors to its crash reporter.</summary>
public sealed class FirebaseAnalyticsAdapter(
    string uniqueIdentifier,
    IFirebaseAnalytics analytics,
    ICrashlytics crashlytics
) : IAnalyticsAdapter
{
    public void Initialize()
    {
        analytics.SetUserId(uniqueIdentifier);
        crashlytics.SetUserId(uniqueIdentifier);
    }

    /// <summary>A value that the service has no type for is left out.</summary>
    public void SendEvent(string name, IReadOnlyList<Parameter> parameters)
    {
        // A new list is built because the given one is valid during the call only.
        var converted = new List<KeyValuePair<string, object>>(parameters.Count);
        foreach (var parameter in parameters)
            if (Convert(parameter.Value) is { } value)
                converted.Add(new(parameter.Name, value));
        analytics.LogEvent(name, converted);
    }

    public void SendException(VorskException exception) => crashlytics.LogException(exception);

    public void DeletePlayerData() => analytics.ResetAnalyticsData();

    public void SetUserID(string userID) => analytics.SetUserId(userID);

    /// <summary>
    /// For example, 7 becomes 7L, 1.5f becomes 1.5 and true becomes 1L. Null, enums and other types
    /// give null, which SendEvent skips, so a parameter of a new type needs its own case here to be
    /// sent.
    /// </summary>
    private static object? Convert(object? value) =>
        value switch
        {
            string or long or double => value,
            float number => (double)number,
            int number => (long)number,
            bool flag => flag ? 1L : 0L,
            _ => null,
        };
}
