using Corvane.SDK;
using Solmira.Common.Platform.HelpDesk;
using Solmira.Common.Platform.Push;
using Solmira.Common.Services.Analytics;
using Solmira.Common.UI.Dialogs;
using Veldran.Helpshift;

namespace Solmira.Common.Services.HelpDesk;

/// <summary>The game's help desk: tells support who the player is, and with which content and device they play.</summary>
public sealed class HelpshiftCustomManager(
    HelpshiftSettings settings,
    IHelpshiftSdk helpshiftSdk,
    ICloudMessaging messaging
) : HelpshiftManager(settings, helpshiftSdk, messaging)
{
    private const string NOTIFICATION_ICON = "push_notification_icon_1";
    private const float ISSUE_TIMEOUT_SECONDS = 20;

    /// <summary>Opens the help pages, in the browser if the help desk cannot show them.</summary>
    public void ShowHelpshiftFAQ()
    {
        try
        {
            OpenFAQ();
        }
        catch (Exception exception)
        {
            Browser.Open(Settings.HelpCenterUrl);
            Log.Error($"Failed to load helpshift via SDK\nException: {exception.Message}");
        }
    }

    /// <summary>Filing requests for the player is switched off, so the answer is always false.</summary>
    public void OpenIssue(string message, Action<bool>? callback)
    {
        Log.Error("Error creating issue automatically, this method should not be used yet!");
        callback?.Invoke(false);
    }

    /// <summary>Files a request in the player's name, and tells whether the help desk has taken it.</summary>
    public IEnumerator<Wait> CreateIssueRequest(string message, Action<bool>? callback)
    {
        (bool IsDone, string? Error) answer = (false, "Request timeout");
        var end = Time.UnscaledNow + ISSUE_TIMEOUT_SECONDS;
        var player = FennickPlayerPrefs.GetPlayerUniqueIdentifier();
        m_helpshiftSdk.CreateIssue(Settings.NoReplyAddress, message, player, error => answer = (true, error));
        yield return Wait.Until(() => answer.IsDone || Time.UnscaledNow >= end);

        if (answer.Error is null)
            Log.Info("Successfully finished the create issue request!");
        else
            Log.Error($"Helpshift create issue request failed due to exception '{answer.Error}'.");
        callback?.Invoke(answer.Error is null);
    }

    protected override Dictionary<string, string?> GetUserDetails() =>
        new() { ["userId"] = CorvaneSDK.Player.Player?.PlayerId };

    protected override Dictionary<string, object> GetInstallConfig() =>
        new(base.GetInstallConfig())
        {
            ["notificationIcon"] = NOTIFICATION_ICON,
            ["notificationLargeIcon"] = NOTIFICATION_ICON,
        };

    protected override Dictionary<string, object> SetupCustomField()
    {
        var bucket = CorvaneSDK.ApiMatchController.ApiVersion?.ContentEnvironment + AnalyticsExtensions.FirebaseABGroup;
        return CreateCustomIssueFieldsDictionary(
            new(HelpshiftCustomFieldsType.singleline, bucket, "content_bucket"),
            new(HelpshiftCustomFieldsType.singleline, FennickPlayerPrefs.GetPlayerUniqueIdentifier(), "device_id")
        );
    }
}

public sealed class HelpshiftInstaller(HelpshiftSettings settings) : IInstaller
{
    public void InstallBindings(Container container) =>
        container.Bind<HelpshiftCustomManager>().WithArguments(settings);
}
