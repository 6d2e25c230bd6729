using Solmira.Common.Services.Analytics;

namespace Solmira.Common.Startup.Content;

/// <summary>Takes the player's A/B groups from the settings, unless a tester has pinned them on the device.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class GetABGroupsLoadingOperation(IOstrelSettings settings, AnalyticsManager analytics)
    : SimpleLoadingOperation
{
    public override string DisplayMessage => "Loading AB Groups...";
    public override string FailTitle => "Failed to loading ABs";
    public override string FailDescription => "There was an error getting AB Groups." + TRY_AGAIN;

    protected override void Start(LoadingArguments args)
    {
        analytics.UpdateGameDataAbGroup(StoredGroup("ab_group_game_data"));
        analytics.UpdateLocalizationAbGroup(StoredGroup("ab_group_localization"));
        analytics.UpdateFirebaseAbGroup(settings.Get("", "ab_group_firebase", ""));
        Succeed();
    }

    private string StoredGroup(string key)
    {
        if (!FennickPlayerPrefs.GetBool($"override_{key}"))
            FennickPlayerPrefs.Set(key, settings.Get("", key, ""));
        return FennickPlayerPrefs.GetString(key).ToLowerInvariant();
    }
}
