using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Lessons;
using Solmira.Resort.Lessons.Steps.Trade;
using Solmira.Resort.Production.Workshops;
using Solmira.Resort.Trade.Post;
using static Solmira.Game.Tests.Journeys.LessonChecks;

namespace Solmira.Game.Tests.Resort.Lessons;

/// <summary>The lessons that come with a feature, started in whatever state the player has left the resort.</summary>
public sealed class LaterLessonTests : IDisposable
{
    private const string MILL = WorkshopAssets.MILL_KEY;
    private const string ALL = "";
    private const double LONGEST_LESSON = 90;

    private static readonly Dictionary<string, Action<GameDriver>> s_plights = new()
    {
        ["nothing is wrong"] = static _ => { },
        ["the storages are full"] = FillStorages,
        ["the purse is empty"] = static game => game.SetAmounts(("soft_currency", 0), ("hard_currency", 0)),
        ["the post is being restored"] = static game =>
            game.BuildingOf(TradeDealService.TRADING_POST_KEY).StartUpgrade(true),
        ["the post is restored"] = static game => game.RestoreTradingPost(),
        ["nobody is at the post"] = static game =>
        {
            game.OpenTradingPost();
            foreach (var _ in game.Deals)
                game.SkipDeal(0);
            CloseScreens(game);
        },
        ["the ship is away"] = SendShip,
        ["the ship is back"] = static game =>
        {
            SendShip(game);
            game.AwaitShip(0);
        },
        ["one crate is full"] = static game =>
        {
            game.OpenHarbour();
            game.UnlockLane(0);
            game.StockShip(0);
            game.FillBox(0, 0);
            CloseScreens(game);
        },
        ["the machines are busy"] = RunMill,
        ["the machines are done and the shed is full"] = static game =>
        {
            RunMill(game);
            game.Sleep(TimeSpan.FromHours(1));
            FillStorages(game);
        },
        ["the mill has moved"] = static game =>
            game.MoveBuilding(game.ViewOf(MILL), game.FreeLand(game.TileOf(MILL).Size.X, game.TileOf(MILL).Size.Y)),
    };

