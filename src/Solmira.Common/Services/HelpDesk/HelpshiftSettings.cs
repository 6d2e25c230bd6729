namespace Veldran.Helpshift;

/// <summary>The game's account at the help desk.</summary>
/// <param name="HelpCenterUrl">What opens in the browser when the service's own screens fail.</param>
public sealed record HelpshiftSettings(
    string AndroidAppId,
    string DomainName,
    Uri HelpCenterUrl,
    bool EnableLogging = false
);
