using Corvane.SDK;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Events;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Events.Modules.Leaderboards;
using Solmira.Resort.Events.Screens;
using Solmira.Resort.Events.Screens.Leaderboards;
using Solmira.Resort.Events.Screens.Milestones;
using Solmira.Resort.Events.Screens.Results;
using Solmira.Resort.Hud;
using Solmira.Resort.Shop;
using Solmira.Resort.UI.Cells;

namespace Solmira.Game.Tests.Resort.Events;

/// <summary>The events' icons and screens under the pointer. The first day is Thursday, the first of a tea fair.</summary>
public sealed class FairJourneys
{
    [Fact]
    public void TheWelcomeHasTheOnlyIconUntilItEndsAndAnEventWithoutAPrizeIsClosedByConfirm()
    {
        using var game = GameDriver.Loaded();
        game.HasEvents = true;
        game.EnterResort();
        game.OpenMail();
        Assert.False(game.Sees("EventBanner"));
        game.Key(Key.Escape);
        game.Wait(0.6);
        while (game.Levels.CurrentLevel < 7)
        {
            Assert.Empty(game.EventIcons);
            game.GainLevel();
            game.Wait(1);
            game.HearOut();
        }
        game.AwaitEvents();
        var icon = Assert.Single(game.EventIcons);
        var (welcome, shown) = (icon.Event!, icon.m_timeText.Text);
        game.Wait(2);
        Assert.StartsWith("29m", icon.m_timeText.Text);
        Assert.NotEqual(shown, icon.m_timeText.Text);

        game.Give("welcome_token", 3);
        game.SleepUntil(welcome.DateRange.End);
        Assert.Equal(["welcome", "tea_fair"], IconIds(game));
        game.OpenResult(welcome);
        game.Tap(new Int2(20, 400));
        game.Wait(0.6);
        game.OpenResult(welcome);
        Assert.True(game.Sees("No prize this time"));
        game.Tap("Confirm");
        game.Wait(0.6);
        Assert.Equal(["tea_fair"], IconIds(game));

        game.OpenMail();
        game.Tap("EventBanner");
        game.Wait(1);
        Assert.Same(game.Contest, game.Find<EventScreen>().Controller.Event);
        AssertSees(game, "Tea Fair", "Kettles on!", "Gather Tea Tokens", "Serve visitors");
        game.Tap("EventScreen/HowTo");
        game.Until("How events work", 2);
    }

    [Fact]
    public void MilestonesAreMarkedScrolledToAndClaimedOnce()
    {
        using var game = GameDriver.InContest();
        var mark = game.IconOf(game.Contest).m_notificationIcon;
        game.EarnTokens(29);
        Assert.False(mark.IsActive);
        game.EarnTokens(296);
        Assert.True(mark.IsActive);

        game.OpenEvent();
        var (tab, cards) = (game.Find<MilestoneTabContainer>(), game.MilestoneCards);
        Assert.Equal([("Prizes", true), ("Leaderboard", true)], Tabs(game));
        Assert.Equal(
            (cards[1].m_claimButton.Node.WorldRect.Max.X + cards[2].m_targetIcon.WorldRect.Min.X) / 2,
            tab.m_progressSlider.Fill.Node.WorldRect.Max.X,
            tolerance: cards[1].Node.WorldRect.Width / 20
        );
        game.Tap("ToTopPrize");
        game.Wait(0.6);
        Assert.True(game.Sees("2,000") && !game.Sees("ToTopPrize"));
        game.Tap("ToRules");
        game.Wait(0.6);
        Assert.True(game.Sees("Gather Tea Tokens") && !game.Sees("ToRules"));

        var coins = game.ResortCoins;
        game.DoubleClick(cards[0].m_claimButton);
        Assert.Equal(["event.modules.tea_milestones.dialogue.1"], game.HearOut());
        Assert.Equal(coins + 200, game.ResortCoins);

        var room = game.Storage.GetCapacityLeft(ItemType.BUILDING_ITEM);
        game.Give("glass", room);
        game.ClaimMilestone(1);
        Assert.True(game.Sees("Not enough room in the Red Barn"));
        game.Give("glass", -room);

        game.RestartInResort();
        game.AwaitEvents();
        game.OpenEvent();
        Assert.Equal([true, false, false], game.MilestoneCards.Take(3).Select(card => card.m_checkmark.IsActive));
        var planks = game.Amount("planks");
        game.ClaimMilestone(1);
        Assert.Equal((planks + 3, ("Prizes", false)), (game.Amount("planks"), Tabs(game)[0]));
    }

