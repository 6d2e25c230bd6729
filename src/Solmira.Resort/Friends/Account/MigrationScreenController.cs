using Corvane.Models.Enums;
using Corvane.SDK;
using Solmira.Common.Accounts;
using Solmira.Common.Services.Analytics;
using Solmira.Resort.UI;

namespace Solmira.Resort.Friends.Account;

/// <summary>Tells the backend which of two saves the player keeps.</summary>
/// <param name="userId">The social id that both claim; empty if the conflict is not about one.</param>
internal sealed class MigrationScreenController(
    string userId,
    PlayerPersistenceData localPlayer,
    PlayerPersistenceData cloudPlayer,
    SocialMediaPlatform socialMediaPlatform,
    Action<bool>? onMigrationFinish
) : IScreenController
{
    [Inject]
    private readonly PlayerPersistenceManager m_persistenceManager = null!;

    [Inject]
    private readonly AnalyticsManager m_analyticsManager = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    public PlayerPersistenceData LocalPlayerPersistence => localPlayer;
    public PlayerPersistenceData CloudPlayerPersistence => cloudPlayer;
    public bool IsSocialMediaConflict => userId != "";
    public Action<bool>? OnMigrationFinish => onMigrationFinish;

    /// <summary>Without a social id the device's save is forced on the backend, whichever was chosen.</summary>
    public void ResolveConflict(bool overrideLocalPlayer, Action onSuccess, Action onFailure)
    {
        if (IsSocialMediaConflict)
            CorvaneSDK.DevicesController.MigrateDevice(
                DeviceIdentity.Id,
                userId,
                socialMediaPlatform,
                overrideLocalPlayer,
                answer => Succeed(answer.Device.PlayerId),
                Fail
            );
        else
            m_persistenceManager.SyncSaveProgress([], [], _ => Succeed(null), Fail, forceSave: true);

        // The device now belongs to the social id's owner, whichever save was kept.
        void Succeed(string? newPlayerId)
        {
            m_announcer.Say("floating_text.migration_success");
            if (newPlayerId is not null)
                CorvaneSDK.Player.Player = CorvaneSDK.Player.Player! with { PlayerId = newPlayerId };
            if (CorvaneSDK.Player.Player?.PlayerId is { Length: > 0 } playerId)
                m_analyticsManager.SetUserID(playerId);
            onSuccess();
        }

        void Fail(CorvaneError error)
        {
            m_persistenceManager.MayHaveMoved = error.IsConnectionError;
            m_announcer.Refuse(
                error.IsConnectionError ? "floating_text.account_request_failed" : "floating_text.migration_failure"
            );
            Log.Error(
                $"[MigrationScreenController.OnMigrateDeviceFailure]: Device migration failure!\n{error.Message}"
            );
            onFailure();
        }
    }
}
