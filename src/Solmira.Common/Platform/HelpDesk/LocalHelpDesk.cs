/*
 * Records what support would need in a journal and sends the player to a help page. Install, Login
 * and RegisterPushToken mainly store state, which Show, the common path of ShowConversation and
 * ShowFAQs, writes out before it opens the page and tells the listener. CreateIssue writes a
 * record of its own and opens nothing. Install has to come before Show, because the page's address
 * starts with the domain it stores.
 */
using Corvane.Models;
using Solmira.Common.UI.Dialogs;

namespace Solmira.Common.Platform.HelpDesk;

/// <summary>
/// Shows the help page of the game's own server in the browser. What support would be told about the player goes into
/// a file of the data folder, which the page asks the player to send along.
/// </summary>
public sealed class LocalHelpDesk : IHelpshiftSdk
{
    public const string FILE_NAME = "support.jsonl";

    private readonly Journal m_journal = new(FILE_NAME);
    private IHelpshiftEventsListener? m_listener;
    private IReadOnlyDictionary<string, string?>? m_user;
    private string? m_app;
    private string? m_domain;
    private string? m_pushToken;

    public void Install(string platformId, string domainName, IReadOnlyDictionary<string, object> config) =>
        (m_app, m_domain) = (platformId, domainName);

    public void SetEventsListener(IHelpshiftEventsListener listener) => m_listener = listener;

    public void Login(IReadOnlyDictionary<string, string?> userDetails)
    {
        m_user = userDetails;
        // The details are kept even if the id is missing or empty. The listener hears of that only
        // if it was set before this call.
        if (string.IsNullOrEmpty(userDetails.GetValueOrDefault("userId")))
            m_listener?.AuthenticationFailedForUser(AuthenticationFailureReason.MissingUserId);
    }

    public void Logout() => m_user = null;

    public void ShowConversation(IReadOnlyDictionary<string, object>? config) => Show("contact", config);

    public void ShowFAQs(IReadOnlyDictionary<string, object>? config) => Show("questions", config);

    public void CreateIssue(string email, string messageBody, string endUserId, Action<string?> onComplete)
    {
        m_journal.Append(
            new
            {
                time = Time.DeviceUtcNow,
                app = m_app,
                section = "issue",
                email,
                messageBody,
                endUserId,
            }
        );
        // Append reports no failure to its caller but clears IsWritable, so the flag is read after
        // it. Once cleared it stays so, and later issues end with this error too.
        var error = m_journal.IsWritable ? null : $"{FILE_NAME} cannot be written";
        Runtime.Current.Post(() => onComplete(error));
    }

    public void RegisterPushToken(string token) => m_pushToken = token;

    public void HandlePush(IReadOnlyDictionary<string, object> data) =>
        m_listener?.HandleHelpshiftEvent("messageReceived", data);

    private void Show(string section, IReadOnlyDictionary<string, object>? config)
    {
        m_journal.Append(
            new
            {
                time = Time.DeviceUtcNow,
                app = m_app,
                section,
                user = m_user,
                pushToken = m_pushToken,
                config,
            }
        );
        // Nothing is put between the domain and the path, so the two must bring their own slash.
        // The section becomes the fragment, such as "#contact".
        Browser.Open(new Uri($"{m_domain}{HostPaths.HELP}#{section}"));
        m_listener?.HandleHelpshiftEvent("opened", new Dictionary<string, object> { ["section"] = section });
    }
}