    [Fact]
    public void WhatComesWithAMilestonesChestIsSaidWhenTheChestHasClosed()
    {
        using var game = GameDriver.InContest();
        game.EarnTokens(2000);
        game.OpenEvent();
        game.Tap(game.MilestoneCards[5].m_claimButton);
        game.Until("Click to open");
        Assert.False(game.Sees("+8 Gems"));
        game.HearOut();
        Assert.True(game.Sees("+8 Gems"));
    }

    [Fact]
    public void TheBoardIsJoinedKeepsTheOwnRowInViewAndShowsWhoHasMoved()
    {
        using var game = GameDriver.InContest();
        game.OpenEvent();
        game.ShowEventTab("Leaderboard");
        AssertSees(game, "JoinTarget", "30");

        game.EarnTokens(30);
        var tab = game.Find<LeaderboardTabContainer>();
        game.TapEventTab("Leaderboard");
        Assert.True(tab.m_loadingView.IsShown && Rows(game) is []);
        game.Wait(1.2);
        Assert.False(tab.m_loadingView.IsShown);
        var champions = tab.m_champions.Shown.ToList();
        Assert.Equal(3, champions[0].Node.FindAll<ItemRewardView>().Count);
        Assert.Equal(20, Rows(game).Count);
        Assert.Equal("You", Assert.Single(Rows(game), row => row.Name.Style.Weight == FontWeight.ExtraBold).Name.Text);
        Assert.True(game.Sees("OwnBar"));
        game.Wheel("Ranks", -30);
        game.Wait(1);
        Assert.True(game.Sees("From place 11") && !game.Sees("OwnBar"));

        game.RestartInResort(TimeSpan.FromHours(8));
        game.AwaitEvents();
        game.Levels.CurrentLevel = 27; // As after the last level, the 25th, is passed twice.
        game.EarnTokens(9000);
        game.OpenEvent();
        game.ShowEventTab("Leaderboard");
        var changes = Rows(game).ConvertAll(row => int.Parse(row.ChangeNumber.Text));
        Assert.True(changes[0] > 10 && changes.Exists(change => change < 0));
        Assert.False(game.Sees("OwnBar"));
        Assert.Equal("25", Rows(game)[OwnPlace()].Level.Text);

        var (place, score) = (OwnPlace(), OwnScore());
        game.RestartInResort();
        game.AwaitEvents();
        game.OpenEvent();
        game.ShowEventTab("Leaderboard");
        Assert.Equal((place, score), (OwnPlace(), OwnScore()));

        int OwnPlace() => Rows(game).FindIndex(row => row.Name.Text == "You");
        string OwnScore() => Rows(game)[OwnPlace()].Score.Text;
    }

    [Fact]
    public void EqualLastTargetsFillTheBarAndNoMilestonesLeaveItEmpty()
    {
        using var game = GameDriver.InContest();
        var groups = game.Contest.Milestones.MilestonesGroups;
        groups.Add(new() { Guid = "twin", TargetQuantity = groups[^1].TargetQuantity });
        game.EarnTokens((int)groups[^1].TargetQuantity);
        game.OpenEvent();
        var bar = game.Find<MilestoneTabContainer>().m_progressSlider;
        Assert.Equal(1, bar.Value);

        groups.Clear();
        game.ShowEventTab("Prizes");
        Assert.Equal((0, 0f), (game.MilestoneCards.Count, bar.Value));
        Assert.False(game.Sees("ToTopPrize"));
    }

