using Solmira.Common.Platform.SignIn;

namespace Solmira.Resort.Friends.Account;

/// <summary>The logins, the choice between two saves, and the end of an account.</summary>
internal sealed class AccountInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Install(new FacebookInstaller(), new AppleSignInManagerInstaller());
        container.Bind<AccountDialogs>();
        container.Bind<DeviceSave>();
        container.Bind<SaveChoice>();
        container.BindScreen<MigrationScreen>(MigrationScreen.Template);
    }
}

internal sealed class FacebookInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<LocalFriendsLogin>();
        container.BindScreen<PretendLoginScreen>(PretendLoginScreen.Template);
        container.Bind<FacebookManager>();
    }
}

internal sealed class AppleSignInManagerInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        var credentials = new AppleSignInManager(new UnsupportedCredentialFacility());
        container.BindInstance(credentials);
        container.Resolve<Scene>().Add(new Node(nameof(AppleSignInManager)).With(credentials));
    }
}
