using System.Runtime.CompilerServices;
using Corvane.Models.Enums;
using Corvane.SDK;
using Solmira.Common.Platform.SignIn;

namespace Solmira.Common.Accounts;

/// <summary>Signs the player in to the platform's game service, whose name for them becomes their first nickname.</summary>
public abstract class BaseSocialManager(ISocialPlatform platform)
{
    private Action? m_onSuccess;
    private Action? m_onFailure;

    public abstract SocialMediaPlatform MediaPlatform { get; }
    public bool Authenticated { get; protected set; }

    /// <summary>The save of another player to whom this social account is linked already.</summary>
    public PlayerPersistenceData CloudPersistence { get; set; }

    /// <summary>The choice between this save and <see cref="CloudPersistence"/> is still to be offered.</summary>
    public bool ShouldShowMigrateScreen { get; set; }

    protected ISocialPlatform Platform => platform;
    protected bool WasAlreadyRequested { get; private set; }

    public virtual string GetUsername() =>
        Authenticated && platform.LocalUser is { } user ? user.UserName.Trim() : Refuse("username", "");

    public virtual string GetID() => Authenticated && platform.LocalUser is { } user ? user.Id : Refuse("user ID", "");

    public virtual ISocialPlatform? GetPlatform() =>
        Authenticated ? platform : Refuse<ISocialPlatform?>("user Social Platform", null);

    /// <summary>Runs one of the two callbacks. A further call while this one is pending replaces them.</summary>
    public virtual void SignIn(Action? onSuccess, Action? onFailure, bool silent)
    {
        Log.Info("[BaseSocialManager].[SignIn] Starting sign in...");
        (m_onSuccess, m_onFailure) = (onSuccess, onFailure);
    }

    public abstract void SignOut();

    protected void OnSignInResult(bool success)
    {
        WasAlreadyRequested = true;
        Log.Info($"[BaseSocialManager].[OnSignInResult] Sign in success: {success}");
        Authenticated = success;
        if (success)
            OfferAsNickname(GetUsername());

        var callback = success ? m_onSuccess : m_onFailure;
        (m_onSuccess, m_onFailure) = (null, null);
        callback?.Invoke();
    }

    protected T Refuse<T>(string what, T nothing, [CallerMemberName] string getter = "")
    {
        Log.Error($"[{GetType().Name}].[{getter}] Tried to get {what} before authenticating.");
        return nothing;
    }

    /// <summary>
    /// A backend that has lost the account gets back the name that the player had there. It also gets the one on the
    /// device if it has only the service's: in earlier versions a name written on the map did not reach the account.
    /// </summary>
    private static void OfferAsNickname(string username)
    {
        Log.Info($"[BaseSocialManager].[OnSignInResult] Username is: {username}");
        var name = PlayerName.OnDevice(username);
        if (
            CorvaneSDK.Player.Player?.Nickname is { Length: > 0 } nickname
            && (nickname != username || nickname == name)
        )
        {
            Log.Info("[BaseSocialManager].[OnSignInResult] Username was already updated.");
            PlayerName.KeepOnDevice(nickname);
            return;
        }
        Log.Info("[BaseSocialManager].[OnSignInResult] Updating nickame on server.");
        CorvaneSDK.Player.UpdateNickname(
            name,
            _ => Log.Info($"[BaseSocialManager].[OnUpdateNicknameSuccess] Player nickname set to {name}."),
            error =>
                Log.Error(
                    $"[BaseSocialManager].[OnUpdateNicknameFailure] Error setting player nickname: {error.Message}"
                )
        );
    }
}
