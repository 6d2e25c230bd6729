using Solmira.Game.Hud;

namespace Solmira.Game.Tests.Hud;

public sealed class HudManagerTests
{
    [Fact]
    public void TheCoinCounterShowsWhileTheTopScreenAsksForIt()
    {
        using var game = GameDriver.Loaded();
        var (screens, counter) = (game.Resolve<ScreenManager>(), game.Resolve<CurrencyHUD>());
        var container = game.Runtime.Scenes.Active.Container;
        container.BindScreen<Purse>(() => Kit.Screen().With(new Purse()));
        container.BindScreen<Plain>(() => Kit.Screen().With(new Plain()));
        screens.CloseAllScreens();
        var (purse, plain) = (screens.GetScreen<Purse>(), screens.GetScreen<Plain>());
        purse.SetHudElements(HUDElements.CurrencyHUD);

        Assert.True(ShowsAfter(() => purse.Show()));
        Assert.False(ShowsAfter(() => plain.Show()));
        Assert.True(ShowsAfter(plain.Hide));

        purse.IgnoreHUDUpdate = true;
        Assert.True(ShowsAfter(purse.Hide));
        Assert.True(ShowsAfter(() => purse.Show()));
        Assert.False(ShowsAfter(purse.Hide));

        bool ShowsAfter(Action change)
        {
            change();
            game.Wait(0.5);
            return counter.IsVisible;
        }
    }

    private sealed class Purse : UIScreen<IScreenController>;

    private sealed class Plain : UIScreen<IScreenController>;
}
