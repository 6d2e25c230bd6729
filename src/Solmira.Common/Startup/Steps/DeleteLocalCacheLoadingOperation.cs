using Corvane.SDK;

namespace Solmira.Common.Startup.Steps;

/// <summary>
/// Wipes the device's save after the player has reset or deleted their account. An account that is new for any other
/// reason, such as a lost database, goes on from the device's save.
/// </summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class DeleteLocalCacheLoadingOperation : SimpleLoadingOperation
{
    public override float Progress => 0;
    public override string DisplayMessage => "Checking local cache";
    public override string FailTitle => "Failed to Clear Local Cache";
    public override string FailDescription => "There was an error on clear local cache." + TRY_AGAIN;

    protected override void Start(LoadingArguments args)
    {
        // Only a reset makes an account both new and outdated.
        if (
            CorvaneSDK.Player.Player is { IsFTUE: true } player
            && (player.IsLocalPersistenceOutdated || FennickPlayerPrefs.GetBool(PlayerPersistenceManager.DELETED_KEY))
        )
            FennickPlayerPrefs.DeleteAll();
        Succeed();
    }
}
