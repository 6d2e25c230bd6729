using Corvane.Models.Entities;
using Corvane.SDK;

namespace Solmira.Common.Startup.Steps;

/// <summary>Wipes the device's save when the account is new. Resetting and deleting an account rely on this.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class DeleteLocalCacheLoadingOperation : SimpleLoadingOperation
{
    /// <summary>The new account that the device has been wiped for, until the backend knows that it has been played.</summary>
    private const string WIPED_FOR_KEY = "first_session_player";

    public override float Progress => 0;
    public override string DisplayMessage => "Checking local cache";
    public override string FailTitle => "Failed to Clear Local Cache";
    public override string FailDescription => "There was an error on clear local cache." + TRY_AGAIN;

    protected override void Start(LoadingArguments args)
    {
        if (CorvaneSDK.Player.Player is not { IsFTUE: true } player)
            FennickPlayerPrefs.Delete(WIPED_FOR_KEY);
        else if (!HasUnreportedProgress(player))
        {
            FennickPlayerPrefs.DeleteAll();
            FennickPlayerPrefs.Set(WIPED_FOR_KEY, player.PlayerId);
        }
        Succeed();
    }

    // An account also stays new when no request of its first session arrived. Only a reset marks the device as outdated.
    private static bool HasUnreportedProgress(Player player) =>
        FennickPlayerPrefs.GetString(WIPED_FOR_KEY) == player.PlayerId && !player.IsLocalPersistenceOutdated;
}
