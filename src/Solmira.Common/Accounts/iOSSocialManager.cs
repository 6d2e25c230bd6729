using Corvane.Models.Enums;
using Solmira.Common.Platform.SignIn;

namespace Solmira.Common.Accounts;

/// <summary>The sign-in for Game Center, which asks its user only once in a run. Nothing calls this yet.</summary>
public sealed class iOSSocialManager(ISocialPlatform platform) : BaseSocialManager(platform)
{
    public override SocialMediaPlatform MediaPlatform => SocialMediaPlatform.APPLE_GAME_CENTER;

    // "Unknown" is what the service calls a user whose name it has not fetched.
    public override string GetUsername()
    {
        var name = base.GetUsername();
        return name.Equals("unknown", StringComparison.OrdinalIgnoreCase) ? Refuse("username", "") : name;
    }

    public override void SignIn(Action? onSuccess, Action? onFailure, bool silent)
    {
        if (Platform.LocalUser is not null)
        {
            onSuccess?.Invoke();
            return;
        }
        base.SignIn(onSuccess, onFailure, silent);
        if (WasAlreadyRequested)
            OnSignInResult(false);
        else
            Platform.Authenticate(OnSignInResult);
    }

    public override void SignOut() => Log.Error("[iOSSocialManager].[SignOut] Apple does not allow sign out.");
}
