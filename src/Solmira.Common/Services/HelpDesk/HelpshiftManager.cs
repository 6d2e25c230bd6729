/*
 * Wraps the help desk SDK for derived classes, which supply the player's details and the custom
 * fields. The constructor installs the SDK and subscribes to push messages; Login then identifies
 * the player and builds the fields that OpenConversation and OpenFAQ pass along. Dispose ends the
 * subscriptions and logs the player out.
 */
using Solmira.Common.Platform.HelpDesk;
using Solmira.Common.Platform.Push;

namespace Veldran.Helpshift;

/// <summary>Installs the help desk, logs the player in to it, opens its screens and hands it its push messages.</summary>
public abstract class HelpshiftManager : IDisposable
{
    protected readonly IHelpshiftSdk m_helpshiftSdk;
    private readonly ICloudMessaging m_messaging;
    /// <summary>
    /// Null until Login, then kept as built, so later changes to the underlying values do not reach
    /// it.
    /// </summary>
    private Dictionary<string, object>? m_customFieldConfig;
    private bool m_isLogged;

    protected HelpshiftManager(HelpshiftSettings settings, IHelpshiftSdk helpshiftSdk, ICloudMessaging messaging)
    {
        (Settings, m_helpshiftSdk, m_messaging) = (settings, helpshiftSdk, messaging);
        // Comes after the assignments because it uses all three. It also calls the virtual
        // GetInstallConfig before a derived constructor's body has run, so an override must not
        // rely on state set there.
        Init();
    }

    protected HelpshiftSettings Settings { get; }

    public void Login()
    {
        if (m_isLogged)
            return;
        m_helpshiftSdk.Login(GetUserDetails());
        // Set after the SDK call has returned, so a login that throws can be tried again.
        m_isLogged = true;
        m_customFieldConfig = SetupCustomField();
    }

    public void OpenConversation() => m_helpshiftSdk.ShowConversation(CustomFieldsFor(nameof(OpenConversation)));

    public void Dispose()
    {
        // Unsubscribing keeps push messages from reaching the SDK after logout, and the messaging
        // service from holding on to this object.
        m_messaging.TokenReceived -= EnableAndroidNotification;
        m_messaging.MessageReceived -= OnMessageReceived;
        m_helpshiftSdk.Logout();
    }

    /// <summary>
    /// Nests the fields by key, as in customIssueFields, then device_id, then type "singleline" and
    /// its value. The enum member's name is what gets sent. Two fields with the same key make
    /// ToDictionary throw.
    /// </summary>
    protected static Dictionary<string, object> CreateCustomIssueFieldsDictionary(
        params HelpshiftCustomFieldData[] fields
    ) =>
        new()
        {
            ["customIssueFields"] = fields.ToDictionary(
                field => field.FieldKey,
                field => new Dictionary<string, string>
                {
                    ["type"] = field.HelpshiftCustomFieldsType.ToString(),
                    ["value"] = field.Value,
                }
            ),
        };

    protected void OpenFAQ() => m_helpshiftSdk.ShowFAQs(CustomFieldsFor(nameof(OpenFAQ)));

    protected abstract Dictionary<string, string?> GetUserDetails();

    protected abstract Dictionary<string, object> SetupCustomField();

    /// <summary>
    /// Returns a new dictionary on each call, which overrides can copy and extend; it is empty when
    /// logging is off.
    /// </summary>
    protected virtual Dictionary<string, object> GetInstallConfig() =>
        Settings.EnableLogging ? new() { ["enableLogging"] = true } : [];

    private void Init()
    {
        m_helpshiftSdk.Install(Settings.AndroidAppId, Settings.DomainName, GetInstallConfig());
        m_messaging.TokenReceived += EnableAndroidNotification;
        m_messaging.MessageReceived += OnMessageReceived;
        m_helpshiftSdk.SetEventsListener(new HelpshiftEventsListener());
    }

    private void EnableAndroidNotification(string token) => m_helpshiftSdk.RegisterPushToken(token);

    private void OnMessageReceived(CloudMessage message)
    {
        var data = message.Data;
        // Other senders share the same messaging, so a message without this exact origin is
        // ignored; a missing entry gives null and fails the test.
        if (data.GetValueOrDefault("origin") == "helpshift")
            m_helpshiftSdk.HandlePush(data.ToDictionary(entry => entry.Key, object (entry) => entry.Value));
    }

    /// <summary>
    /// Before Login this logs a notice and returns null, and the screen is still opened. The
    /// operation name serves the log text alone.
    /// </summary>
    private Dictionary<string, object>? CustomFieldsFor(string operation)
    {
        if (m_customFieldConfig is null)
            Log.Info(
                $"[HelpshiftManager:{operation}]: Custom Field Config not assigned yet and will not work as expected."
            );
        return m_customFieldConfig;
    }
}
