using Solmira.Common.Services.Analytics;

namespace Solmira.Common.Startup.Content;

/// <summary>Takes the player's A/B groups from the settings, unless a tester has pinned them on the device.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class GetABGroupsLoadingOperation(IOstrelSettings settings, AnalyticsManager analytics)
    : SimpleLoadingOperation
{
    public const string GAME_DATA_KEY = "ab_group_game_data";
    public const string LOCALIZATION_KEY = "ab_group_localization";

    /// <summary>Before a group's key, names the preference that says whether it is pinned.</summary>
    public const string OVERRIDE_PREFIX = "override_";

    public override string DisplayMessage => "Loading AB Groups...";
    public override string FailTitle => "Failed to loading ABs";
    public override string FailDescription => "There was an error getting AB Groups." + TRY_AGAIN;

    protected override void Start(LoadingArguments args)
    {
        analytics.UpdateGameDataAbGroup(StoredGroup(GAME_DATA_KEY));
        analytics.UpdateLocalizationAbGroup(StoredGroup(LOCALIZATION_KEY));
        analytics.UpdateFirebaseAbGroup(settings.Get("", "ab_group_firebase", ""));
        Succeed();
    }

    private string StoredGroup(string key)
    {
        if (!FennickPlayerPrefs.GetBool(OVERRIDE_PREFIX + key))
            FennickPlayerPrefs.Set(key, settings.Get("", key, ""));
        return FennickPlayerPrefs.GetString(key).ToLowerInvariant();
    }
}
