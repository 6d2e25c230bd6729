/*
 * Overrides three hooks of HelpshiftManager, which gets the settings, the SDK and the messaging
 * service through the constructor. They supply the user details, the install configuration and the
 * custom issue fields.
 */
using Solmira.Common.Platform.HelpDesk;
using Solmira.Common.Platform.Push;

namespace Veldran.Helpshift;

/// <summary>A sample of the least that a game has to tell its help desk. Nothing calls this yet.</summary>
public sealed class VeldranHelpshiftExample(
    HelpshiftSettings settings,
    IHelpshiftSdk helpshiftSdk,
    ICloudMessaging messaging
) : HelpshiftManager(settings, helpshiftSdk, messaging)
{
    protected override Dictionary<string, string?> GetUserDetails() => new() { ["userId"] = "example-player" };

    /// <summary>
    /// Copies the base configuration into a new dictionary, so the base's own is not changed. The
    /// indexer replaces an icon entry that the base already has, where Add would throw.
    /// </summary>
    protected override Dictionary<string, object> GetInstallConfig() =>
        new(base.GetInstallConfig())
        {
            ["notificationIcon"] = "push_notification_icon_1",
            ["notificationLargeIcon"] = "push_notification_icon_2",
        };

    protected override Dictionary<string, object> SetupCustomField() =>
        CreateCustomIssueFieldsDictionary(
            new HelpshiftCustomFieldData(
                HelpshiftCustomFieldsType.singleline,
                FennickPlayerPrefs.GetPlayerUniqueIdentifier(),
                "device_id"
            )
        );
}
