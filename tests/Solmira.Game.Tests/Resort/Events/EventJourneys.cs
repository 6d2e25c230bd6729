using Corvane.Models.Entities;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Events;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Events.Offline;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Tooltips;

namespace Solmira.Game.Tests.Resort.Events;

/// <summary>The shipped events on the game's own backend, whose first day is Thursday, the first of a tea fair.</summary>
public sealed class EventJourneys
{
    private const string TEA = "tea_token";
    private const string FAIR = "tea_fair";
    private const string FESTIVAL = "blossom_festival";

    [Fact]
    public void TheUnlockingLevelBringsTheWelcomeAndThenAContestWhoseInterludePlaysOnce()
    {
        using var game = GameDriver.Loaded();
        (game.HasEvents, game.SeesInterludes) = (true, true);
        game.EnterResort();
        while (game.Levels.CurrentLevel < 7)
        {
            Assert.Empty(game.RunningEvents);
            game.GainLevel();
            game.Wait(1);
            game.HearOut();
        }
        game.RestartInResort(TimeSpan.FromMinutes(20));
        game.AwaitEvents();
        Assert.Equal(["welcome"], game.RunningEvents);
        Assert.False(game.IsInConversation);

        game.SleepUntil(Assert.Single(game.Events.GetOfflineEvents()).DateRange.End);
        Assert.Equal([FAIR], game.RunningEvents);
        HearInterlude(game, FAIR);
        game.RestartInResort();
        game.AwaitEvents();
        Assert.False(game.IsInConversation);

        // The same lesson plays again in the fair's next run, but not over a screen.
        game.Resolve<ScreenManager>().CloseAllScreens();
        game.Wait(1);
        game.Tap("Storage");
        game.SleepUntil(game.Contest.DateRange.Start.AddDays(6));
        Assert.False(game.IsInConversation);
        game.Key(Key.Escape);
        HearInterlude(game, FAIR);
    }

    [Fact]
    public void MakingAndTradingPayTokensAndAllButABoughtBuildingGoesAtTheEnd()
    {
        using var game = GameDriver.InContest();
        game.RestoreHarbour(level: 8);
        game.RestoreTradingPost();
        game.BuildProducers("sweet_kitchen", "oil_press");
        Assert.True(IsFestive(game));

        MakeForTokens(game);
        TradeForTokens(game);
        ShipForTokens(game);

        game.SetAmounts((TEA, 650));
        game.BuyBuilding("giant_teapot");
        game.StartJobs("fair_biscuit");

        // Each load finishes the fair's earlier runs again, which must take nothing from this one.
        game.RestartInResort();
        game.AwaitEvents();
        Assert.Equal((50, 1), (game.Amount(TEA), game.Amount("fair_biscuit")));
        Assert.NotEmpty(game.QueueOf("sweet_kitchen"));
        Assert.All(game.Deals, deal => Assert.InRange(TokensIn(game, deal.Rewards, TEA), 5, 20));

        game.SleepUntil(game.Contest.DateRange.End);
        CheckThatTheFairIsOver(game);
    }

    [Fact]
    public void AContestThatEndsWhileItsBuildingIsBeingPlacedTakesTheBuildingBack()
    {
        using var game = GameDriver.InContest();
        game.SetAmounts((TEA, 650));
        var land = game.FreeLand(3, 3);
        game.StartBuying("giant_teapot");
        game.SendTo(land);
        game.SleepUntil(game.Contest.DateRange.End);
        game.Tap("Confirm");
        game.Wait(0.3);
        Assert.True(game.Sees("This building's event is over"));
        game.Wait(1);
        Assert.Equal((0, false), (game.Resolve<ScreenManager>().ScreenStackCount, game.World.IsInEditMode));
        Assert.Null(game.ViewAt(land));
    }

    [Fact]
    public void ABoosterRunsAcrossARestartAndOutdoesTheWeekend()
    {
        using var game = GameDriver.InContest();
        game.SleepUntil(game.Events.GetNextEvents().First(one => one.Data.Id == "sunny_weekend").DateRange.Start);
        Assert.Equal((4, 150), (XpFor(3), game.Events.MultiplySoftCurrency(100)));

        game.StartOfflineEvent("booster", minutes: 60);
        game.RestartInResort(TimeSpan.FromMinutes(58));
        Assert.Equal(6, XpFor(3));
        game.RestartInResort(TimeSpan.FromMinutes(2));
        Assert.Equal(4, XpFor(3));
        game.RestartInResort(TimeSpan.FromDays(2));
        Assert.Equal((3, 100), (XpFor(3), game.Events.MultiplySoftCurrency(100)));

        int XpFor(int earned)
        {
            var before = game.Levels.CurrentXp;
            game.GainXp(earned);
            return game.Levels.CurrentXp - before;
        }
    }

