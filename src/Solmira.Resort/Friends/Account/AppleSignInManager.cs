using Corvane.Models.Enums;
using Corvane.SDK;
using Solmira.Common.Platform.SignIn;

namespace Solmira.Resort.Friends.Account;

internal sealed record AppleQuickLoginSuccessSignal(Credential Credential);

/// <summary>Also fired when a full login follows.</summary>
internal sealed record AppleQuickLoginErrorSignal(CredentialError AppleError);

internal sealed record AppleLoginWithIDSuccessSignal(Credential Credential);

internal sealed record AppleLoginWithIDErrorSignal(CredentialError AppleError);

/// <summary>Links the device's own credential to the player. Where the device has no such facility it switches itself off.</summary>
internal sealed class AppleSignInManager(ICredentialFacility facility) : Component, IOnLoadComplete
{
    public const string INVALID = "INVALID";

    private const string USER_ID_KEY = "AppleUserId";
    private const SocialMediaPlatform PLATFORM = SocialMediaPlatform.APPLE_SIGN_IN;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly PlayerPersistenceManager m_persistenceManager = null!;

    public static string LoggedInUserID => FennickPlayerPrefs.GetString(USER_ID_KEY, INVALID);

    public bool IsSupported => facility.IsSupported;

    public void OnLoadComplete()
    {
        if (!IsSupported || LoggedInUserID == INVALID)
            return;
        CheckCredential(state =>
        {
            if (state == CredentialState.Authorized)
                Connect(LoggedInUserID);
        });
    }

    public void TryLogin()
    {
        if (FennickPlayerPrefs.HasKey(USER_ID_KEY))
            CheckCredential(OnCredentialState);
        else
            AttemptQuickLogin();
    }

    protected override void OnStart() => Node.SetActive(IsSupported);

    protected override void OnUpdate() => facility.Update();

    private static void LogFailure(string where, string what, CredentialError error, string between = " \n ") =>
        Log.Error(
            $"[AppleSignInManager].[{where}] {what} {error.AuthorizationErrorCode}{between}{error.Code}."
                + $"\n {error.Domain}. \n {error.Description}. \n {error.FailureReason}. \n {error.RecoveryOptions}. \n {error.RecoverySuggestion}."
        );

    private void CheckCredential(Action<CredentialState> onState) =>
        facility.GetCredentialState(
            LoggedInUserID,
            onState,
            error =>
                LogFailure(
                    "CheckCredentialStatusForUserIdFailure",
                    "Error while trying to get credential state",
                    error,
                    " "
                )
        );

    private void OnCredentialState(CredentialState state)
    {
        if (state is CredentialState.Revoked or CredentialState.NotFound)
            FennickPlayerPrefs.Delete(USER_ID_KEY);
        if (state == CredentialState.Authorized)
            AddRevokedCredentialsCallback();
        else if (state == CredentialState.NotFound)
            AttemptQuickLogin();
    }

    private void AttemptQuickLogin() => facility.QuickLogin(OnAttemptQuickLoginSuccess, OnAttemptQuickLoginFailure);

    private void OnAttemptQuickLoginSuccess(Credential credential)
    {
        if (credential.IsPassword)
            Log.Warning("[AppleSignInManager].[OnAttemptQuickLoginSuccess] Received password credential!");
        Accept(credential);
        m_signalBus.Fire(new AppleQuickLoginSuccessSignal(credential));
    }

    private void OnAttemptQuickLoginFailure(CredentialError error)
    {
        if (error.AuthorizationErrorCode == AuthorizationErrorCode.Canceled)
            facility.Login(
                LoginOptions.IncludeFullName | LoginOptions.IncludeEmail,
                OnLoginWithIDSuccess,
                OnLoginWithIDFailure
            );
        else
            LogFailure(nameof(OnAttemptQuickLoginFailure), "Quick Login Failed ", error);
        m_signalBus.Fire(new AppleQuickLoginErrorSignal(error));
    }

    private void OnLoginWithIDSuccess(Credential credential)
    {
        Accept(credential);
        m_signalBus.Fire(new AppleLoginWithIDSuccessSignal(credential));
    }

    private void OnLoginWithIDFailure(CredentialError error)
    {
        LogFailure(nameof(OnLoginWithIDFailure), "Sign in with Apple failed:", error);
        m_signalBus.Fire(new AppleLoginWithIDErrorSignal(error));
    }

    private void Accept(Credential credential)
    {
        FennickPlayerPrefs.Set(USER_ID_KEY, credential.User);
        AddRevokedCredentialsCallback();
        if (credential.User == "")
            Log.Error("[AppleSignInManager].[Accept] The credential has no user id.");
        else
            Connect(credential.User);
    }

    private void Connect(string userId) =>
        CorvaneSDK.SocialMediasController.Connect(
            userId,
            PLATFORM,
            _ => Log.Info("Apple ID Connected Successfully"),
            error =>
            {
                Log.Error($"[AppleSignInManager].[Connect] {error.Message}");
                m_persistenceManager.OnSocialMediaConnectFailure(error.Message, userId, PLATFORM, null);
            }
        );

    private void AddRevokedCredentialsCallback() =>
        facility.CredentialsRevoked = text =>
        {
            Log.Info($"[AppleSignInManager].[AddRevokedCredentialsCallback] Received revoked callback: {text}.");
            FennickPlayerPrefs.Delete(USER_ID_KEY);
            facility.CredentialsRevoked = null;
        };
}
