namespace Solmira.Common.Platform.Analytics;

/// <summary>The service that counts how the game is used.</summary>
public interface IFirebaseAnalytics
{
    void SetUserId(string userId);

    /// <param name="parameters">Texts, 64-bit integers and doubles only.</param>
    void LogEvent(string name, IReadOnlyList<KeyValuePair<string, object>> parameters);

    void ResetAnalyticsData();
}

/// <summary>The service that collects error reports.</summary>
public interface ICrashlytics
{
    void SetUserId(string userId);

    void LogException(Exception exception);
}
