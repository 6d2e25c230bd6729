using Corvane.Models;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Common.Accounts;
using Solmira.Common.Services.Analytics;
using Solmira.Common.Services.HelpDesk;
using Solmira.Common.Services.Logging;
using Solmira.Common.Startup.Content;
using Solmira.Common.Startup.Steps;
using Solmira.Common.Tutorial;

namespace Solmira.Game.Scenes;

/// <summary>What each scene does before it can be played, in order. A step may rely on all steps above it.</summary>
internal static class LoadingGroups
{
    private static Type[] Loading =>
        [
            typeof(LoadingStartLoadingOperation),
            typeof(LogSaverLoadingOperation),
            typeof(SettingsLoadingOperation),
            typeof(GameAnalyticsLoadingOperation),
            typeof(CorvaneLoadingOperation),
            typeof(CorvaneMaintenanceLoadingOperation),
            typeof(CheckForUpgradeRequiredLoadingOperation),
            typeof(GetCorvaneTimeLoadingOperation),
            typeof(CorvaneAttribConfigLoadingOperation),
            typeof(ServerLoginLoadingOperation),
            typeof(CheckClearCacheLoadingOperation),
            typeof(CheckDebugEnabledLoadingOperation),
            typeof(DeleteLocalCacheLoadingOperation),
            typeof(SocialAuthenticationLoadingOperation),
            typeof(HelpshiftLoadingOperation),
            typeof(GetABGroupsLoadingOperation),
            typeof(DownloadGameDataLoadingOperation),
            typeof(DownloadI18NLoadingOperation),
            typeof(LoadI18NLoadingOperation),
            typeof(CinematicLoadingOperation),
            typeof(WaitForCinematicEndLoadingOperation),
            typeof(LoadGameSceneLoadingOperation),
        ];

    private static Type[] Battle =>
        [
            typeof(BattleModuleLoadingOperation),
            typeof(DialogsLoadingOperation),
            typeof(ItemsLoadingOperation),
            typeof(PersistenceLoadingOperation),
            typeof(TutorialLoadingOperation),
            typeof(DispatchLoadCompleteLoadingOperation),
        ];

    public static LoadingSettings Settings(GameOptions options) =>
        new(
            [
                new("cdn", options.AddressOf(HostPaths.CDN)),
                // The version match supplies "content_bucket"; a value here would be expanded for good.
                new("game_data_end_point", "%cdn%/%content_bucket%/game_data.zip"),
                new("i18n_end_point", "%cdn%/%content_bucket%/localization.zip"),
                new("cache_folder", "content/{0}"),
                new("game_data_cache", "game_data"),
                new("i18n_cache", "localization"),
                new("settings_cache", "settings.json"),
            ],
            new(GroupNames.LOADING, Loading),
            new(GroupNames.BATTLE, Battle)
        );
}
