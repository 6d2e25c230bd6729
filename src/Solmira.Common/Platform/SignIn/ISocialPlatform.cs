namespace Solmira.Common.Platform.SignIn;

/// <summary>A platform's game service, as far as signing in goes.</summary>
public interface ISocialPlatform
{
    /// <summary>Null until a sign-in has succeeded.</summary>
    SocialUser? LocalUser { get; }

    /// <summary>Signs the device's user in, and tells on the game's thread whether that worked.</summary>
    void Authenticate(Action<bool> onComplete);
}

public sealed record SocialUser(string Id, string UserName);
