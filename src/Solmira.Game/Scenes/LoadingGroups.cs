using Corvane.Models;

namespace Solmira.Game.Scenes;

/// <summary>What each scene does before it can be played, in order. A step may rely on all steps above it.</summary>
internal static class LoadingGroups
{
    private static Type[] Loading => [];

    private static Type[] Battle => [];

    public static LoadingSettings Settings(GameOptions options) =>
        new(
            [
                new("cdn", options.ServerUrl.AbsoluteUri.TrimEnd('/') + HostPaths.CDN),
                // The version match supplies "content_bucket"; a value here would be expanded for good.
                new("game_data_end_point", "%cdn%/%content_bucket%/game_data.zip"),
                new("i18n_end_point", "%cdn%/%content_bucket%/localization.zip"),
                new("cache_folder", "content/{0}"),
                new("game_data_cache", "game_data"),
                new("i18n_cache", "localization"),
            ],
            new Dictionary<string, Type[]> { [GroupNames.LOADING] = Loading, [GroupNames.BATTLE] = Battle }
        );
}
