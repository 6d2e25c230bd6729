using Solmira.Common.Tutorial;
using Solmira.Common.UI.Feedback;
using Solmira.Game.Tests.Common.Tutorial;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Hud.Battle;
using Solmira.Resort.Lessons.Steps.Screens;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;

namespace Solmira.Game.Tests.Resort.Economy;

public sealed class GiftTests : IDisposable
{
    private const int GEMS = (int)ItemID.Hard_Currency;
    private const int LAVENDER = 12;
    private const int LEMON = 14;
    private const int GIFT_CHEST = 90;

    private readonly GameDriver m_game = GameDriver.InResort();

    private LootBoxService Gifts => m_game.Resolve<LootBoxService>();
    private string? FrontPage => m_game.Resolve<ScreenManager>().GetLastScreen()?.Key;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TwoGiftsOpenOneAfterTheOtherAndEachIsPaidOnce()
    {
        var closed = 0;
        Reward[] first = [new ItemReward(LAVENDER, 3), new AppealReward(1), new ItemReward(LEMON, 17)];
        Gifts.AddLootBoxInQueue(
            m_game.Resolve<LootBoxInfo.Factory>().Create("loot_box_2", first, () => closed++, true)
        );
        m_game.QueueGift(new ItemReward(LAVENDER, 4));
        m_game.Wait(1);
        Assert.Equal((3, 1), (m_game.Amount("lavender"), Gifts.LootBoxQueue.Count));
        Assert.False(m_game.Sees("x3"));

        // The second click of a double click falls into the rising of the rewards.
        m_game.Tap("Chest");
        m_game.Tap(new Int2(640, 520));
        m_game.Until("For you");
        m_game.Wait(1);
        m_game.Hold("x17", 1);
        Assert.True(m_game.Sees("x3"));
        Assert.Equal(0, closed);

        // The first only takes back the tip of the prize.
        m_game.Key(Key.Escape);
        m_game.Wait(1);
        Assert.True(m_game.Sees("x17"));
        m_game.Key(Key.Escape);
        m_game.Until("Click to open");
        Assert.False(m_game.Sees("x17"));
        m_game.OpenGift();

        Assert.False(m_game.IsGiftShown);
        Assert.Equal((7, 17, 1), (m_game.Amount("lavender"), m_game.Amount("lemon"), closed));
    }

    [Fact]
    public void OnlyAClickThatBeginsOnceThePrizesHaveLandedCollectsThem()
    {
        var chest = new Int2(640, 520);
        m_game.QueueGift(new ItemReward(LEMON, 5));
        m_game.Wait(1);
        m_game.Tap(chest);
        m_game.Wait(0.4);
        m_game.Tap(chest);
        m_game.Press(chest);
        m_game.Until("Click to collect");
        m_game.Wait(0.2);
        m_game.Release();
        m_game.Wait(1);
        Assert.True(m_game.IsGiftShown && m_game.Sees("x5"));

        // A click on a prize goes on, too.
        m_game.Tap("x5");
        m_game.Wait(1);
        Assert.False(m_game.IsGiftShown);
    }

    [Theory]
    [InlineData(Key.Space)]
    [InlineData(Key.Enter)]
    public void TheKeysThatGoOnInAConversationOpenAndCollectAGift(Key key)
    {
        m_game.QueueGift(new ItemReward(LEMON, 5));
        m_game.Wait(1);
        m_game.Key(key);
        m_game.Until("Click to collect");
        m_game.Key(key);
        m_game.Wait(1);
        Assert.False(m_game.IsGiftShown);
    }

    [Fact]
    public void AChestInsideAGiftBecomesTheNextGift()
    {
        var (coins, planks) = (m_game.ResortCoins, m_game.Amount("planks"));

        m_game.QueueGift(new ItemReward(GIFT_CHEST, 1), new ItemReward(LEMON, 2));
        Assert.Equal(coins, m_game.ResortCoins);
        m_game.OpenGift();
        m_game.OpenGift();

        Assert.False(m_game.IsGiftShown);
        Assert.Equal(2, m_game.Amount("lemon"));
        Assert.InRange(m_game.ResortCoins - coins, 300, 500);
        Assert.Equal(planks + 2, m_game.Amount("planks"));
    }

    [Fact]
    public void AGiftThatBringsALevelIsOpenedBeforeTheLevelIsShown()
    {
        m_game.QueueGift(new ExperienceReward(45), new ItemReward(LEMON, 2));
        m_game.OpenGift();

        m_game.Until(() => m_game.Resolve<ScreenManager>().GetLastScreen()?.Key == "LevelUp", 3);
    }

    [Fact]
    public void ALevelAndARankWaitUntilTheLastGiftHasClosed()
    {
        m_game.QueueGift(new ItemReward(GIFT_CHEST, 1), new ItemReward(LEMON, 2));
        m_game.Ranks.AddXpToLevelUp();
        m_game.GainLevel();
        for (var gift = 0; gift < 2; gift++)
        {
            Assert.Equal("LootBox", FrontPage);
            m_game.OpenGift();
        }
        Assert.True(FrontPage is "LevelUp" or "ResortLevelUp", FrontPage);
        m_game.HearOut();
        Assert.Empty(m_game.Ranks.LevelsToCollectRewards);
    }

