/*
 * Reads the cache flag of the current Corvane player, copies it to the preferences and, if it is
 * set, deletes the cache and sends the player back with the flag lowered. The player must be there
 * before this step starts, or Start throws. Both callbacks of the update lead to Finish, so a
 * failed update is logged but does not hold up loading.
 */
using Corvane.SDK;

namespace Solmira.Common.Startup.Steps;

/// <summary>Deletes the downloaded content if the backend asks for that, and tells it so.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class CheckClearCacheLoadingOperation(ICacheManager cache) : SimpleLoadingOperation
{
    public override bool HasTimeout => false;
    public override string DisplayMessage =>
        Texts.GetOrDefault("loading_operation.check_invalid_cache", "Turning Coffee into code");
    public override string FailTitle =>
        Texts.GetOrDefault(
            "loading_operation.check_invalid_cache_failed.title",
            "Checking if should Clear Cache Failed"
        );
    public override string FailDescription => FailTitle;

    protected override void Start(LoadingArguments args)
    {
        var player =
            CorvaneSDK.Player.Player
            ?? throw BrokenPrecondition(
                "[CheckInvalidateDeviceCacheLoadingOperation]: ApiVerion is null. Corvane Get Api must be called first!"
            );
        // Written before the branch, so a false replaces a true kept from an earlier start.
        FennickPlayerPrefs.Set("ClearCache", player.DeviceCacheInvalid);
        if (!player.DeviceCacheInvalid)
        {
            Succeed();
            return;
        }
        cache.DeleteAll();
        // Must come before UpdatePlayer, which would otherwise be given a player whose flag is
        // still set.
        player.DeviceCacheInvalid = false;
        CorvaneSDK.Player.UpdatePlayer(
            player,
            _ => Finish("Update Player on CheckClearCacheLoadingOperation was successful! "),
            error => Finish($"Failed to Update Player! Error message: {error.Message}")
        );
    }

    private void Finish(string outcome)
    {
        Log.Warning(outcome);
        Succeed();
    }
}