    [Fact]
    public void ATieHidesNobodyANameIsNoMarkupAndAFailedRefreshShowsTheRanksAtHand()
    {
        using var server = new OwnServer(new Thursday());
        using var game = GameDriver.InContest(server.Launch);
        game.EarnTokens(60);
        var ranks = game.ReadBoard();
        ranks.Clear();
        ranks.AddRange([
            .. Enumerable.Range(0, 10).Select(i => new EventPlayerRank($"{i}", 1, 99, "<size=9>Bo", 1)),
            new(CorvaneSDK.Player.Player!.PlayerId!, 11, 60, "You", 1),
        ]);

        game.ToleratesErrors = true;
        server.Stop();
        game.Sleep(TimeSpan.FromMinutes(6));
        game.OpenEvent();
        game.ShowEventTab("Leaderboard");
        game.Until(() => !game.Find<LeaderboardTabContainer>().m_loadingView.IsShown);
        Assert.Contains(game.Errors, error => error.Message.StartsWith("[LeaderboardTabContainer]"));
        Assert.Equal((11, "You"), (Rows(game).Count, Rows(game)[^1].Name.Text));
        Assert.True(Rows(game)[0].Name is { Literal: true, Text: "<size=9>Bo" });
    }

    [Fact]
    public void AContestThatEndsWhileItIsOpenLeadsToItsResultWhichPaysOnce()
    {
        using var game = GameDriver.InContest();
        var (fair, finishes) = (game.Contest, 0);
        game.Resolve<SignalBus>()
            .Subscribe<OnSendAnalyticsEventModuleSignal>(signal => finishes += signal.IsJoin ? 0 : 1);
        game.EarnTokens(500);
        game.OpenEvent();
        game.ClaimMilestone(0);
        game.SleepUntil(fair.DateRange.End);
        Assert.Equal("Ended", game.Find<EventScreen>().m_timeRemainingText.Text);
        game.LeaveEvent();
        Assert.Equal(["tea_fair.dialog_event_end"], game.HearOut());

        var result = game.Find<EventHeroMomentScreen>();
        var cards = result.Node.FindAll<EventHeroMomentRewardView>();
        Assert.Equal(["x2", "x1,000", "x3", "x5", "x3", "x200", "x2"], cards.Select(card => card.m_bottomText.Text));
        Assert.Equal(cards[^2..], cards.Where(card => card.m_lockedContainer.IsActive));
        Assert.True(result.m_scrollRect.Interactable && !result.m_cardView.m_trophyContainer.IsActive);
        Assert.True(game.Sees($"{fair.Board.OwnRank}th Place"));
        var (coins, gems) = (game.ResortCoins, game.Gems);
        game.DoubleClick(result.m_claimButton);
        game.Wait(1);
        Assert.Equal((coins + 1000, gems + 7, 1), (game.ResortCoins, game.Gems, finishes));

        // As if an update had lowered the other targets.
        fair.Milestones.Persistence.UpdateProgress(9000);
        game.RestartInResort();
        game.AwaitEvents();
        Assert.DoesNotContain("tea_fair", IconIds(game));
        game.OpenEvent();
        Assert.Equal([("Leaderboard", false), ("Prizes", false)], Tabs(game));
    }

    [Fact]
    public void AnEndedEventKeepsItsIconForAPrizeWhoseGoodsBelongToNoEvent()
    {
        using var game = GameDriver.InContest();
        var (definitions, now) = (game.Resolve<IEventDataStorage>(), game.Resolve<ITimeManager>().UtcNow);
        var prize = new MilestonesGroup
        {
            Guid = "harvest_1",
            TargetQuantity = 5,
            Rewards = [new ItemReward(2, 4)],
        };
        definitions.AddEventModuleData(
            new MilestonesEventModuleData
            {
                Id = "harvest",
                ItemId = game.Item("mint").Id,
                MilestonesGroups = [prize],
            }
        );
        definitions.AddEventData(
            new EventData
            {
                Id = "harvest",
                ModuleIds = ["harvest"],
                HasHudButton = true,
            }
        );
        game.Events.RegisterEvent("h", "harvest", new(now, now.AddMinutes(1)), isOnline: false);
        game.AwaitEvents();
        game.Give("mint", 5);
        game.SleepUntil(now.AddMinutes(1));
        Assert.Equal(["harvest", "tea_fair"], IconIds(game));

        var gems = game.Gems;
        game.OpenResult(game.Events.GetEvent("h")!);
        game.ClaimResult();
        game.HearOut();
        Assert.Equal(gems + 4, game.Gems);
        Assert.Equal(["tea_fair"], IconIds(game));
    }

