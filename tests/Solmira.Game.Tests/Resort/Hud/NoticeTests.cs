using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Hud.Settings;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.Levels.Retroactive;
using Solmira.Resort.Services.Reviews;
using Solmira.Resort.UI;

namespace Solmira.Game.Tests.Resort.Hud;

public sealed class NoticeTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.InResort();

    private ScreenManager Screens => m_game.Resolve<ScreenManager>();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TwoLevelsAndAGiftLeftWaitingComeInThatOrderAndArePaidOnce()
    {
        m_game.Resolve<LootBoxService>().IsLockByLoading = true;
        m_game.QueueGift(new ItemReward(m_game.Item("lemon").Id, 5));
        m_game.GainLevel();
        m_game.GainLevel();
        m_game.RestartInResort();

        foreach (var level in (int[])[2, 3])
        {
            m_game.Wait(1.5);
            Assert.Equal(level, Assert.IsType<LevelUpScreen>(Assert.Single(Screens.ScreensStack)).Controller.Level);
            m_game.Tap("Ok");
        }
        m_game.OpenGift();
        Assert.False(m_game.Resolve<LootBoxService>().IsLockByLoading);
        Assert.False(m_game.Resolve<LevelUpManager>().IsLockByLoading);
        var coins = m_game.ResortCoins;
        m_game.RestartInResort();
        m_game.Wait(1);

        Assert.Equal((0, 5, coins), (Screens.ScreenStackCount, m_game.Amount("lemon"), m_game.ResortCoins));
    }

    [Fact]
    public void AGiftPaidByAWaitingLevelOpensAfterTheLastOfThem()
    {
        m_game.GainLevel();
        m_game.GainLevel();
        m_game.RestartInResort();
        m_game.Wait(1.5);

        m_game.QueueGift(new ItemReward(m_game.Item("lemon").Id, 5));
        m_game.Tap("Ok");
        m_game.Wait(1.5);
        Assert.IsType<LevelUpScreen>(Assert.Single(Screens.ScreensStack));
        m_game.Tap("Ok");
        m_game.OpenGift();

        Assert.Equal(5, m_game.Amount("lemon"));
    }

    [Fact]
    public void NoticesWaitForAnEmptyScreenAndForEachOther()
    {
        var notices = m_game.Resolve<MessageQueueManager>();
        m_game.Tap("Settings");
        notices.EnqueueMessage("First", "one");
        notices.EnqueueMessage("Mute", null);
        notices.EnqueueMessage("Second", "two");
        Coroutiner.DoCoroutine(notices.DequeueMessages());
        m_game.Wait(1);
        Assert.False(m_game.Sees("First"));

        m_game.Tap("Close");
        m_game.Until("First");
        m_game.Tap("Confirm");
        m_game.Until("Second");
        m_game.Tap("Confirm");
        m_game.Wait(1);

        Assert.Empty(Screens.ScreensStack);
    }

    [Fact]
    public void TheUpdatesGiftIsPaidAsItOpensAndGivesBackTheScreenBehindIt()
    {
        m_game.Tap("Settings");
        m_game.Wait(1);
        var coins = m_game.ResortCoins;

        m_game.Levels.UpdateRewardsVersion();
        m_game.Until("x250");
        Assert.Equal((coins + 250, 0f), (m_game.ResortCoins, m_game.Find<SettingsScreen>().CanvasGroup.Alpha));
        m_game.Tap("Ok");
        m_game.Until("Music");

        Assert.Equal(coins + 250, m_game.ResortCoins);
    }

    [Fact]
    public void TheLateDeliveryCountsQuestsAndForgetsItsLastOpening()
    {
        var screen = Screens.GetScreen<RetroactiveScreen>();
        var coins = new ItemReward((int)ItemID.Soft_Currency, 7);
        screen.Show(new([new QuestReward("first_mint", true), new QuestReward("unknown", true), coins]));
        Assert.EndsWith(": 2", screen.m_office.Description.Text);
        Assert.Equal(2, screen.m_office.Rewards.Shown.Count());
        m_game.Tap("Ok");
        m_game.Wait(0.5);

        screen.Show(new([coins]));

        Assert.StartsWith("You earned these", screen.m_office.Description.Text);
        Assert.Same(coins, Assert.Single(screen.m_office.Rewards.Shown).Reward);
    }

    [Fact]
    public void OnlyThePositiveButtonIsALike()
    {
        List<OnRateMeRewardSignal> votes = [];
        m_game.Resolve<SignalBus>().Subscribe<OnRateMeRewardSignal>(votes.Add);
        var origin = new RewardClaimerInfo(Vector2.Zero, ActionType.Other, AnalyticsOrigin.None, "level 5");

        foreach (var answer in (string[])["I love it!", "Not yet", "Close"])
        {
            Screens.GetScreen<RateMeScreen>().Show(new(origin));
            m_game.Tap(answer);
            if (answer == "I love it!")
                m_game.Tap("Any time!");
            m_game.Until(() => Screens.ScreenStackCount == 0);
        }

        Assert.Equal(
            [RateMeRewardActions.VOTE_LIKE, RateMeRewardActions.VOTE_DONT_LIKE, RateMeRewardActions.VOTE_DONT_LIKE],
            votes.Select(vote => vote.Action)
        );
        Assert.All(votes, vote => Assert.Equal("level 5", vote.DetailedOrigin));
    }
}
