/*
 * Translates the game's events into records of the DeltaDNA service. Initialize prepares and
 * starts the service, and SendException builds on SendEvent once the service has started. Deleting
 * a player's data spans two runs of Initialize, linked by a flag in the preferences.
 */
using Solmira.Common.Platform.Analytics;
using Solmira.Engine.Storage;

namespace Solmira.Common.Services.Analytics;

/// <summary>Sends events, and errors as the event "error", to the event service.</summary>
public sealed class DeltaDNAAnalyticsAdapter(
    DeltaDNAConfiguration configuration,
    string uniqueIdentifier,
    string clientVersion,
    IDeltaDNA service
) : IAnalyticsAdapter
{
    public const string SHOULD_RESTART_DDNA_SDK_KEY = "should_restart_ddna";
    private const string USER_ID_KEY = "DDSDK_USER_ID";
    private const int LONGEST_TEXT = 512;

    public void Initialize()
    {
        // The flag was left by DeletePlayerData. The old data is cleared before Start, and the
        // flag is then reset so that later starts keep their data.
        if (FennickPlayerPrefs.GetBool(SHOULD_RESTART_DDNA_SDK_KEY))
        {
            RestartPlayerDeleted();
            FennickPlayerPrefs.Set(SHOULD_RESTART_DDNA_SDK_KEY, false);
        }
        service.SetPiplConsent(dataUse: true, dataExport: true);
        service.ClientVersion = clientVersion;
        service.Start(configuration, uniqueIdentifier);
    }

    public void RestartPlayerDeleted() => service.ClearPersistentData();

    /// <summary>
    /// The sequence is lazy and reads the caller's list, which may be emptied after the send, so
    /// the service has to consume it within the call.
    /// </summary>
    public void SendEvent(string name, IReadOnlyList<Parameter> parameters) =>
        service.RecordEvent(name, parameters.Select(each => KeyValuePair.Create(each.Name, each.Value)));

    public void SendException(VorskException exception)
    {
        // An error reported before Start is dropped, not queued.
        if (!service.HasStarted)
            return;
        SendEvent(
            "error",
            [
                new("errorType", exception.GetType()),
                new("message", Normalize(exception.Message)),
                new("stackTrace", Normalize(exception.StackTrace)),
                new(AnalyticsExtensions.PARAMETER_LOADING_GROUP, Normalize(exception.Scene)),
                new(AnalyticsExtensions.PARAMETER_PLAYER_LEVEL, exception.PlayerLevel),
                .. AnalyticsExtensions.DefaultParameters(),
            ]
        );
    }

    public void DeletePlayerData()
    {
        service.ForgetMe();
        FennickPlayerPrefs.Set(SHOULD_RESTART_DDNA_SDK_KEY, true);
    }

    /// <summary>
    /// Changes the stored value alone; the service is not called here.
    /// </summary>
    public void SetUserID(string userID) => Preferences.Current.SetString(USER_ID_KEY, userID);

    /// <summary>
    /// Null becomes empty text, and a text of 600 characters is cut to its first 512.
    /// </summary>
    private static string Normalize(string? text) => text?[..Math.Min(text.Length, LONGEST_TEXT)] ?? "";
}
