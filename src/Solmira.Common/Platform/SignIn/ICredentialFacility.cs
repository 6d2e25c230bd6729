/*
 * Defines sign-in with credentials held by the device, the types of its answers, and an
 * implementation for platforms without it. A caller checks IsSupported, starts a request with two
 * callbacks, and keeps calling Update so that answers can arrive. UnsupportedCredentialFacility
 * differs: its Update does nothing, and it calls onError before the request returns, so callers
 * must be ready for an answer by then.
 */
namespace Solmira.Common.Platform.SignIn;

/// <summary>A device's own sign-in with stored credentials. It answers during <see cref="Update"/>.</summary>
public interface ICredentialFacility
{
    bool IsSupported { get; }

    /// <summary>Told when the user withdraws the game's credential.</summary>
    Action<string>? CredentialsRevoked { get; set; }

    void Update();

    /// <summary>Succeeds only with a credential that the device already has.</summary>
    void QuickLogin(Action<Credential> onSuccess, Action<CredentialError> onError);

    void Login(LoginOptions options, Action<Credential> onSuccess, Action<CredentialError> onError);

    void GetCredentialState(string userId, Action<CredentialState> onSuccess, Action<CredentialError> onError);
}

public sealed record Credential(string User, bool IsPassword = false);

public sealed record CredentialError(
    int Code,
    string Domain = "",
    string Description = "",
    string FailureReason = "",
    string RecoveryOptions = "",
    string RecoverySuggestion = ""
)
{
    /// <summary>
    /// Code can hold any number. 1001 gives Canceled, while 0 or 1005 matches no member and becomes
    /// Unknown, so a switch over the result meets only named values.
    /// </summary>
    public AuthorizationErrorCode AuthorizationErrorCode =>
        Enum.IsDefined((AuthorizationErrorCode)Code) ? (AuthorizationErrorCode)Code : AuthorizationErrorCode.Unknown;
}

/// <summary>
/// The values are bits: 1 | 2 = 3 asks for both. A further option would need 4.
/// </summary>
[Flags]
public enum LoginOptions
{
    IncludeFullName = 1,
    IncludeEmail = 2,
}

public enum CredentialState
{
    Revoked,
    Authorized,
    NotFound,
    Transferred,
}

public enum AuthorizationErrorCode
{
    /// <summary>
    /// The members below count up from here, so NotHandled is 1003. One inserted between them would
    /// shift the rest and change how codes are read.
    /// </summary>
    Unknown = 1000,
    Canceled,
    InvalidResponse,
    NotHandled,
    Failed,
}

/// <summary>A desktop has no such facility.</summary>
public sealed class UnsupportedCredentialFacility : ICredentialFacility
{
    private static readonly CredentialError s_unsupported = new((int)AuthorizationErrorCode.NotHandled);

    public bool IsSupported => false;
    public Action<string>? CredentialsRevoked { get; set; }

    public void Update() { }

    public void QuickLogin(Action<Credential> onSuccess, Action<CredentialError> onError) => onError(s_unsupported);

    public void Login(LoginOptions options, Action<Credential> onSuccess, Action<CredentialError> onError) =>
        onError(s_unsupported);

    public void GetCredentialState(string userId, Action<CredentialState> onSuccess, Action<CredentialError> onError) =>
        onError(s_unsupported);
}
