/*
 * Runs the silent sign-in as a loading step and then asks the backend to connect the social
 * account to the player. If the backend refuses because the account already belongs to another
 * player, that player's save is left on the shared social manager, together with the flag for the
 * migrate screen.
 */
using Corvane.Models.DTO;
using Corvane.Models.Enums;
using Corvane.SDK;

namespace Solmira.Common.Accounts;

/// <summary>Signs in silently and links the account to the player. Loading goes on whatever comes of either.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class SocialAuthenticationLoadingOperation(BaseSocialManager social) : SimpleLoadingOperation
{
    public override bool HasTimeout => false;
    public override string DisplayMessage => Texts.Get("loading_operation.social_authentication");
    public override string FailTitle => Texts.Get("loading_operation.social_authentication_failed.title");
    public override string FailDescription => Texts.Get("loading_operation.social_authentication_failed.description");

    protected override void Start(LoadingArguments args) => social.SignIn(OnSignedIn, OnSignInFailed, silent: true);

    private void OnSignedIn()
    {
        // Called before the connect request, so loading does not wait for the backend's answer.
        Succeed();
        Log.Info(
            $"[SocialAuthenticationLoadingOperation]: SUCCESS. Username = {social.GetUsername()}, UserId = {social.GetID()}, Platform = {social.GetPlatform()} Media Platform = {social.MediaPlatform}"
        );
        CorvaneSDK.SocialMediasController.Connect(
            social.GetID(),
            social.MediaPlatform,
            null,
            OnSocialMediaConnectFailure
        );
    }

    private void OnSignInFailed()
    {
        Log.Info("[SocialAuthenticationLoadingOperation]: FAILED");
        // A failed sign-in also ends the step as a success.
        Succeed();
    }

    private void OnSocialMediaConnectFailure(CorvaneError error)
    {
        Log.Error($"[OnSocialMediaConnectFailure]: {error.Message}");
        var refusal = PlayerPersistenceManager.ReadRefusal<ConnectMediaDuplicatedSocialIdError>(error.Message);
        // Other errors, and a refusal without a player to show, end with the log entry.
        if (refusal is not { ErrorCode: ErrorCode.DUPLICATE_SOCIAL_ID, Player: not null })
            return;
        // Set before the flag, so whoever sees the flag finds the save.
        social.CloudPersistence = new PlayerPersistenceData(refusal.Player, refusal.Attributes);
        social.ShouldShowMigrateScreen = true;
    }
}
