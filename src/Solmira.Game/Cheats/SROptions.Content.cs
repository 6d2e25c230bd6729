using Solmira.Common.Debugging;
using Solmira.Common.Startup.Content;
using Solmira.Common.Startup.Steps;
using Solmira.Resort.Services.Campaigns;

namespace Solmira.Game.Cheats;

// Preferences that the next start reads.
internal sealed partial class SROptions
{
    private const string CONTENT = "Content & Server";
    private const string AB_GAME_DATA = GetABGroupsLoadingOperation.GAME_DATA_KEY;
    private const string AB_LOCALIZATION = GetABGroupsLoadingOperation.LOCALIZATION_KEY;
    private const string OVERRIDE = GetABGroupsLoadingOperation.OVERRIDE_PREFIX;

    public enum ServerEnvironmentOptions
    {
        Auto = 0,
        Dev = ServerEnvironment.Dev,
        Staging = ServerEnvironment.Staging,
        Live = ServerEnvironment.Live,
    }

    [Option(CONTENT, Order = 0)]
    public ServerEnvironmentOptions OverrideEnvironment
    {
        get => (ServerEnvironmentOptions)FennickPlayerPrefs.GetInt(CorvaneLoadingOperation.OVERRIDE_ENVIRONMENT);
        set
        {
            if (value == ServerEnvironmentOptions.Auto)
                FennickPlayerPrefs.Delete(CorvaneLoadingOperation.OVERRIDE_ENVIRONMENT);
            else
                FennickPlayerPrefs.Set(CorvaneLoadingOperation.OVERRIDE_ENVIRONMENT, (int)value);
        }
    }

    [Option(CONTENT, Order = 2)]
    public string ContentBucket
    {
        get => FennickPlayerPrefs.GetString(CorvaneLoadingOperation.OVERRIDE_CONTENT_BUCKET, "dev");
        set => FennickPlayerPrefs.Set(CorvaneLoadingOperation.OVERRIDE_CONTENT_BUCKET, value);
    }

    [Option(CONTENT, Order = 3)]
    public bool OverrideABGameData
    {
        get => FennickPlayerPrefs.GetBool(OVERRIDE + AB_GAME_DATA);
        set => FennickPlayerPrefs.Set(OVERRIDE + AB_GAME_DATA, value);
    }

    [Option(CONTENT, Order = 4)]
    public string ABGameData
    {
        get => FennickPlayerPrefs.GetString(AB_GAME_DATA);
        set => FennickPlayerPrefs.Set(AB_GAME_DATA, value);
    }

    [Option(CONTENT, Order = 5)]
    public bool OverrideABLocalization
    {
        get => FennickPlayerPrefs.GetBool(OVERRIDE + AB_LOCALIZATION);
        set => FennickPlayerPrefs.Set(OVERRIDE + AB_LOCALIZATION, value);
    }

    [Option(CONTENT, Order = 6)]
    public string ABLocalization
    {
        get => FennickPlayerPrefs.GetString(AB_LOCALIZATION);
        set => FennickPlayerPrefs.Set(AB_LOCALIZATION, value);
    }

    [Option(CONTENT, Order = 7)]
    public string LocalizationLanguage
    {
        get => FennickPlayerPrefs.GetString(DeviceLanguage.DEBUG_LANGUAGE_KEY);
        set => FennickPlayerPrefs.Set(DeviceLanguage.DEBUG_LANGUAGE_KEY, value);
    }

    [Option(CONTENT, Order = 1)]
    public void ResetContentBucket() => FennickPlayerPrefs.Delete(CorvaneLoadingOperation.OVERRIDE_CONTENT_BUCKET);

    /// <summary>Claims what the running campaign gives, as often as it is pressed.</summary>
    [Option(CONTENT, Order = 8)]
    public void RequestCampaignEngagement() => Find<EngageManager>()?.DoRequestCampaignEngagement();

    /// <summary>Quits, since only a new start reads the preferences above.</summary>
    [Option(CONTENT, Order = 9)]
    public void ApplyChanges() => Runtime.Current.RequestQuit();
}
