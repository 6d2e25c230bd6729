/*
 * Runs a download of game data or localization as a loading step. Load checks the settings, builds
 * the address for the player's group and lets a ContentDownloader fill the cache folder. If the
 * host answers 403, it logs the refusal and tries the common address; any other error fails the
 * step at once. The two subclasses supply the names, keys, group and messages.
 */
using Solmira.Common.Services.Analytics;

namespace Solmira.Common.Startup.Content;

/// <summary>Downloads one kind of content: the A/B group's own if the host has it, and otherwise everybody's.</summary>
public abstract class DownloadLoadingOperation(DownloadLoadingOperation.Kind kind, ICacheManager cache)
    : LoadingOperation
{
    protected abstract string Group { get; }

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        // All three keys must be present, although only the end point is read here. The first
        // missing one is named in the failure.
        string[] needed = ["cache_folder", kind.EndPointKey, kind.CacheKey];
        if (Array.Find(needed, key => !args.HasString(key)) is { } missing)
        {
            Fail($"The key '{missing}' is not in the loading settings.");
            yield break;
        }

        var folder = cache.MountFilePath(kind.Folder);
        var common = args.GetString(kind.EndPointKey);
        // Puts the group in front of the file name: for group "b", an address ending in
        // "/game_data.zip" then ends in "/b/game_data.zip". An address without that file name
        // stays as it is.
        var endPoint = Group == "" ? common : common.Replace(kind.File, $"/{Group}{kind.File}");
        var download = new ContentDownloader(endPoint, folder);
        yield return Wait.For(download.Start());
        if (download.Exception is ForbiddenHttpRequestException refusal)
        {
            Log.Error(
                $"Error downloading {kind.Name}: {refusal.Message}\n--STACK TRACE-- -\n{refusal.StackTrace} "
                    + $"\nendpoint: {endPoint}\ncache folder: {folder}"
            );
            // Also reassigns endPoint, so that a failure below names the address that was tried
            // last.
            download = new ContentDownloader(endPoint = common, folder);
            yield return Wait.For(download.Start());
        }

        // Judges the latest attempt only, so a refused group address followed by a good common one
        // is a success.
        if (download.Exception is { } error)
            Fail(
                $"{error.Message}\n--STACK TRACE---\n {error.StackTrace} \nendpoint: {endPoint} \ncache folder: {folder}"
            );
        else
            Succeed();
    }

    /// <summary>
    /// File must begin with a slash, since Load replaces it in the address together with the slash
    /// before the group.
    /// </summary>
    public sealed record Kind(string Name, string File, string Folder, string EndPointKey, string CacheKey);
}

[LoadingGroup(GroupNames.LOADING)]
public sealed class DownloadGameDataLoadingOperation(ICacheManager cache)
    : DownloadLoadingOperation(
        new(
            "Game Data",
            "/game_data.zip",
            CacheManagerExtensions.GAME_DATA_FOLDER,
            "game_data_end_point",
            "game_data_cache"
        ),
        cache
    )
{
    public override string DisplayMessage => Texts.Get("loading_operation.download_game_data");
    public override string FailTitle =>
        Texts.GetOrDefault("loading.download_fail.game_data.title", "Failed to download game data");
    public override string FailDescription =>
        Texts.GetOrDefault(
            "loading.download_fail.game_data.message",
            "There was an error downloading game data." + TRY_AGAIN
        );

    /// <summary>
    /// Evaluated when Load runs, not when the step is created, so the group has to be set before
    /// then.
    /// </summary>
    protected override string Group => AnalyticsExtensions.GameDataAB;
}

[LoadingGroup(GroupNames.LOADING)]
public sealed class DownloadI18NLoadingOperation(ICacheManager cache)
    : DownloadLoadingOperation(
        new(
            "Localization",
            "/localization.zip",
            CacheManagerExtensions.LOCALIZATION_FOLDER,
            "i18n_end_point",
            "i18n_cache"
        ),
        cache
    )
{
    public override string DisplayMessage => "Setting up language...";
    public override string FailTitle => "Failed to check Localization";
    public override string FailDescription => "There was an error checking Localization." + TRY_AGAIN;

    protected override string Group => AnalyticsExtensions.LocalizationAB;
}
