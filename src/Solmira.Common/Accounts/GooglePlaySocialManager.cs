using Corvane.Models.Enums;
using Solmira.Common.Platform.SignIn;

namespace Solmira.Common.Accounts;

/// <summary>The sign-in that the game uses. The backend files its accounts under the Play Games platform.</summary>
public sealed class GooglePlaySocialManager(ISocialPlatform platform) : BaseSocialManager(platform)
{
    public override SocialMediaPlatform MediaPlatform => SocialMediaPlatform.GOOGLE_PLAY_GAMES;

    public override void SignIn(Action? onSuccess, Action? onFailure, bool silent)
    {
        if (Platform.LocalUser is not null)
        {
            Log.Info("[GooglePlaySocialManager].[SignIn] Already authenticated!");
            onSuccess?.Invoke();
            return;
        }
        base.SignIn(onSuccess, onFailure, silent);
        Platform.Authenticate(OnSignInResult);
    }

    // The service keeps its user signed in.
    public override void SignOut() { }
}

public sealed class SocialManagerInstaller : IInstaller
{
    public void InstallBindings(Container container) => container.Bind<BaseSocialManager, GooglePlaySocialManager>();
}
