using Solmira.Common.Hud.Consent;

namespace Solmira.Game.Tests.Common.Hud;

public sealed class ConsentTests
{
    [Fact]
    public async Task TheGameWaitsForConsentAndItsLinksLeadToThePages()
    {
        using var game = new GameDriver();
        game.Tap("Privacy Policy");
        game.Tap("Terms of Service");
        game.Key(Key.Escape);
        game.Wait(3);

        Assert.Equal(SceneNames.SPLASH, game.Runtime.Scenes.Active.Name);
        Assert.True(game.Sees("Accept"));
        Assert.Empty(game.AnalyticsEvents("loadingStep"));
        using var browser = new HttpClient();
        Assert.Contains("<h1>Privacy", await browser.GetStringAsync(game.OpenedUrls[0]));
        Assert.Contains("<h1>Terms", await browser.GetStringAsync(game.OpenedUrls[1]));
    }

    [Fact]
    public void WithoutABrowserTheAddressIsShownAndLogged()
    {
        using var game = new GameDriver { HasBrowser = false, ToleratesErrors = true };

        game.Tap("Privacy Policy");

        game.Until("No browser opened");
        Assert.Contains(game.OpenedUrls[0].AbsoluteUri, Assert.Single(game.Errors).Message);
    }

    [Fact]
    public void ConsentIsAskedOnceAndOutlivesAWipeOfThePlayer()
    {
        using var game = GameDriver.Loaded();
        FennickPlayerPrefs.DeleteAll();
        game.Restart();

        game.Until(() =>
        {
            Assert.False(game.Sees("Accept"));
            return game.Runtime.Scenes.Active.Name == SceneNames.LOADING;
        });
    }

    [Theory]
    [InlineData("https://example.com/news", true)]
    [InlineData("", false)]
    [InlineData("https://example.com/empty", false)]
    [InlineData("file:///usr/bin/xterm", false)]
    [InlineData("/usr/bin/xterm", false)]
    public void ALinkFromTheSettingsOpensOnlyWebAddresses(string address, bool isValid)
    {
        using var game = new GameDriver();
        game.Server.Options.RemoteSettings["news_url"] = address;
        game.Load();
        var link = Kit.SmallButton(ButtonStyle.Primary, "News", out _)
            .With(new OpenUrlComponent(firebaseKey: "news_url"));
        game.Runtime.Scenes.Active.Add(Kit.Canvas(SortingLayers.SYSTEM, 1000, link));
        game.Step(2);

        Assert.Equal(isValid, link.IsActive);
        if (isValid)
            game.Tap(link);
        Assert.Equal(isValid ? [new Uri(address)] : [], game.OpenedUrls);
    }
}
