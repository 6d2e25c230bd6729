using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.BattleMeta.Hud;
using Solmira.Common.Hud;
using Solmira.Common.Tutorial;

namespace Solmira.Game.Tests.Campaign.BattleMeta.Hud;

public sealed class HudManagerTests
{
    [Fact]
    public void TheCoinCounterShowsWhileTheTopScreenAsksForIt()
    {
        var counter = new Counter();
        using var game = new GameDriver(stage: scene =>
        {
            Stage.Screens(scene);
            scene.Container.BindScreen<Purse>(() => Kit.Screen().With(new Purse()));
            scene.Container.BindScreen<Plain>(() => Kit.Screen().With(new Plain()));
            var element = new Node(nameof(HUDElements.CurrencyHUD)).Sized(100).With(new CanvasGroup(), counter);
            scene.Add(Stage.Canvas().Add(element).With(new HudManager()));
        });
        game.Step();
        var screens = game.Resolve<ScreenManager>();
        var (purse, plain) = (screens.GetScreen<Purse>(), screens.GetScreen<Plain>());
        purse.SetHudElements(HUDElements.CurrencyHUD);

        Assert.True(ShowsAfter(() => purse.Show()));
        Assert.False(ShowsAfter(() => plain.Show()));
        plain.GoesOn = true;
        Assert.False(ShowsAfter(plain.Hide));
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

    [Fact]
    public void AGatedWidgetShowsFromTheFirstOfItsTutorialsOn()
    {
        using var game = GameDriver.Loaded();
        var (counter, tutorials) = (game.Resolve<CurrencyHUD>(), game.Resolve<TutorialPersistence>());
        counter.m_tutorialsChecker = ["first", "second"];
        counter.Visible();
        Assert.False(counter.IsVisible);

        tutorials.AddCompletedTutorial("second");
        counter.Visible();
        tutorials.RemoveTutorialFromPersistence("second");
        counter.Visible();
        Assert.True(counter.IsVisible);
    }

    private sealed class Counter : HUDBase;

    private sealed class Purse : UIScreen<IScreenController>;

    private sealed class Plain : UIScreen<IScreenController>
    {
        /// <summary>Whether it opens again as it closes, as a conversation does that another follows.</summary>
        public bool GoesOn { get; set; }

        protected override void OnAfterHide()
        {
            if (GoesOn)
                Show();
            GoesOn = false;
        }
    }
}
