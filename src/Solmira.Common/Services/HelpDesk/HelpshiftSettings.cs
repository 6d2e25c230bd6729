namespace Veldran.Helpshift;

/// <summary>The game's account at the help desk.</summary>
/// <param name="HelpCenterUrl">What opens in the browser when the service's own screens fail.</param>
/// <param name="NoReplyAddress">The sender of requests that the game files for the player.</param>
public sealed record HelpshiftSettings(
    string AndroidAppId,
    string DomainName,
    Uri HelpCenterUrl,
    bool EnableLogging = false,
    string NoReplyAddress = "no-reply@solmira.invalid"
);
