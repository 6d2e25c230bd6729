using System.Runtime.CompilerServices;
using Corvane.Models.Enums;
using Solmira.Common.Platform.SignIn;

namespace Solmira.Common.Accounts;

/// <summary>
/// The sign-in for development, which has no service behind it and so always fails. Nothing calls this yet.
/// </summary>
public sealed class EditorSocialManager() : BaseSocialManager(new EditorSocialPlatform())
{
    public override SocialMediaPlatform MediaPlatform => SocialMediaPlatform.GOOGLE_PLAY_GAMES;

    public override string GetUsername() => CanTell("username") ? Environment.UserName : "";

    public override string GetID() => CanTell("social user ID") ? FennickPlayerPrefs.GetPlayerUniqueIdentifier() : "";

    public override ISocialPlatform? GetPlatform() => CanTell("social platform") ? Platform : null;

    public override void SignIn(Action? onSuccess, Action? onFailure, bool silent)
    {
        base.SignIn(onSuccess, onFailure, silent);
        OnSignInResult(false);
    }

    public void SimulateSignIn() => SignIn(null, null, silent: true);

    public override void SignOut() => Authenticated = false;

    private bool CanTell(string what, [CallerMemberName] string getter = "")
    {
        if (!Authenticated)
            Log.Error($"[EditorSocialManager].[{getter}] Attempted to get {what} before authenticating.");
        return Authenticated;
    }
}
