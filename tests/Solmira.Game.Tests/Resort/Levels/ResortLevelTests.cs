using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Levels.Ranks;

namespace Solmira.Game.Tests.Resort.Levels;

public sealed class ResortLevelTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.InResort();

    public ResortLevelTests() => m_game.Ranks.RestoreAppeal(0);

    private ResortLevelUpScreen Award => m_game.Find<ResortLevelUpScreen>();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TwoLevelsAtOnceAreAwardedInTurnAndEachPaidOnceAcrossARestart()
    {
        var coins = m_game.ResortCoins;
        m_game.GainAppeal(60 + 140 + 15);
        Assert.Equal((3, 15), (m_game.Ranks.CurrentLevel, m_game.Ranks.CurrentAppealXp));
        m_game.Wait(1);
        Assert.Equal(("Copper II", "Copper I"), (Award.m_resortLevelText.Text, Award.m_upperBadge.BadgeName()));
        m_game.Wait(1);
        Assert.Equal("Copper II", Award.m_upperBadge.BadgeName());

        m_game.DoubleClick("Ok", seconds: 0.25);
        m_game.Until("Copper III");
        Assert.Equal(coins + 100, m_game.ResortCoins);
        m_game.RestartInResort();
        m_game.Until("Copper III");
        m_game.Until("Blue Lagoon");
        m_game.Key(Key.Escape);
        m_game.RestartInResort();

        Assert.Equal((3, coins + 300, false), (m_game.Ranks.CurrentLevel, m_game.ResortCoins, m_game.Sees("Ok")));
    }

    [Fact]
    public void AppealFoundOnTheMapQueuesOnlyNewLevelsAndNeverLowersOne()
    {
        m_game.Ranks.DebugSetResortLevel(2);
        m_game.Ranks.RestoreAppeal(50);
        Assert.Equal((2, -10), (m_game.Ranks.CurrentLevel, m_game.Ranks.CurrentAppealXp));

        m_game.Ranks.RestoreAppeal(60 + 140 + 260 + 5);
        Assert.Equal([3, 4], m_game.Ranks.LevelsToCollectRewards);
        Assert.Equal(5, m_game.Ranks.CurrentAppealXp);

        m_game.Ranks.AddXpToLevelUp();
        m_game.Until("Copper III");
    }

    [Fact]
    public void ALevelPastTheTableIsAwardedOnceAcrossRestarts()
    {
        const int APPEAL = 9960 + 3000 + 20;
        m_game.Ranks.DebugSetResortLevel(10);
        for (var start = 0; start < 2; start++)
        {
            m_game.Ranks.RestoreAppeal(APPEAL);
            Assert.Equal((11, 20), (m_game.Ranks.CurrentLevel, m_game.Ranks.CurrentAppealXp));
        }

        m_game.Ranks.TryClaimReward();
        m_game.Until("Gold III, and then some");
    }

    [Theory]
    [InlineData(5, 110, "Silver II", "970/1,410", 0.2f, "2,161 ~ 9,960")]
    [InlineData(9, 7, "Gold III", "6,967", 1f, "2,161 ~ 9,960")]
    [InlineData(11, 7, "Gold III", "12,967", 1f, "2,161+")]
    public void TheHallShowsRangesTierAndHelp(int level, int held, string name, string appeal, float share, string gold)
    {
        m_game.Ranks.DebugSetResortLevel(level);
        m_game.GainAppeal(held);

        m_game.OpenRanks();

        var hall = m_game.Find<ResortLevelScreen>();
        Assert.All([name, "0 ~ 460", "461 ~ 2,160", gold], text => Assert.True(m_game.Sees(text), text));
        Assert.Equal(appeal, hall.m_currentAppealText.Text);
        Assert.Equal((share, level >= 9), (hall.m_progressBar.Value, hall.m_maxLevelObject.IsActiveSelf));
        Assert.Equal(level >= 9, m_game.Sees($"Appeal to the next gift: {held} / 3,000"));
        Assert.Equal(
            (Math.Min(level, 9) - 1) % 3,
            hall.m_tiers.FindIndex(tier => tier.Text.TextColor == hall.m_colors[0])
        );
        Assert.Equal(3, hall.m_helpLines.Count(line => line.IsActiveSelf));
    }

    [Fact]
    public void ARequirementAndAFollowingBadgeGoWithTheLevel()
    {
        var requirements = m_game.Resolve<IRequirementService>();
        m_game
            .Resolve<TavishInstantiator>()
            .Instantiate(Kit.Canvas(SortingLayers.HUD, 0, ResortLevelBadge.Template(out var badge, follows: true)));
        var paid = 0;
        m_game.ToleratesErrors = true;

        foreach (var (level, numeral) in ((int, string)[])[(3, "III"), (4, "I")])
        {
            m_game.Ranks.DebugSetResortLevel(level);
            requirements.Consume(new ResortLevelRequirement(4), null, () => paid++);
            m_game.Wait(1);
            Assert.Equal((level - 3, numeral), (paid, badge.m_levelText.Text));
        }
        Assert.Equal("Resort rank Silver I", badge.GetResortLevelTooltip().Title);
    }
}
