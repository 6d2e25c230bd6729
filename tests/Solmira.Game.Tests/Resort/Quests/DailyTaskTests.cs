using Newtonsoft.Json.Linq;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Quests.Daily;
using Solmira.Resort.Quests.Daily.Screens;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Game.Tests.Resort.Quests;

public abstract class DailyTaskTestBase(GameDriver game) : IDisposable
{
    protected readonly GameDriver m_game = game;

    private protected DailyTask Today => m_game.DailyTasks.ActiveDailyTask!;
    protected List<bool> Ticks => m_game.DailyRows.ConvertAll(row => row.m_completedIcon.IsActive);

    public virtual void Dispose() => m_game.Dispose();

    /// <summary>The reception's appeal is counted at the next load, and brings a new rank.</summary>
    protected void Restart(TimeSpan away = default)
    {
        m_game.RestartInResort(away);
        m_game.Wait(1);
        m_game.HearOut();
        m_game.Wait(2);
    }

    protected void Begin(string key)
    {
        m_game.GrantReception();
        m_game.StartDailyTask(key);
    }
}

public sealed class DailyTaskTests() : DailyTaskTestBase(GameDriver.InResort())
{
    private const string RECEPTION = "resort_reception";

    private DateTime Now => m_game.Resolve<ITimeManager>().UtcNow;
    private bool HasBalloon => m_game.ViewOf(RECEPTION).Node.FindInChildren<BuildingBalloon>()!.IsShown;
    private bool IsWaiting => m_game.Find<DailyTaskScreen>().m_loadingView.IsShown;

    [Fact]
    public void TheReceptionShowsItsPreviewUntilTheUnlockAndThenTheBoard()
    {
        m_game.BuildingOf(RECEPTION).ForceImmediateBuildingUpgrade(1);
        m_game.Wait(3);
        m_game.OpenDailyTasks();
        Assert.Equal(4, m_game.Find<LockedBuildingScreen>().Controller.PlayerLevelRequirement);
        m_game.Key(Key.Escape);
        m_game.Wait(1);

        Begin("sweet_tooth");
        Assert.False(HasBalloon);
        m_game.OpenDailyTasks();
        Assert.True(m_game.Sees("Collect 12 new Coconuts") && m_game.Sees("New tasks in"));
        m_game.Press("Bonus");
        m_game.Until("Gift Chest");
        m_game.Release();

        m_game.Wait(1);
        m_game.Drag(m_game.DailyRows[3].Face.Description, m_game.DailyRows[1].Face.Description);
        m_game.Wait(1);
        Assert.True(m_game.Sees("Use up 16 Mint Sprigs"));
    }

    [Fact]
    public void RowsAndBonusPayOnceAndStayClaimedOverARestart()
    {
        Begin("tea_time");
        m_game.Give("mint", 12);
        m_game.Give("lemon", 6);
        m_game.Step();
        Assert.Equal((true, 1), (HasBalloon, m_game.Amount("lemon")));

        var coins = m_game.ResortCoins;
        m_game.OpenDailyTasks();
        m_game.DoubleClick(m_game.DailyRows[0].m_claimButton);
        m_game.ClaimDailyRows();
        Assert.Equal((coins + 30, false), (m_game.ResortCoins, HasBalloon));
        m_game.ClaimDailyBonus();
        Assert.True(m_game.Sees("Claim 1 more first"));

        m_game.Give("lemon", 3);
        Restart();
        m_game.OpenDailyTasks();
        Assert.Equal([true, false, false, true, false], Ticks);
        Assert.Equal(4, m_game.Amount("lemon"));

        m_game.Key(Key.Escape);
        m_game.HearOut();
        m_game.BuyBuilding("bench");
        m_game.Resolve<ScreenManager>().CloseAllScreens();
        m_game.Wait(3);
        m_game.OpenDailyTasks();
        m_game.ClaimDailyRows();
        m_game.Wait(2);
        Assert.True(HasBalloon && m_game.Sees("It's all yours. Take it!"));
        m_game.ClaimDailyBonus();
        m_game.Until(() => m_game.IsGiftShown);
        m_game.OpenGift();

        Restart();
        Assert.False(HasBalloon);
        m_game.OpenDailyTasks();
        m_game.ClaimDailyBonus();
        Assert.True(m_game.Sees("You have had this bonus"));
    }

