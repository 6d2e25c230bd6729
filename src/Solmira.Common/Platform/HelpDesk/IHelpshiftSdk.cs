namespace Solmira.Common.Platform.HelpDesk;

/// <summary>The support service, which brings its own screens.</summary>
public interface IHelpshiftSdk
{
    void Install(string platformId, string domainName, IReadOnlyDictionary<string, object> config);

    void SetEventsListener(IHelpshiftEventsListener listener);

    void Login(IReadOnlyDictionary<string, string?> userDetails);

    void Logout();

    void ShowConversation(IReadOnlyDictionary<string, object>? config);

    void ShowFAQs(IReadOnlyDictionary<string, object>? config);

    /// <summary>Files a request for support, and answers on the game's thread with an error, or null if it is filed.</summary>
    void CreateIssue(string email, string messageBody, string endUserId, Action<string?> onComplete);

    void RegisterPushToken(string token);

    void HandlePush(IReadOnlyDictionary<string, object> data);
}

public interface IHelpshiftEventsListener
{
    void HandleHelpshiftEvent(string eventName, IReadOnlyDictionary<string, object>? eventData);

    void AuthenticationFailedForUser(AuthenticationFailureReason reason);
}

public enum AuthenticationFailureReason
{
    MissingUserId,
}