    [Fact]
    public void AHarvestInFlightIsNotSeenOverAGift()
    {
        m_game.OpenFactory("greenhouse");
        m_game.Find<Harvest>().Celebrate([new ItemReward(LEMON, 3)], Vector2.Zero);
        m_game.Until(() => IconsInFlight() == 3);

        m_game.QueueGift(new ItemReward(LEMON, 1));
        Assert.Equal(0, IconsInFlight());
        m_game.Find<Harvest>().Celebrate([new ItemReward(LEMON, 3)], Vector2.Zero);
        m_game.Step(2);
        Assert.Equal(0, IconsInFlight());

        int IconsInFlight() =>
            m_game
                .Resolve<Scene>()
                .Root.FindAll<ExplosionPrefabObj>()
                .Count(icon => icon.Node.Get<Image>().Sprite is not null);
    }

    [Fact]
    public void AWaitingGiftOutlastsARestartAndIsPaidOnce()
    {
        Gifts.IsLockByLoading = true;
        m_game.QueueGift(new ItemReward(LEMON, 5));
        Assert.Equal((false, 0), (m_game.IsGiftShown, m_game.Amount("lemon")));

        m_game.RestartInResort();
        Gifts.ShowLootBoxScreen();
        m_game.OpenGift();
        m_game.RestartInResort();

        Assert.Empty(Gifts.LootBoxQueue);
        Assert.Equal(5, m_game.Amount("lemon"));
    }

    [Fact]
    public void ALessonHoldsGiftsBackAndExperienceAloneNeedsNoChest()
    {
        var claimed = new List<Reward>();
        m_game.Resolve<SignalBus>().Subscribe<RewardClaimedSignal>(signal => claimed.Add(signal.Reward));
        var gems = m_game.Gems;
        m_game.QueueGift(new ExperienceReward(1));
        m_game.QueueGift();
        Assert.IsType<ExperienceReward>(Assert.Single(claimed));
        Assert.Empty(Gifts.LootBoxQueue);

        m_game.Teach(
            new LockScreenShowTutorialStep(LockShowScreenTypes.LootBox),
            new DelayTutorialStep(1),
            new UnlockScreensTutorialStep()
        );
        m_game.Wait(0.2);
        m_game.Resolve<ScreenManager>().GetScreen<AutoChessScreen>().GiveRewards(isWin: true);
        Assert.Equal((false, gems), (m_game.IsGiftShown, m_game.Gems));

        m_game.Wait(2);
        Gifts.ShowLootBoxScreen();
        Assert.Equal((true, gems + 1), (m_game.IsGiftShown, m_game.Gems));
    }

    [Fact]
    public void ARollKeepsToItsRowsAndAdRowsAreSetAside()
    {
        Reward[] rewards = [new ItemReward(LEMON, 0), new ItemReward(LAVENDER, 0), new ItemReward(GEMS, 0)];
        m_game
            .Resolve<ILootBoxManager>()
            .LoadLootBoxesData([Row(rewards[0], 1), Row(rewards[1], 0), Row(rewards[2], 1, isAd: true)]);
        var chest = Gifts.GetLootBox(GIFT_CHEST);

        var amounts = Enumerable.Range(0, 60).Select(_ => ((ItemReward)chest.Roll()[0]).Quantity);
        Assert.Equal([2, 3, 4], amounts.Distinct().Order());
        var gift = m_game.Resolve<LootBoxInfo.Factory>().Create(chest.Key, chest.Roll(), null, true);
        Assert.Equal([LEMON], gift.Rewards.Cast<ItemReward>().Select(reward => reward.ItemId));
        Assert.Equal([GEMS], gift.AdsRewards!.Cast<ItemReward>().Select(reward => reward.ItemId));

        static LootBoxData Row(Reward reward, float chance, bool isAd = false) =>
            new()
            {
                Key = LootBoxInfo.GIFT,
                MinValue = 2,
                MaxValue = 4,
                Chance = chance,
                IsAdReward = isAd,
                Reward = reward,
            };
    }

    [Fact]
    public void ACardFliesToItsAnchorAndTurnsFaceUp()
    {
        var (from, to) = (Kit.Space(1).Pinned(Anchor.Left), Kit.Space(1).Pinned(Anchor.Center));
        var face = ResortKit.Item(out var cell);
        var card = new LootBoxItemView { ItemView = cell };
        m_game.Resolve<Scene>().Add(Kit.Canvas(SortingLayers.SCREENS, 0, from, to, new Node().Add(face).With(card)));
        m_game.Step();
        var flips = 0;

        card.SetItem(m_game.Resolve<IItemManager>().GetItem(LEMON), 6);
        card.SetAnchor(from, to);
        card.PlayAnimation(() => flips++);
        m_game.Wait(0.1);
        Assert.Equal((true, false), (card.IsPlayingAnimation, cell.Icon.Node.IsActiveSelf));
        m_game.Key(Key.A);

        Assert.Equal((false, true, 1), (card.IsPlayingAnimation, cell.Icon.Node.IsActiveSelf, flips));
        Assert.Equal(0, Vector2.Distance(to.Position, card.Node.Position), 0.1f);
        Assert.True(m_game.Sees("x6"));
    }
}