    [Fact]
    public void AContestTellsOfEachMomentOnceAndItsPrizesWaitSixtyDays()
    {
        using var game = GameDriver.InContest();
        var (contest, heard) = (game.Contest, Listen(game));
        var id = contest.InstanceId;
        game.EarnTokens(29);
        contest.OnHUDInteraction();
        contest.OnHUDInteraction();
        Assert.False(contest.Board.IsJoiningEvent);
        game.Give(TEA, 1);
        game.EarnTokens(470);
        contest.Milestones.AddMilestoneCompleted(contest.Milestones.MilestonesGroups[1]);
        Assert.Throws<ArgumentException>(() =>
            contest.Milestones.AddMilestoneCompleted(contest.Milestones.MilestonesGroups[1])
        );
        Assert.Throws<ArgumentException>(() =>
            contest.Milestones.AddMilestoneCompleted(contest.Milestones.MilestonesGroups[3])
        );
        Assert.Equal(
            [
                new OnSendAnalyticsEventModuleSignal(true, FAIR, id, 29, 0, 8, -1),
                new OnLeaderboardJoinSignal(FAIR, id, 500),
                new OnCollectMilestoneSignal(FAIR, id, 500, 1),
            ],
            heard
        );

        Assert.True(contest.Board.HasRewardToCollect());
        var rows = game.ReadBoard();
        Assert.Equal(
            (19, 500),
            (rows.Count(row => row.AvatarKey is not null), rows.Single(row => row.Nickname == "You").Score)
        );
        Assert.False(contest.Board.HasRewardToCollect() || contest.Board.NeedUpdate());
        game.EarnTokens(1300);

        game.RestartInResort(TimeSpan.FromDays(60));
        game.AwaitEvents();
        (contest, heard) = (game.Events.GetEvent(id)!, Listen(game));
        Assert.Equal([contest], game.Events.GetPreviousEvents().Where(one => one.HasRewardToCollect()));
        Assert.InRange(contest.Board.OwnRank, 4, 10);
        Assert.Equal(contest.Board.LeaderboardGroups[2].Rewards, contest.Board.CalculateRewards());
        Assert.Equal(
            (9, 1),
            (contest.Milestones.CalculateRewards().Length, contest.Milestones.GetAlreadyCollectedRewards().Length)
        );

        contest.OnEventFinished();
        contest.OnEventFinished();
        game.Step(2);
        Assert.Equal([new OnSendAnalyticsEventModuleSignal(false, FAIR, id, 1800, 1, 8, contest.Board.OwnRank)], heard);
        contest.Milestones.CollectAllRemainingRewards();
        contest.Board.CollectAllRemainingRewards();
        game.RestartInResort();
        game.AwaitEvents();
        Assert.False(game.Events.GetEvent(id)!.HasRewardToCollect());
    }

    [Fact]
    public void TiesShareARankAndUnreadableScoresKeepTheirPlace()
    {
        using var game = GameDriver.InContest();
        var prefix = $"{FAIR}.{game.Contest.InstanceId}.";

        var rows = game.Contest.Board.Rank([
            Row("bare"),
            Row("d", (TEA, 30), ("current_level", 1)),
            Row("other", ("mint", 45)),
            Row("a", (TEA, 50), ("current_level", 1)),
            Row("b", (TEA, 40), ("current_level", 1)),
            Row("c", (TEA, 40), ("current_level", 1)),
            Row("levelless", (TEA, 35)),
        ]);

        Assert.Equal("a1 b3 c3 d6", string.Join(' ', rows.Select(row => row.PlayerId + row.Rank)));

        Score Row(string id, params (string Key, double Value)[] values) =>
            new(id, id, "") { Attributes = values.ToDictionary(one => prefix + one.Key, one => one.Value) };
    }

    [Fact]
    public void ASuspendedContestGoesOnAndAnOfflineOneAsksNobodyAndPaysNoRank()
    {
        using var game = GameDriver.InContest();
        var contest = game.Contest;
        game.EarnTokens(40);
        game.SleepUntil(game.StartOfflineEvent("welcome", minutes: 1).DateRange.End);
        game.EarnTokens(5);
        Assert.Equal(
            (false, 45),
            (contest.Board.FinishedEvent, game.ReadBoard().Single(row => row.Nickname == "You").Score)
        );

        var offline = game.StartOfflineEvent(FESTIVAL, minutes: 1);
        game.Give("blossom_token", 40);
        game.SleepUntil(offline.DateRange.End);
        Assert.Equal(
            (40, true, false),
            (offline.Board.Progress, offline.Board.FinishedEvent, offline.HasRewardToCollect())
        );
    }

    [Fact]
    public void WhatIsGainedBetweenAContestsEndAndItsFinishJoinsNoBoard()
    {
        using var game = GameDriver.InContest();
        var contest = game.Contest;
        game.Sleep(contest.DateRange.End.AddSeconds(0.1) - game.Resolve<ITimeManager>().UtcNow);
        game.Give(TEA, contest.Board.RequirementTargetAmount);
        game.AwaitEvents();
        Assert.Equal((true, false), (contest.Board.FinishedEvent, contest.Board.IsJoiningEvent));
    }

