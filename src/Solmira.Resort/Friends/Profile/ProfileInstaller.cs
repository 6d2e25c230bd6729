using Solmira.Resort.Friends.Social;

namespace Solmira.Resort.Friends.Profile;

/// <summary>The screens of the profile and of the friends.</summary>
internal sealed class ProfileInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<ProfileScreenController.Factory>();
        container.BindScreen<ProfileScreen>(ProfileScreen.Template);
        container.BindScreen<ChangeAvatarScreen>(ChangeAvatarScreen.Template);
        container.BindScreen<ChangeNickNameScreen>(ChangeNickNameScreen.Template);
        container.BindScreen<SocialScreen>(SocialScreen.Template);
    }
}
