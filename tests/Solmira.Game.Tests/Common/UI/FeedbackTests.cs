using Solmira.Common.UI.Dialogs;
using Solmira.Common.UI.Dragging;
using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Game.Tests.Common.UI;

public sealed class FeedbackTests : IDisposable
{
    private readonly GameDriver m_game = new(stage: Stage.Screens);
    private readonly Node m_coin;
    private readonly Node m_chest;

    public FeedbackTests()
    {
        m_game.Step();
        m_coin = Kit.Icon("coin").Solid().Pinned(Anchor.Center, -300, -200);
        m_chest = Kit.Icon("chest").Solid().Pinned(Anchor.Center, 300, 200);
        m_game.Resolve<Node>(ScreenModuleInstaller.SAFE_AREA).Add(m_chest, m_coin);
    }

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void EveryFontStyleHasAMaterialThatChangesOnlyTheOutline()
    {
        var assets = m_game.Resolve<AssetService>();
        Assert.All(Enum.GetValues<FontStyleType>(), style => Assert.NotNull(assets.GetFontMaterial(style)));

        var label = new Label { Style = Theme.Body };
        assets.ChangeFontMaterial(label, FontStyleType.EventGreen);
        Assert.Equal(Theme.Body with { Outline = assets.GetFontMaterial(FontStyleType.Yellow)!.Outline }, label.Style);
    }

    [Fact]
    public void ATooltipShowsWhileItsElementIsHeldAndDoesNotEndADrag()
    {
        var drag = m_coin.AddComponent(new DragNDrop());
        m_coin.AddComponent(new TooltipGenericShower()).SetInfo("Coin", "Shiny");

        m_game.Press(m_coin);
        m_game.MoveTo(m_chest);
        m_game.Until("Shiny");
        Assert.True(drag.IsDragging);

        m_game.Release();
        Assert.False(m_game.Sees("Shiny"));
    }

