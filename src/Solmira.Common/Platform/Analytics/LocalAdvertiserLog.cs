/*
 * Writes app events and purchases as entries of one journal. Both logging methods go through Note,
 * which adds the device time and the user id and tracking flag as they stand at that moment, so
 * the two setters affect only entries made after them.
 */
namespace Solmira.Common.Platform.Analytics;

/// <summary>Keeps in a file of the data folder what an advertiser would be told. Nothing calls this yet.</summary>
public sealed class LocalAdvertiserLog : IFacebookAnalytics
{
    public const string FILE_NAME = "advertisers.jsonl";

    private readonly Journal m_journal = new(FILE_NAME);
    private string m_userId = "";
    /// <summary>
    /// Recorded with each entry as a value; it does not decide whether the entry is written.
    /// </summary>
    private bool m_isTracking;

    public void LogAppEvent(string name, float? valueToSum, IReadOnlyDictionary<string, object?> parameters) =>
        Note(name, valueToSum, null, parameters);

    /// <summary>
    /// Filed under the fixed name "purchase" with its currency, whereas LogAppEvent passes null for
    /// the currency.
    /// </summary>
    public void LogPurchase(float price, string currency, IReadOnlyDictionary<string, object?> parameters) =>
        Note("purchase", price, currency, parameters);

    public void SetAdvertiserTracking(bool isEnabled) => m_isTracking = isEnabled;

    public void SetUserId(string userId) => m_userId = userId;

    private void Note(string name, float? value, string? currency, IReadOnlyDictionary<string, object?> parameters) =>
        m_journal.Append(
            new
            {
                name,
                time = Time.DeviceUtcNow,
                userId = m_userId,
                isTracking = m_isTracking,
                value,
                currency,
                parameters,
            }
        );
}