    [Fact]
    public void OfflineEventsCanBeRemovedListedAndCleared()
    {
        using var game = GameDriver.InResort();
        var (manager, saved) = (game.Resolve<IOfflineEventManager>(), game.Resolve<OfflineEventPersistence>());
        var ids = ((string[])["welcome", "booster", FAIR])
            .Select(id => game.StartOfflineEvent(id, 5).InstanceId)
            .ToList();
        Assert.True(IsFestive(game));

        manager.Remove(ids[0]);
        manager.PrintAll();
        Assert.Equal([ids[2], ids[1]], saved.Events.Select(record => record.InstanceId));
        Assert.Contains($"*Instance Id: '{ids[1]}' Event Id: 'booster' Debug: 'False'", game.Log[^1].Message);
        manager.Clear();
        game.AwaitEvents();
        Assert.False(IsFestive(game));
        game.RestartInResort();
        Assert.Empty(game.Events.GetOfflineEvents());
    }

    private static void MakeForTokens(GameDriver game)
    {
        game.StartJobs("fair_biscuit", "mint_oil");
        game.LetWork(500);
        game.OpenFactory("sweet_kitchen");
        var shelf = Assert.Single(game.FullShelves).m_rewardView;
        Assert.True(shelf.Face.EventIcon!.Node.IsActive && shelf.Icon.Look is not null);
        game.Press(game.FactoryCard("fair_biscuit").DragNDrop);
        game.Wait(1.5);
        Assert.Equal(
            "x10",
            game.Find<TooltipRequirementScreen>().Node.FindAll<ItemRewardView>().Single().HorizontalText.Text
        );
        game.Release();
        game.Wait(1);
        game.CollectShelves();
        Assert.Equal(10, game.Amount(TEA));
        game.CloseFactory();

        game.OpenHall("oil_press");
        Assert.True(game.Hall.WorkshopScreenItemList[0].m_machineState.ItemView.EventIcon!.Node.IsActive);
        game.CollectMachines(0);
        Assert.Equal(14, game.Amount(TEA));
        game.Key(Key.Escape);
        game.Wait(2);
    }

    private static void TradeForTokens(GameDriver game)
    {
        var earlier = game.Amount(TEA);
        var paid = TokensIn(game, game.Deals[0].Rewards, TEA);
        game.StockFor(game.Deals[0]);
        game.OpenTradingPost();
        game.CompleteDeal(0);
        Assert.InRange(paid, 5, 20);
        Assert.Equal((earlier + paid, earlier + paid), (game.Amount(TEA), game.Contest.Milestones.Progress));
        game.Key(Key.Escape);
        game.Wait(2);
    }

    private static void ShipForTokens(GameDriver game)
    {
        var earlier = game.Amount(TEA);
        game.OpenHarbour();
        game.UnlockLane(0);
        game.StockShip(0);
        game.LoadShip(0);
        game.AwaitShip(0);
        game.UnloadShip(0);
        game.Wait(3);
        Assert.InRange(game.Amount(TEA) - earlier, 25, 90);
        game.Key(Key.Escape);
        game.Wait(2);
        game.HearOut();
    }

    private static void CheckThatTheFairIsOver(GameDriver game)
    {
        Assert.Equal((0, 0, 0L), (game.Amount(TEA), game.Amount("fair_biscuit"), game.Contest.Milestones.Progress));
        Assert.Empty(game.QueueOf("sweet_kitchen").Concat(game.ShelvesOf("sweet_kitchen")));
        Assert.Throws<DriverException>(() => game.JobOf("fair_biscuit"));
        Assert.All(
            game.Deals,
            deal =>
                Assert.True(TokensIn(game, deal.Rewards, TEA) == 0 && TokensIn(game, deal.Rewards, "blossom_token") > 0)
        );
        Assert.Equal(
            [game.ShopItem("blossom_lantern"), game.ShopItem("blossom_swing"), game.ShopItem("blossom_arch")],
            game.Resolve<IShopItemManager>().GetShopItemsByCategory(ShopItemCategory.Events)
        );
        Assert.NotNull(game.ViewOf("giant_teapot"));
        Assert.True(IsFestive(game));
    }

    private static bool IsFestive(GameDriver game) =>
        game.Runtime.Scenes.FindByName(FestiveDecoration.NAME) is { IsActive: true };

    private static int TokensIn(GameDriver game, IEnumerable<Reward> rewards, string token) =>
        rewards
            .OfType<ItemReward>()
            .Where(reward => reward.ItemId == game.Item(token).Id)
            .Sum(reward => reward.Quantity);

    private static void HearInterlude(GameDriver game, string id)
    {
        game.Wait(1);
        Assert.True(game.IsInConversation);
        while (game.Lesson is null)
            game.NextLine();
        Assert.Equal($"{id}_briefing", game.Lesson?.TutorialName);
        game.FollowLessons();
        Assert.False(game.Contest.GetModules<InterludeEventModule>()[0].IsActive);
    }

    private static List<object> Listen(GameDriver game)
    {
        var (signals, heard) = (game.Resolve<SignalBus>(), new List<object>());
        signals.Subscribe<OnSendAnalyticsEventModuleSignal>(heard.Add);
        signals.Subscribe<OnLeaderboardJoinSignal>(heard.Add);
        signals.Subscribe<OnCollectMilestoneSignal>(heard.Add);
        return heard;
    }
}