    [Fact]
    public void EscapeTakesATooltipAwayEvenDuringALesson()
    {
        m_coin.AddComponent(new TooltipGenericShower()).SetInfo("Coin", "Shiny");
        m_game.Resolve<ScreenManager>().AllowHideUsingEscape = false;
        m_game.Tap(m_coin);
        m_game.Until("Shiny");

        m_game.Key(Key.Escape);

        Assert.False(m_game.Sees("Shiny"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EscapeTakesAClickedTipBackAloneAndAHoveredOneWithItsScreen(bool showsOnHover)
    {
        var screen = m_game.Resolve<ScreenManager>().GetScreen<GenericScreen>();
        screen.Show(m_game.Resolve<GenericScreenController.Factory>().Create(new(null, null, "", "")));
        screen.Node.Add(m_coin);
        m_coin.AddComponent(new TooltipGenericShower { ShowsOnHover = showsOnHover }).SetInfo("Coin", "Shiny");
        m_game.Wait(1);
        m_game.Tap(m_coin);
        m_game.Until("Shiny");

        m_game.Key(Key.Escape);
        m_game.Wait(1);

        Assert.Equal((false, !showsOnHover), (m_game.Sees("Shiny"), screen.IsShown()));
    }

    [Fact]
    public void WhatHasBeenSaidOnAScreenGoesWhenThePlayerLeavesIt()
    {
        var screen = m_game.Resolve<ScreenManager>().GetScreen<GenericScreen>();
        var question = m_game.Resolve<GenericScreenController.Factory>().Create(new(null, null, "", ""));
        foreach (var isLeft in new[] { false, true })
        {
            screen.Show(question);
            m_game.Wait(0.5);
            m_game.Resolve<FloatingText.PoolManager>().Create(new("Loaded!"));
            m_game.Until("Loaded!");

            if (isLeft)
                m_game.Key(Key.Escape);
            else
                screen.Hide();
            m_game.Wait(0.5);

            Assert.Equal(!isLeft, m_game.Sees("Loaded!"));
        }
    }

    [Fact]
    public void ADropReportsWhatItHitAndGlidesBack()
    {
        List<Node> hit = [];
        var home = m_coin.AddComponent(new DragNDrop { Hit = hit.AddRange }).Node.Position;

        m_game.Drag(m_coin, m_chest);
        Assert.Equal([m_coin, m_chest], hit);

        m_game.Wait(0.4);
        Assert.Equal(home, m_coin.Position);
        Assert.Null(DragNDrop.ActiveDrag);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ADialogOrALossOfFocusPutsADraggedObjectBackWithoutADrop(bool byDialog)
    {
        var home = m_coin.AddComponent(new DragNDrop { Hit = _ => Assert.Fail("dropped") }).Node.Position;
        m_game.Press(m_coin);
        m_game.MoveTo(m_chest);

        if (byDialog)
            m_game
                .Resolve<ScreenManager>()
                .GetScreen<GenericScreen>()
                .Show(m_game.Resolve<GenericScreenController.Factory>().Create(new(null, null, "", "")));
        else
            m_game.SetFocus(false);
        m_game.Release();

        Assert.Equal(home, m_coin.Position);
        Assert.Equal(byDialog, m_game.Resolve<ScreenManager>().IsShown<GenericScreen>());
    }

    [Fact]
    public void BubblesAndMessagesLookForTheSideWhereTheyCoverNoButton()
    {
        var above = Kit.Button(ButtonStyle.Primary, out _, out Label word).Pinned(Anchor.Center, -300, -40);
        var top = Kit.Button(ButtonStyle.Primary, out _, out Label headline).Pinned(Anchor.Center, 0, 350);
        word.Text = headline.Text = "Press me";
        m_game.Resolve<Node>(ScreenModuleInstaller.SAFE_AREA).Add(above, top);
        m_game.Step();
        m_coin.AddComponent(new TooltipGenericShower()).SetInfo("Coin", "Shiny");

        m_game.Press(m_coin);
        m_game.Wait(0.5);
        var bubble = m_game.Find<TooltipGenericScreen>().m_bubble.WorldRect;
        Assert.True(bubble.Max.Y < m_coin.WorldRect.Center.Y);
        m_game.Release();

        m_game.Resolve<FloatingText.PoolManager>().Create(new("Locked"));
        m_game.Wait(0.5);
        Assert.False(m_game.Find<FloatingText>().m_plate.WorldRect.Overlaps(top.WorldRect));
    }

    [Fact]
    public void ANoticeStaysPutWhileItIsRepeatedAndGoesWhenAScreenOpens()
    {
        var pool = m_game.Resolve<FloatingText.PoolManager>();
        pool.Create(new("Collected!"));
        m_game.Wait(0.3);
        pool.Create(new("Collected!"));
        m_game.Wait(1);
        Assert.Single(m_game.Runtime.Scenes.FindAll<FloatingText>(includeInactive: true));
        Assert.True(m_game.Sees("Collected!"));

        var question = new GenericScreenData(null, null, "Leaving?", "", UseLocalizedText: false);
        m_game.Resolve<ScreenManager>().GetScreen<GenericScreen>().Show(new(question, m_game.Resolve<I18N>()));
        m_game.Wait(0.3);
        Assert.False(m_game.Sees("Collected!"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ANoticeStaysOnTheScreenThatItsOwnClickOpensButNotOnTheNextClicks(bool isClickedAway)
    {
        var question = m_game.Resolve<GenericScreenController.Factory>().Create(new(null, null, "", ""));
        m_game.Resolve<FloatingText.PoolManager>().Create(new("Drag it!"));
        m_game.Wait(0.1);
        if (isClickedAway)
        {
            m_game.Runtime.Get<InputSystem>().PressPointer(Vector2.One);
            m_game.Wait(0.1);
            m_game.Runtime.Get<InputSystem>().ReleasePointer(Vector2.One);
        }
        m_game.Resolve<ScreenManager>().GetScreen<GenericScreen>().Show(question);
        m_game.Wait(0.4);
        Assert.Equal(!isClickedAway, m_game.Sees("Drag it!"));
    }

    [Fact]
    public void ARefusalTakesThePlaceOfTheLastButNotOfNews()
    {
        var pool = m_game.Resolve<FloatingText.PoolManager>();
        pool.Create(new("+3 Planks"));
        pool.Refuse(new("Too dear"));
        m_game.Wait(0.3);
        pool.Refuse(new("Too far"));
        m_game.Wait(0.3);
        Assert.Equal((true, false, true), (m_game.Sees("+3 Planks"), m_game.Sees("Too dear"), m_game.Sees("Too far")));
    }

    [Fact]
    public void ACheerTakesThePlaceOfTheLastOfItsKind()
    {
        var pool = m_game.Resolve<FloatingText.PoolManager>();
        foreach (var cheer in new[] { "Loaded!", "In it goes!" })
            pool.Create(new(cheer) { Topic = "trade" });
        m_game.Wait(0.3);
        Assert.Equal((false, true), (m_game.Sees("Loaded!"), m_game.Sees("In it goes!")));
    }

    [Fact]
    public void ATooltipGoesAlongWhileItsListScrollsAndGoesOnceItsElementHasLeftThat()
    {
        var gem = Kit.Icon("gem", 100).Solid().With(new TooltipGenericShower());
        var row = Kit.Row(Kit.Space(300), gem, Kit.Space(2000));
        var list = Kit.Scroll(Axis.Horizontal, out var scroll, row).Sized(800, 200).Pinned(Anchor.Center);
        m_game.Resolve<Node>(ScreenModuleInstaller.SAFE_AREA).Add(list);
        gem.Get<TooltipGenericShower>().SetInfo("Gem", "Shiny");
        m_game.Press(gem);
        m_game.Wait(1);
        var (tip, start) = (m_game.Find<TooltipGenericScreen>().m_arrow, gem.Position);
        var offset = tip.Position - start;

        scroll.Roll(100);
        m_game.Wait(0.5);
        Assert.NotEqual(start, gem.Position);
        Assert.InRange(Vector2.Distance(offset, tip.Position - gem.Position), 0, 0.01f);
        scroll.Roll(1000);
        m_game.Wait(0.5);
        Assert.False(m_game.Sees("Shiny"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALongNoticeStaysUntilItIsReadUnlessThePlayerGoesOn(bool goesOn)
    {
        const string SENTENCE = "Your crew has tasks for you! A blue flag marks the club";
        m_game.Resolve<FloatingText.PoolManager>().Create(new(SENTENCE));
        m_game.Wait(0.5);
        if (goesOn)
            m_game.Tap(new Int2(5, 5));
        m_game.Wait(2.5);
        Assert.Equal(!goesOn, m_game.Sees(SENTENCE));
    }

    [Fact]
    public void AFadedTextIsReusedAndMovesLikeItsNewStyle()
    {
        var pool = m_game.Resolve<FloatingText.PoolManager>();
        pool.Create(new("12") { FontStyle = FontStyleType.Damage });
        m_game.UntilGone("12");
        m_game.Step(10);

        pool.Create(new("Locked"));
        m_game.Wait(1.2);

        Assert.True(m_game.Sees("Locked"));
        Assert.Single(m_game.Runtime.Scenes.FindAll<FloatingText>(includeInactive: true));
    }

    [Fact]
    public void ABurstLandsNoMoreIconsThanAllowedAndThenEnds()
    {
        var bursts = m_game.Resolve<ExplosionManager>();
        var (landed, landedAtEnd) = (0, 0);
        var options = new ExplosionOptions
        {
            FinishedElementCallback = _ => landed++,
            FinishAllExplosionCallback = () => landedAtEnd += landed,
        };

        bursts.Explode(new(new(64), AssetService.ROOT + "ui/icons[coin]"), m_coin.Position, m_chest, 99, options);
        m_game.Until(() => !bursts.IsExploding());

        Assert.Equal(bursts.Settings.MaxCount, landedAtEnd);
        Assert.All(
            m_game.Runtime.Scenes.FindAll<ExplosionPrefabObj>(includeInactive: true),
            icon => Assert.True(Vector2.Distance(m_chest.Position, icon.Node.Position) < 1)
        );
    }
}