    [Fact]
    public void MidnightChangesTheOpenBoardBehindAWaitAndTakesNoUnfinishedStock()
    {
        Begin("tea_time");
        m_game.Give("mint", 12);
        m_game.Give("lemon", 1);
        m_game.OpenDailyTasks();
        m_game.SetFocus(false);
        m_game.Sleep(Today.GetEndTime() - Now - TimeSpan.FromSeconds(2));
        m_game.SetFocus(true);

        m_game.Until(() => IsWaiting, timeout: 4);
        m_game.Wait(2.5);
        Assert.False(m_game.Sees(m_game.DailyRows[0].m_claimButton));
        m_game.Wait(0.7);
        Assert.Equal((false, false, 1), (IsWaiting, HasBalloon, m_game.Amount("lemon")));
        Assert.Equal(Today.Goals, m_game.DailyRows.Select(row => row.Goal));
        Assert.Equal(Now.Date.AddDays(1), Today.GetEndTime());
    }

    [Fact]
    public void AfterTwoMidnightsThereIsOneNewTaskFromZero()
    {
        Begin("tea_time");
        m_game.Give("mint", 5);

        Restart(TimeSpan.FromDays(2));

        Assert.Equal(Now.Date, m_game.DailyTasks.ActiveDailyTasks.Single().CreationTime.Date);
        Assert.All(Today.Goals.OfType<CollectItemGoal>(), goal => Assert.Equal(0, goal.DoneQuantity));
    }

    [Theory]
    [InlineData(5, DayOfWeek.Monday, "green_fingers lemon_squeeze tea_time")]
    [InlineData(5, DayOfWeek.Wednesday, "lemon_squeeze tea_time")]
    [InlineData(13, DayOfWeek.Sunday, "candlelight spa_treats weekend_fair")]
    [InlineData(19, DayOfWeek.Wednesday, "king_tide spice_route vanilla_sky")]
    [InlineData(20, DayOfWeek.Sunday, "fine_scents full_house high_season slow_morning")]
    [InlineData(25, DayOfWeek.Monday, "grand_dig")]
    public void TheTaskIsChosenByWeekdayAndLevel(int level, DayOfWeek day, string expected)
    {
        m_game.GrantReception();
        m_game.Levels.DebugPlayerLevelUp(level);
        m_game.Sleep(TimeSpan.FromDays((day - Now.DayOfWeek + 7) % 7));
        SortedSet<string> chosen = [];

        for (var draws = 0; draws < 60; draws++)
        {
            m_game.DailyTasks.DebugFinishAndStartDailyTask("");
            chosen.Add(Today.Key);
        }

        Assert.Equal(expected, string.Join(' ', chosen));
    }

