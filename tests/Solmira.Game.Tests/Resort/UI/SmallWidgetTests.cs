/*
 * Checks small interface pieces one at a time in a running resort: the wait overlay, ad buttons,
 * tap sparkles, sprite fitting and the sound names of screens. Widgets that need a stage are put
 * up with Exhibit and driven by taps and waits; the others are found or resolved from the game.
 * Each test has its own game, disposed after it.
 */
using Solmira.Common.UI.Dialogs;
using Solmira.Resort.Hud;
using Solmira.Resort.Shop.Ads;
using Solmira.Resort.UI.Tooltips;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Game.Tests.Resort.UI;

public sealed class SmallWidgetTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.InResort();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TheWaitOverlayCountsItsDotsAndShieldsWhatIsUnderIt()
    {
        var overlay = m_game
            .Exhibit(Kit.Caption("button.ok"))
            .Spawn<InternalLoadingView>(InternalLoadingView.Template(out _));
        overlay.Show();
        // Shifts the samples to 0.2, 0.7, 1.2 seconds and so on, away from the half-second beats
        // on which the dots change. The fifth sample shows the count starting over after three
        // dots.
        m_game.Wait(0.2);
        List<string> seen = [];
        for (var beat = 0; beat < 5; beat++, m_game.Wait(0.5))
            seen.Add(overlay.m_processingText.Text.Split('<')[0]);

        Assert.Equal(["Loading ", "Loading .", "Loading ..", "Loading ...", "Loading "], seen);
        Assert.False(m_game.Sees("OK"));
        overlay.Hide();
        m_game.Until("OK");
    }

    [Fact]
    public void AnAdButtonPlaysAVideoAndIsSwitchedOffWhileThereIsNone()
    {
        var watched = 0;
        Assert.False(Offer("button.ok", "OK").Interactable);
        m_game.Until("There is no video to watch right now");

        m_game.ConnectAds();
        Assert.True(Offer("button.cancel", "Cancel").Interactable);
        Assert.Equal(1, watched);

        // Builds a fresh button, taps it and returns it a second later, so callers read
        // Interactable as the tap left it. Both calls share the watched counter: the first adds
        // nothing, the second adds 1.
        Button Offer(string key, string label)
        {
            var ads = new AdsButton("test") { OnAdsSuccess = () => watched++ };
            m_game.Exhibit(Kit.Button(ButtonStyle.Secondary, key, out var button).With(ads));
            m_game.Tap(label);
            m_game.Wait(1);
            return button;
        }
    }

    [Fact]
    public void ATapSparklesWhereItLands()
    {
        var sparks = m_game.Find<TapParticle>().Node.Get<ParticleEmitter>();
        m_game.Wait(1);
        Assert.False(sparks.IsPlaying);

        m_game.Press(new Int2(300, 500));
        m_game.Step();

        // The width is converted from world units to pixels, and the distance below is also in
        // pixels, so the limits hold at any zoom.
        Assert.InRange(sparks.Bounds.Width * Camera.Main!.PixelsPerUnit, 10, 200);
        Assert.True(Vector2.Distance(Pointer.Position, Camera.Main!.WorldToScreen(sparks.Node.Position)) < 1);
    }

    [Fact]
    public void ASpriteIsFittedToItsBox()
    {
        var sprite = Art.Get("icons/coin");
        // The box asks for half the width and twice the height. The modes, in enum order, then
        // give no scaling, the smaller factor 0.5 on both axes, the larger factor 2 on both, and
        // each axis its own. A new or moved mode changes this list.
        var box = sprite.Bounds.Size * 100 * new Vector2(0.5f, 2);
        Assert.Equal(
            [Vector2.One, new(0.5f), new(2), new(0.5f, 2)],
            Enum.GetValues<FitterMode>()
                .Select(mode =>
                {
                    var node = new Node("Fitted").With(
                        new SpriteRenderer { Sprite = sprite },
                        new SpriteRendererFitter(mode, box)
                    );
                    return m_game.Resolve<TavishInstantiator>().Instantiate(node).LocalScale;
                })
        );
    }

    [Fact]
    public void ScreensAskForSoundsByTheirNamesAndTooltipsCloseSilently()
    {
        var (screens, sounds) = (m_game.Resolve<ScreenManager>(), m_game.Resolve<ScreenSound>());

        Assert.Equal(
            ("play_ui_show_genericscreen", "play_ui_hide_genericscreen"),
            Of(screens.GetScreen<GenericScreen>())
        );
        // Tooltips do not use their full type name: they share "tooltipscreen" for showing, and
        // their hide name is empty.
        Assert.Equal(("play_ui_show_tooltipscreen", ""), Of(screens.GetScreen<TooltipRequirementScreen>()));

        (string Show, string Hide) Of(IUIScreen screen) =>
            (sounds.GetShowNameEvent(screen), sounds.GetHideNameEvent(screen));
    }
}
