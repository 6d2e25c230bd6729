namespace Solmira.Common.Platform.Analytics;

/// <summary>The service that tells advertisers what their players do. Nothing calls this yet.</summary>
public interface IFacebookAnalytics
{
    void LogAppEvent(string name, float? valueToSum, IReadOnlyDictionary<string, object?> parameters);

    void LogPurchase(float price, string currency, IReadOnlyDictionary<string, object?> parameters);

    void SetAdvertiserTracking(bool isEnabled);

    void SetUserId(string userId);
}