    [Fact]
    public void AnEndlessTaskOutlivesMidnightsAndGivesWayOnceAllIsCollected()
    {
        Begin("tea_time");
        m_game.StartDailyTask("open", DailyTask.ENDLESS);
        Restart(TimeSpan.FromDays(3));
        m_game.DailyTasks.DebugCompleteDailyTasks();
        m_game.OpenDailyTasks();
        Assert.Equal(("open_house", false), (Today.Key, m_game.Sees("New tasks in")));

        m_game.ClaimDailyRows();
        m_game.ClaimDailyBonus();

        Assert.False(Today.IsInfinite || Today.HasCollectedRewards);
        Assert.Equal(Now.Date.AddDays(1), Today.GetEndTime());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnEndlessTaskShowsItsEndWithTheLastClaim(bool isBonusLast)
    {
        m_game.GrantReception();
        m_game.StartDailyTask("tea_time", DailyTask.ENDLESS);
        m_game.DailyTasks.DebugCompleteDailyTasks();
        Today.Goals.SkipLast(1).ToList().ForEach(m_game.DailyTasks.ClaimGoalRewards);
        Today.TaskRewards.Clear();
        m_game.OpenDailyTasks();

        if (isBonusLast)
            m_game.ClaimDailyRows();
        Assert.False(m_game.Sees("New tasks in"));
        m_game.ClaimDailyBonus();
        m_game.ClaimDailyRows();

        Assert.True(m_game.Find<DailyTaskScreen>().m_timerContainer.IsActive);
    }

    [Fact]
    public void AfterABattleTheBalloonIsBackAndGoalsCountOnce()
    {
        Begin("tea_time");
        m_game.Give("lemon", 5);
        m_game.Give("mint", 2);

        m_game.LeaveResort();
        m_game.EnterResort();
        m_game.Give("mint", 3);
        m_game.Wait(1);

        Assert.Equal((true, 5), (HasBalloon, Today.Goals[0].DoneQuantity));
    }

    [Fact]
    public void GoodsThatAreBoughtForADealAreNotTakenForATask()
    {
        m_game.GrantReception();
        m_game.RestoreTradingPost();
        m_game.StartDailyGoals(m_game.NewGoal<GetMeItemGoal>(2, "mint_tea"));
        m_game.PinDeal(0, 0, [new ItemRequirement(m_game.Item("mint_tea").Id, 2)], new ItemReward(1, 5));
        var coins = m_game.ResortCoins;

        m_game.OpenTradingPost();
        m_game.CompleteDeal(0);
        m_game.Tap("BuyMissingItemScreen/Buy");
        m_game.Wait(2);
        Assert.Equal((coins + 5, 0), (m_game.ResortCoins, Today.Goals[0].DoneQuantity));

        m_game.Give("mint_tea", 2);
        m_game.Until("Handed over for a task: 2 Mint Teas", timeout: 1);
        Assert.Equal((true, 0), (Today.Goals[0].IsCompleted, m_game.Amount("mint_tea")));
    }

    [Fact]
    public void TheReceptionOpensWithATaskOfItsOwn()
    {
        var reception = m_game.BuildingOf(RECEPTION);
        m_game.Resolve<FeatureManager>().UnlockNewFeature(FeatureKeys.DAILY_TASK);
        reception.ForceImmediateBuildingUpgrade(0);
        reception.StartUpgrade(forceUpgrade: true);
        m_game.Sleep(TimeSpan.FromMinutes(1));
        m_game.Wait(5);
        Assert.NotEqual("open_house", Today.Key);

        m_game.TapBuilding(RECEPTION);
        m_game.Wait(1);
        Assert.Equal(("open_house", true), (Today.Key, Today.IsInfinite));
    }

    [Fact]
    public void NothingIsTakenBeforeTheReceptionIsOpen()
    {
        m_game.Resolve<FeatureManager>().UnlockNewFeature(FeatureKeys.DAILY_TASK);
        m_game.Give("lemon", 1);
        m_game.StartDailyGoals(m_game.NewGoal<GetMeItemGoal>(1, "lemon"));
        m_game.Wait(1);
        Assert.Equal(1, m_game.Amount("lemon"));

        m_game.BuildingOf(RECEPTION).ForceImmediateBuildingUpgrade(1);
        m_game.Until("Handed over for a task: 1 Lemon", timeout: 1);
        Assert.Equal(0, m_game.Amount("lemon"));
    }

    [Fact]
    public void GoalsWithoutRewardsAreCollectedByThemselvesAndLikeKeysStayApart()
    {
        m_game.GrantReception();
        m_game.StartDailyGoals(
            m_game.NewGoal<TradingPostCollectItemGoal>(5, "mint"),
            m_game.NewGoal<CollectItemGoal>(5, "mint"),
            m_game.NewGoal<GetMeItemGoal>(2, "planks"),
            m_game.NewGoal<GetMeItemGoal>(3, "lemon")
        );
        m_game.Give("mint", 5);
        m_game.Give("lemon", 4);
        m_game.Until("Handed over for a task: 3 Lemons", timeout: 1);

        Assert.Equal([0, 5], Today.Goals[..2].Select(goal => goal.DoneQuantity));
        Assert.Equal(
            (3, 4, 1),
            (m_game.DailyTasks.GetCollectGoalsAmount(Today.Key), m_game.Amount("planks"), m_game.Amount("lemon"))
        );
    }
}

public sealed class DailyTaskTableTests : DailyTaskTestBase
{
    private const string TABLE = "daily task";

    private readonly OwnServer m_server;

    public DailyTaskTableTests()
        : this(new OwnServer()) { }

