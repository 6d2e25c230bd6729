namespace Solmira.Common.Platform.SignIn;

/// <summary>
/// Stands where development has no game service. Whoever uses it is told so at once. Nothing calls this yet.
/// </summary>
public sealed class EditorSocialPlatform : ISocialPlatform
{
    public SocialUser? LocalUser => throw NoService();

    public void Authenticate(Action<bool> onComplete) => throw NoService();

    private static NotImplementedException NoService() => new("There is no game service in development.");
}
