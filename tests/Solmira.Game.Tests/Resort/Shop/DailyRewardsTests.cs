using Solmira.Resort.Levels;
using Solmira.Resort.Shop.DailyRewards;

namespace Solmira.Game.Tests.Resort.Shop;

public sealed class DailyRewardsTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.InResort();

    private DailyRewardsManager Calendar => m_game.Resolve<DailyRewardsManager>();
    private DailyRewardsPersistence Progress => m_game.Resolve<DailyRewardsPersistence>();
    private bool IsOpen => m_game.Resolve<ScreenManager>().IsShown<DailyRewardsScreen>();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void EachDayPaysOnceAndAMissedDayStartsAgain()
    {
        var (gems, planks) = (m_game.Gems, m_game.Amount("planks"));
        m_game.StartDailyGifts();
        m_game.Key(Key.Escape);
        m_game.RestartInResort();
        m_game.DoubleClick("Claim");
        Assert.Equal(gems + 3, m_game.Gems);

        m_game.RestartInResort();
        Assert.False(IsOpen);

        m_game.RestartInResort(TimeSpan.FromDays(1));
        m_game.Until("Claimed");
        m_game.Tap("Claim");
        Assert.Equal((gems + 3, planks + 3), (m_game.Gems, m_game.Amount("planks")));

        m_game.RestartInResort(TimeSpan.FromDays(2));
        m_game.Tap("Claim");
        Assert.Equal((gems + 6, 1), (m_game.Gems, Progress.CurrentReward));
    }

    [Fact]
    public void TheSecondLevelBringsTheFirstGift()
    {
        Progress.SetLastDateCollected(DateTime.UnixEpoch);
        var player = m_game.Resolve<PlayerManager>();
        player.AddXp(player.XpLeftToLevelUp, ActionType.DebugOptions, "");
        m_game.Until("Sun Lounger");
        Assert.False(IsOpen);

        m_game.Tap("OK");
        m_game.Tap("Claim");
        Assert.Equal(1, Progress.CurrentReward);
    }

    [Theory]
    [InlineData(14, 9, 10, 7)]
    [InlineData(14, 14, 1, 7)]
    [InlineData(9, 8, 9, 2)]
    [InlineData(0, 0, 0, 0)]
    public void TheWeekOfTodayIsShownAsFarAsTheCalendarGoes(int length, int claimed, int today, int cards)
    {
        var heard = 0;
        m_game.Resolve<SignalBus>().Subscribe<OnDailyRewardCollectedSignal>(signal => heard = signal.Day);
        Calendar.Init([.. Calendar.DailyRewardsData.Take(length)]);
        Progress.SetLastDateCollected(m_game.Resolve<ITimeManager>().Today.AddDays(-1));
        Progress.SetRewardCount(claimed);

        Calendar.CheckIfCanShowDailyRewards();

        Assert.Equal(length > 0, IsOpen);
        if (!IsOpen)
            return;
        Assert.Equal(cards, m_game.Find<DailyRewardsScreen>().Node.FindAll<DailyRewardView>().Count);
        m_game.Until($"Day {today}");
        m_game.Tap("Claim");
        Assert.Equal(today, heard);
    }
}
