using Corvane.SDK;

namespace Solmira.Game.Startup.Steps;

/// <summary>Wipes the device's save when the account is new. Resetting and deleting an account rely on this.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class DeleteLocalCacheLoadingOperation : SimpleLoadingOperation
{
    public override float Progress => 0;
    public override string DisplayMessage => "Checking local cache";
    public override string FailTitle => "Failed to Clear Local Cache";
    public override string FailDescription => "There was an error on clear local cache." + TRY_AGAIN;

    protected override void Start(LoadingArguments args)
    {
        if (CorvaneSDK.Player.Player is { IsFTUE: true })
            FennickPlayerPrefs.DeleteAll();
        Succeed();
    }
}