    private readonly GameDriver m_game = ResortDriving.InResort();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("nothing is wrong", ALL)]
    [InlineData("the storages are full", ALL)]
    [InlineData("the purse is empty", ALL)]
    [InlineData("the post is being restored", RestoringLesson.NAME)]
    [InlineData("the post is restored", RestoringLesson.NAME)]
    [InlineData("nobody is at the post", TradingLesson.NAME)]
    [InlineData("the ship is away", CargoLesson.NAME)]
    [InlineData("the ship is back", CargoLesson.NAME)]
    [InlineData("one crate is full", CargoLesson.NAME)]
    [InlineData("the machines are busy", WorkshopLesson.NAME)]
    [InlineData("the machines are done and the shed is full", WorkshopLesson.NAME)]
    [InlineData("the mill has moved", WorkshopLesson.NAME)]
    public void ALessonEndsSoonAndLeavesThePlayerFreeAlthough(string plight, string only)
    {
        foreach (var lesson in LaterLessonDriving.LaterLessonNames.Where(name => only is ALL || name == only))
        {
            m_game.GrowFor(lesson);
            s_plights[plight](m_game);
            m_game.LookAt(new Vector2(-30, 30));

            m_game.RewardLesson(lesson);
            var start = Time.UnscaledNow;
            m_game.FollowLessons(beforeMove: () =>
            {
                m_game.Wait(SECONDS_TO_THINK);
                AssertTheArrowIsOnItsTarget(m_game);
            });

            Assert.InRange(Time.UnscaledNow - start, 0, LONGEST_LESSON);
            if (lesson == VisitLesson.NAME)
                AssertOnAVisit();
            else
                AssertFree(lesson);
        }
    }

    [Fact]
    public void NobodyIsTaughtWhatTheyHaveDoneAlone()
    {
        m_game.GrowFor(CargoLesson.NAME);
        SendShip(m_game);
        m_game.AwaitShip(0);
        m_game.OpenHarbour();
        m_game.UnloadShip(0);
        m_game.RestartInResort();
        m_game.Claim(new TutorialReward(CargoLesson.NAME));
        m_game.Step(2);
        Assert.Null(m_game.Lesson);
    }

    [Fact]
    public void TheMerchantsWagonMayBeLeftWithTheBackKey()
    {
        Begin(DealerLesson.NAME);
        m_game.FollowLessons(until: () => m_game.LessonStep is WaitForErrandTutorialStep);
        m_game.Wait(1);
        m_game.Key(Key.Escape);
        m_game.Wait(1);
        AssertFree(DealerLesson.NAME);
    }

    [Fact]
    public void TheMerchantRunsOneErrandForNothing()
    {
        Begin(DealerLesson.NAME);
        m_game.FollowLessons(until: () => m_game.LessonStep is WaitForErrandTutorialStep);
        var (coins, mint) = (m_game.ResortCoins, m_game.Amount("mint"));
        m_game.AskZuzu();
        m_game.Tap("FreeContract/word.free");
        m_game.Wait(0.6);
        m_game.SendZuzuFor("mint");
        m_game.BuyOffer(3);

        AssertFree(DealerLesson.NAME);
        Assert.Equal((coins, mint + 12), (m_game.ResortCoins, m_game.Amount("mint")));
        m_game.Wait(2);
        m_game.AskZuzu();
        Assert.False(m_game.Sees("FreeContract"));
    }

    /// <param name="hours">How long the game stays closed after each interruption.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void AnInterruptedLessonBeginsAgainWithTheResortAsItWas(int hours)
    {
        foreach (var lesson in LaterLessonDriving.LaterLessonNames.OrderBy(name => name == VisitLesson.NAME))
        {
            m_game.IsNewGuest = false;
            Begin(lesson);
            m_game.IsNewGuest = true;
            AssertItSurvivesEveryInterruption(m_game, lesson, TimeSpan.FromHours(hours));

            // The visit's ends away from home.
            if (lesson != VisitLesson.NAME)
                AssertFree(lesson);
        }
    }

    [Fact]
    public void ClickingEverywhereEscapeAndLosingFocusStopNoLesson()
    {
        var random = new Random(1);
        foreach (var lesson in LaterLessonDriving.LaterLessonNames)
        {
            Begin(lesson);
            FidgetThrough(m_game, random);
        }
    }

    [Fact]
    public void ALessonWaitsForWhatItsQuestBringsAndHoldsTheRestBackUntilItIsOver()
    {
        m_game.Levels.DebugPlayerLevelUp(3);
        m_game.GrowFor(TradingLesson.NAME);
        m_game.Resolve<TutorialPersistence>().RemoveTutorialFromPersistence(TradingLesson.NAME);
        m_game.StartQuests("trading_post");
        m_game.GainXp(m_game.Levels.XpLeftToLevelUp - 1);
        m_game.OpenQuest("trading_post");
        m_game.Tap("Claim");

        List<string> seen = [];
        m_game.Until(() => m_game.Lesson is not null);
        m_game.FollowLessons(beforeMove: () =>
        {
            var screen = m_game.Resolve<ScreenManager>().GetLastScreen();
            seen.Add((screen as DialogScreen)?.Controller.Key ?? $"{screen?.GetType().Name}");
            if (seen is [.., "lesson.resort.trade_open"])
                m_game.QueueGift(new ItemReward(1, 10));
            if (seen is [.., "lesson.resort.traded"])
                m_game.GainLevel();
        });

        Assert.Equal(["LootBoxScreen", "LevelUpScreen", "lesson.resort.trading"], seen.Distinct().Take(3));
        Assert.Equal("lesson.resort.traded", seen[^1]);
        Assert.Equal(["LevelUpScreen", "LootBoxScreen"], m_game.HearOut().Order());
    }

    private static void CloseScreens(GameDriver game)
    {
        game.Resolve<ScreenManager>().CloseAllScreens();
        game.Wait(1);
    }

    private static void FillStorages(GameDriver game)
    {
        foreach (var item in (string[])["hibiscus", "lemon_tealight"])
            game.Give(item, game.Storage.GetCapacityLeft(game.Item(item).ItemType));
    }

    private static void SendShip(GameDriver game)
    {
        game.OpenHarbour();
        game.UnlockLane(0);
        game.StockShip(0);
        game.LoadShip(0);
        CloseScreens(game);
    }

    private static void RunMill(GameDriver game)
    {
        game.Give("mint", 8);
        game.OpenHall(MILL);
        game.FeedMachines("mint_oil", 0, 1);
        CloseScreens(game);
    }

    private void Begin(string lesson)
    {
        m_game.GrowFor(lesson);
        m_game.RewardLesson(lesson);
        Assert.Equal(lesson, m_game.Lesson?.TutorialName);
    }

    private void AssertOnAVisit()
    {
        m_game.Until(() => m_game.IsInResort && m_game.Visits.IsFriendMode);
        m_game.Wait(1);
        Assert.Null(m_game.Lesson);
        Assert.True(m_game.Sees("Cappy's Cousin"));
    }

    private void AssertFree(string lesson)
    {
        AssertNothingIsHeldOrPointedAt(m_game);
        Assert.True(m_game.Resolve<TutorialManager>().IsAlreadyDone(lesson));
        Assert.Equal(LockShowScreenTypes.None, m_game.Resolve<LockManager>().LockedScreenTypes);
        Assert.NotEqual(0, m_game.Resolve<ISpeedUpManager>().Cost(SpeedUpType.CARGO_SHIP, new(seconds: 3600)));
    }
}