    private DailyTaskTableTests(OwnServer server)
        : base(GameDriver.InResort(server.Launch)) => m_server = server;

    public override void Dispose()
    {
        base.Dispose();
        m_server.Dispose();
    }

    [Theory]
    [InlineData("gone", "mint")]
    [InlineData("shorter", "mint")]
    [InlineData("changed", "lemon")]
    public void ASavedTaskOutlivesAChangeOfItsRow(string change, string counted)
    {
        Begin("tea_time");
        m_game.Give("mint", 12);
        m_game.Give("lemon", 1);
        m_game.OpenDailyTasks();
        m_game.ClaimDailyRows();
        m_server.EditTable(
            TABLE,
            rows =>
            {
                if (change == "gone")
                    rows[0].Remove();
                else if (change == "shorter")
                    rows[0]["goals"] = new JArray(rows[0]["goals"]![0]!);
                else
                    rows[0]["goals"]![0]!["p1"] = "lemon";
            }
        );

        Restart();
        m_game.OpenDailyTasks();

        Assert.Equal([12, 0, 0, 1, 0], Today.Goals.Select(goal => goal.DoneQuantity));
        Assert.Equal((counted, true), (Today.Goals[0].Key, Ticks[0]));
    }

    [Fact]
    public void GoalsThatChangePlacesDoNotPayAgain()
    {
        m_game.GrantReception();
        GoalBase[] goals = [m_game.NewGoal<CollectItemGoal>(2, "mint"), m_game.NewGoal<CollectItemGoal>(2, "lemon")];
        Array.ForEach(goals, goal => goal.Rewards.Add(new ItemReward(1, 5)));
        m_game.StartDailyGoals(goals);
        m_game.Give("lemon", 2);
        m_game.OpenDailyTasks();
        m_game.ClaimDailyRows();
        m_server.EditTable(
            TABLE,
            rows =>
                rows.First(row => (string?)row["key"] == Today.Key)["goals"] = JArray.Parse(
                    """[{ "$type": "CollectItemGoal", "p1": "lemon" }, { "$type": "CollectItemGoal", "p1": "mint" }]"""
                )
        );

        Restart();
        m_game.OpenDailyTasks();

        Assert.Equal([true, false], Ticks);
    }

    [Theory]
    [InlineData("UnlockBuildingGoal", "castle", "names no building")]
    [InlineData("DoSpecificUpgradeInAnyBuildingGoal", "magic", "names no power-up")]
    public void AGoalThatNamesNothingStopsTheLoadAndSaysWhere(string kind, string subject, string fault)
    {
        m_server.EditTable(
            TABLE,
            rows =>
                rows[1]["goals"]![0] = new JObject
                {
                    ["$type"] = kind,
                    ["quantity"] = 1,
                    ["p1"] = subject,
                }
        );
        m_game.Restart();
        m_game.Load();
        m_game.ToleratesErrors = true;

        m_game.Tap("Resort");
        m_game.Until("Failed to load quest file");

        Assert.Contains(m_game.Errors, error => error.Message.Contains($"\"lemon_squeeze\" {fault}"));
    }

    [Fact]
    public void OnlyADayInLowerCaseIsToday()
    {
        var days = string.Join(", ", Enum.GetNames<DayOfWeek>());
        m_game.GrantReception();
        m_game.Levels.DebugPlayerLevelUp(5);
        m_server.EditTable(
            TABLE,
            rows =>
            {
                foreach (var row in rows)
                    row["day"] = (string?)row["key"] == "slow_morning" ? days.ToLowerInvariant() : days;
            }
        );

        Restart();
        m_game.DailyTasks.DebugFinishAndStartDailyTask("");

        Assert.Equal("slow_morning", Today.Key);
    }

    [Fact]
    public void AClaimWithoutTheServerOutlivesARestart()
    {
        Begin("tea_time");
        Restart();
        m_game.Give("mint", 12);
        m_game.OpenDailyTasks();
        m_game.ToleratesErrors = true;
        m_server.Stop();
        m_game.ClaimDailyRows();
        var coins = m_game.ResortCoins;

        m_game.Quit();
        m_server.Start();
        Restart();
        m_game.OpenDailyTasks();

        Assert.Equal((coins, true), (m_game.ResortCoins, Ticks[0]));
    }
}
