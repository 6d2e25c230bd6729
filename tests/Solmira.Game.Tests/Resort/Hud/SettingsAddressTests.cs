using Solmira.Game.Tests.Common.Startup;

namespace Solmira.Game.Tests.Resort.Hud;

public sealed class SettingsAddressTests
{
    [Fact]
    public void OnlyWebAddressesReachTheBrowser()
    {
        using var server = new OwnServer();
        server.ChangeSettings(
            """{ "privacy_policy_url": "file:///etc/passwd", "toc_url": "https://example.org/terms" }"""
        );
        using var game = GameDriver.InResort(server.Launch);

        game.Tap("Settings");
        game.Tap("Privacy");
        game.Tap("Terms");

        Assert.Equal([new Uri("https://example.org/terms")], game.OpenedUrls);
    }
}
