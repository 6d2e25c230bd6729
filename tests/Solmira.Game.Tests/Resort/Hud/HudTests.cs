using Solmira.Common.Hud;
using Solmira.Common.Startup.Content;
using Solmira.Engine.Audio;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Storages;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Hud;
using Solmira.Resort.Hud.Settings;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.Shop.Construction;
using Solmira.Resort.Shop.Construction.Screens;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Game.Tests.Resort.Hud;

public sealed class HudTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.InResort();

    private HUDElementsController Hud => m_game.Resolve<HUDElementsController>();
    private string Coins => Hud.m_hudSoftCurrency.m_currencyText.Text;
    private string Gems => Hud.m_hudHardCurrency.m_currencyText.Text;
    private string Experience => Hud.m_hudPlayerXp.m_standingXpText.Text;
    private ScreenManager Screens => m_game.Resolve<ScreenManager>();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TheCountersTickToEveryGainAndCost()
    {
        var (coins, gems) = (Hud.m_hudSoftCurrency.m_currencyText, Hud.m_hudHardCurrency.m_currencyText);
        Assert.Equal(("300", "30"), (coins.Text, gems.Text));

        m_game.Give("soft_currency", 12_180);
        m_game.Wait(0.15);
        Assert.InRange(int.Parse(coins.Text.Replace(",", "")), 301, 12_479);
        m_game.Storage.RemoveItem((int)ItemID.Soft_Currency, 480, ActionType.DebugOptions, AnalyticsOrigin.None);
        m_game.Storage.RemoveItem((int)ItemID.Hard_Currency, 30, ActionType.DebugOptions, AnalyticsOrigin.None);
        m_game.Wait(1);

        Assert.Equal(("12,000", "0"), (coins.Text, gems.Text));
    }

    [Fact]
    public void PrizeMoneyIsCountedAndHeardOnceItsChestHasBeenOpened()
    {
        var heard = new List<string>();
        m_game.Runtime.Get<AudioMixer>().Sounds.Played += sound => heard.Add(sound.Name);
        m_game.QueueGift(new ItemReward((int)ItemID.Soft_Currency, 100));
        m_game.Wait(2);
        Assert.Equal((400, "300"), (m_game.ResortCoins, Hud.m_hudSoftCurrency.m_currencyText.Text));
        Assert.Equal(["gift"], heard);

        m_game.OpenGift();
        m_game.Wait(1);
        Assert.Equal("400", Hud.m_hudSoftCurrency.m_currencyText.Text);
        Assert.Equal("coin", heard[^1]);
    }

    [Fact]
    public void OnlyThePrizeThatWordsComeBeforeWaitsToBeCounted()
    {
        m_game.StartQuests("heatwave");
        m_game.Give("hibiscus_cooler", 2);
        m_game.OpenQuest("heatwave");
        m_game.TapAndWait("Claim");
        m_game.Give("soft_currency", 5);
        m_game.Wait(1);
        Assert.Equal((true, 385, "305", "0/40 XP"), (m_game.IsInConversation, m_game.ResortCoins, Coins, Experience));
        m_game.HearOut();
        m_game.Wait(1);
        Assert.Equal(("385", m_game.Levels.WriteXp()), (Coins, Experience));
        Assert.NotEqual("0/40 XP", Experience);

        m_game.OpenFriends();
        m_game.LogIn();
        m_game.Wait(1);
        Assert.Equal((40, "30"), (m_game.Gems, Gems));
        m_game.PassWelcome();
        m_game.Wait(1);
        Assert.Equal("40", Gems);
    }

    [Fact]
    public void ExperienceMovesTheBarWithAFadingTextAndTwoLevelsFillItTwice()
    {
        var bar = Hud.m_hudPlayerXp;
        Assert.Equal(("1", 0f), (bar.m_level.Text, bar.m_currentXpText.Alpha));
        m_game.GainXp(10);
        m_game.Wait(1);
        Assert.Equal((0.25f, "10/40 XP", 1f), (bar.m_xpBar.Value, bar.m_currentXpText.Text, bar.m_currentXpText.Alpha));
        m_game.Wait(4);
        Assert.Equal(0, bar.m_currentXpText.Alpha);

        m_game.GainXp(30 + 65 + 9);
        m_game.Wait(0.5);
        Assert.Equal((1f, "40/40 XP", 0), (bar.m_xpBar.Value, bar.m_currentXpText.Text, Screens.ScreenStackCount));
        List<string> levels = [];
        for (var frame = 0; frame < 150; frame++, m_game.Step())
            levels.Add(bar.m_level.Text);

        Assert.Equal(["1", "2", "3"], levels.Distinct());
        Assert.Equal(9f / m_game.Levels.GetLevelTotalXp(3), bar.m_xpBar.Value, 3);
        Assert.True(Screens.IsShown<LevelUpScreen>());
    }

    [Fact]
    public void TheBarKeepsItsShareWhenALevelsTotalHasChangedSinceTheSave()
    {
        (m_game.Levels.CurrentXp, m_game.Levels.CurrentLevelXp) = (50, 200);

        m_game.RestartInResort();
        m_game.Wait(1);

        Assert.Equal((0.25f, 0f), (Hud.m_hudPlayerXp.m_xpBar.Value, Hud.m_hudPlayerXp.m_currentXpText.Alpha));
    }

    [Fact]
    public void AFeaturesButtonStaysHiddenUntilThatFeatureIsUnlocked()
    {
        var widget = ExhibitTradeButton();
        m_game.Claim(new FeatureUnlockReward { FeatureKey = FeatureKeys.GUILD });
        widget.Visible();
        Assert.Equal((false, 0), (m_game.Sees("Trade"), widget.Refreshes));

        m_game.Claim(new FeatureUnlockReward { FeatureKey = FeatureKeys.TRADING_POST });
        m_game.Tap("Trade");
        Assert.Equal((1, 1), (widget.Clicks, widget.Refreshes));

        m_game.RestartInResort();
        Assert.True(ExhibitTradeButton().IsVisible);

        TradeButton ExhibitTradeButton()
        {
            var tile = HudKit.Tile("storage", "hud.storage", out var button);
            var trade = new TradeButton(button);
            m_game.Exhibit(tile.AsWidget("Trade", trade));
            trade.OnLoadComplete();
            return trade;
        }
    }

    [Fact]
    public void TheHudGivesWayToAPlaceAndComesBack()
    {
        var group = Hud.Node.Get<CanvasGroup>();
        m_game.Tap("LevelBar");
        m_game.Until(() => group.Alpha == 0);

        m_game.Tap("LevelUpMilestoneScreen/Close");
        m_game.Until(() => group.Alpha == 1);
        Assert.True(m_game.Sees("0/40 XP"));
    }

    [Fact]
    public void ARankReachedWhileTheBarMovesIsMeasuredByItsOwnTotal()
    {
        var bar = Hud.m_hudResortLevel;
        m_game.Wait(1);
        m_game.GainAppeal(1);
        m_game.Wait(0.1);
        m_game.Ranks.AddXpToLevelUp();
        m_game.GainAppeal(35);
        m_game.Wait(2);
        Assert.Equal((2, 35 / 140f), (m_game.Ranks.CurrentLevel, bar.m_progressBar.Value));
        Assert.Equal("35/140", bar.m_standingText.Text);

        m_game.Ranks.DebugSetResortLevel(9);
        m_game.Wait(1);
        Assert.Equal((1f, true), (bar.m_progressBar.Value, bar.m_maxText.IsActive));
    }

    [Fact]
    public void EachButtonOpensItsScreen()
    {
        (string Button, Type Screen)[] doors =
        [
            ("LevelBar", typeof(LevelUpMilestoneScreen)),
            ("AppealBar", typeof(ResortLevelScreen)),
            ("Storage", typeof(StorageScreen)),
            ("Build", typeof(ShopScreen)),
            ("Settings", typeof(SettingsScreen)),
        ];
        foreach (var (button, screen) in doors)
        {
            m_game.Tap(button);
            m_game.Wait(0.5);
            Assert.IsType(screen, Assert.Single(m_game.Resolve<ScreenManager>().ScreensStack));
            m_game.Tap("Close");
            m_game.Wait(0.5);
        }
        m_game.Tap("BuyGems");
        m_game.Until("Starling's Shop");
    }

    [Fact]
    public void TheShopsBadgeCountsAtLoadAndAgainAtANewLevel()
    {
        var (shop, badge) = (m_game.Resolve<ShopItemService>(), Hud.m_hudShop.m_quantityText);
        var atLoad = int.Parse(badge.Text);
        Assert.Equal(shop.NewItemsQuantity(), atLoad);

        m_game.GainLevel();

        Assert.True(int.Parse(badge.Text) > atLoad);
    }

    [Fact]
    public void GrowGlidesToTheGreenhouse()
    {
        var greenhouse = Hud.m_hudGreenhouse.Greenhouse!.FindInChildren<SpriteRenderer>()!.Bounds.Center;
        Assert.True(Vector2.Distance(greenhouse, Camera.Main!.Node.Position) > 1);

        m_game.Tap("Grow");
        m_game.Until("Click the Greenhouse to sow or to pick");
        m_game.Wait(1);

        Assert.True(Vector2.Distance(greenhouse, Camera.Main.Node.Position) < 0.05f);
        var arrow = m_game.Find<TutorialPointer>().m_icons;
        Assert.True(arrow.IsActive);
        m_game.Key(Key.Escape);
        m_game.Until("Leaving so soon?");
        Assert.False(arrow.IsActive);
    }

    [Fact]
    public void GrowSaysThatTheGreenhouseIsStillBeingBuilt()
    {
        m_game.BuildingOf("greenhouse").StartUpgrade(forceUpgrade: true);
        m_game.Tap("Grow");
        m_game.Until("Bruna is still building here");
    }

    [Fact]
    public void ClosingTheLastScreenBringsWidgetsBackUnlessItIsSkippedOrOverridden()
    {
        var settings = m_game.Resolve<ScreenManager>().GetScreen<SettingsScreen>();
        Hud.HideShop();
        settings.IgnoreHUDUpdate = true;
        Assert.False(ShopShowsAfterAScreen());

        Hud.SetHudElementsOverride(HUDElements.None, tutorialOverride: true, []);
        Assert.False(ShopShowsAfterAScreen());

        Hud.SetHudElementsOverride(HUDElements.None, tutorialOverride: false, []);
        Assert.True(ShopShowsAfterAScreen());

        bool ShopShowsAfterAScreen()
        {
            m_game.Tap("Settings");
            m_game.Tap("Close");
            m_game.Wait(0.5);
            return Hud.m_hudShop.IsVisible;
        }
    }

    [Fact]
    public void ACancelledQuestionLeadsBackToTheSettings()
    {
        m_game.Tap("Settings");
        foreach (var question in new[] { "ResetAccount", "DeleteAccount" })
        {
            m_game.TapAndWait(question);
            Assert.NotEqual("Settings", m_game.OpenScreens[^1]);
            m_game.Key(Key.Escape);
            m_game.Wait(1);
            Assert.Equal("Settings", m_game.OpenScreens[^1]);
        }
    }

    [Fact]
    public void TheSettingsKeepTheirSwitchesCopyTheirTextsAndOpenTheirPages()
    {
        m_game.Tap("Settings");
        Assert.Equal((false, true), Switches());
        m_game.Tap("Music");
        m_game.Tap("Sounds");
        m_game.RestartInResort();
        m_game.Tap("Settings");
        Assert.Equal((true, false), Switches());

        m_game.Tap("DeviceId");
        Assert.Equal(FennickPlayerPrefs.GetPlayerUniqueIdentifier(), m_game.Clipboard.Text);
        m_game.Until("Device id copied");
        m_game.Tap("BuildInfo");
        Assert.Equal($"{BuildInfo.Version} @ {BucketInfo.GetBucket()}", m_game.Clipboard.Text);

        Array.ForEach(["Help", "Privacy", "Terms"], page => m_game.Tap(page));
        Assert.Equal(["/help", "/privacy", "/terms"], m_game.OpenedUrls.Select(url => url.AbsolutePath));
        Assert.All(m_game.OpenedUrls, url => Assert.Equal(m_game.Resolve<GameOptions>().ServerUrl.Port, url.Port));

        (bool Music, bool Sounds) Switches()
        {
            var screen = m_game.Find<SettingsScreen>();
            return (screen.m_music.OnIcon.IsActive, screen.m_effects.OnIcon.IsActive);
        }
    }

    private sealed class TradeButton(Button button) : HUDFeatureButton(FeatureKeys.TRADING_POST)
    {
        public int Clicks { get; private set; }
        public int Refreshes { get; private set; }

        protected override void WireFeature() => button.Clicked += () => Clicks++;

        protected override void RefreshBadge() => Refreshes++;
    }
}