    [Fact]
    public void EndedEventsWaitSixtyDaysAndTakeTurnsAndFirstPlaceIsGoldAfterAResultWithoutABoard()
    {
        using var game = GameDriver.InContest();
        game.EarnTokens(9000);
        game.StartOfflineEvent("welcome", 30);
        game.Give("welcome_token", 10);
        game.RestartInResort(TimeSpan.FromDays(60));
        game.AwaitEvents();
        Assert.Equal(["welcome", "tea_fair", game.Contest.Data.Id], IconIds(game));

        // Closing any event's screen starts the end of both.
        game.OpenEvent();
        game.LeaveEvent();
        game.HearOut();
        Assert.True(game.Sees("Thank you for joining in!"));
        game.ClaimResult();
        game.HearOut();
        Assert.True(game.Sees("First! Nobody did better.") && !game.Sees("Thank you for joining in!"));
        var gems = game.Gems;
        game.ClaimResult();
        game.HearOut();
        Assert.True(game.Gems >= gems + 33);
        Assert.All(game.EventIcons, icon => Assert.DoesNotContain(icon.Event, game.Events.GetPreviousEvents()));
    }

    [Fact]
    public void TheWeekendIsAnnouncedByABalloonAndHasNoTabs()
    {
        using var game = GameDriver.InContest();
        Assert.Equal(["tea_fair"], IconIds(game));
        game.RestartInResort(TimeSpan.FromHours(13));
        game.AwaitEvents();
        var weekend = game.EventIcons[1].Event!;
        game.Tap("Soon");
        game.Wait(0.5);
        AssertSees(game, "Sunny Weekend", "Starts in");
        game.OpenEvent();
        game.LeaveEvent();
        Assert.False(game.Sees("Starts in"));

        game.Tap("Soon");
        game.Key(Key.Escape);
        game.Wait(0.5);
        Assert.Equal((false, 0), (game.Sees("Starts in"), game.Resolve<ScreenManager>().ScreenStackCount));

        game.SleepUntil(weekend.DateRange.Start);
        game.OpenEvent(weekend);
        Assert.True(game.Sees("XP and coins x1.5") && !game.Sees("Prizes"));
    }

    [Fact]
    public void ThreeIconsCoverNeitherTheFeedbackButtonNorAFullPurse()
    {
        using var game = GameDriver.InContest();
        game.Levels.DebugPlayerLevelUp(5);
        game.Give("soft_currency", 1_234_567);
        game.Give("hard_currency", 12_345);
        game.UnlockFeature(FeatureKeys.SOCIAL);
        game.RestartInResort(TimeSpan.FromHours(13));
        game.HearOut();
        game.StartOfflineEvent("booster", 60);
        Assert.Equal(3, game.EventIcons.Count);

        var purses = game.Resolve<HUDElementsController>().Node.FindAll<HUDCurrency>();
        Assert.True(game.EventIcons[^1].Node.WorldRect.Max.X <= purses.Min(purse => purse.Node.WorldRect.Min.X));
        game.Tap("Hud/Feedback");
        game.Until("Yes", 2);
    }

    private static void AssertSees(GameDriver game, params string[] things) =>
        Assert.All(things, thing => Assert.True(game.Sees(thing), thing));

    private static string[] IconIds(GameDriver game) => [.. game.EventIcons.Select(icon => icon.Event!.Data.Id)];

    private static (string Title, bool IsMarked)[] Tabs(GameDriver game) =>
        [
            .. game.Find<EventScreen>()
                .m_tabButtons.Shown.Select(tab => (tab.m_text.Text, tab.m_notificationIcon.IsActive)),
        ];

    private static List<LeaderboardRowFace> Rows(GameDriver game) =>
        game.Find<LeaderboardTabContainer>()
            .m_scrollView.Node.FindAll<LeaderboardRowView>()
            .ConvertAll(row => row.Face);

    private sealed class Thursday : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new ManualClock().UtcNow;
    }
}
