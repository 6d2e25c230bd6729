using Solmira.Resort.Trade.Post;

namespace Solmira.Game.Tests.Resort.Trade;

/// <summary>The gifts that come with so many deals a day.</summary>
public sealed class TradingPostGiftTests : TradingPostTestBase
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void GiftsComeAtTheirGoalsAndMidnightBringsNewOnes(bool staysOpen)
    {
        Game.OpenTradingPost();
        var planks = Game.Amount("planks");
        foreach (var goal in new[] { 3, 5, 8 })
        {
            Assert.Equal(
                goal < 8 ? "Starling's Thanks" : "Gift Chest",
                Game.PostScreen.MilestonesTab.TooltipGeneric.Title
            );
            for (var done = 0; done < goal; done++)
            {
                Assert.Equal($"{done}/{goal}", Game.PostScreen.MilestonesTab.m_dealsText.Text);
                Trade();
            }
            Assert.True(Game.IsGiftShown);
            Game.OpenGift();
            if (goal == 3)
                Assert.Equal(planks + 2, Game.Amount("planks"));
        }
        Game.Until("All gifts earned! More in");
        Trade();
        Assert.Equal((3, 0), Progress);

        if (staysOpen)
            Game.Sleep(TimeSpan.FromDays(1));
        else
        {
            Restart(TimeSpan.FromDays(1));
            Game.OpenTradingPost();
        }
        Game.Until("Trades to the next gift");
        Trade();
        Assert.Equal((0, 1), Progress);
    }

    [Fact]
    public void MilestonesOutliveChangesOfLevelAndOfTheirTables()
    {
        Server = new();
        Game.OpenTradingPost();
        Trade();
        Game.Quit();
        Publish(
            "dispensarymilestones",
            """[{ "key": "a", "min_level": 1, "max_level": 1 }, { "key": "b", "min_level": 2, "max_level": 2 }]"""
        );
        Publish(
            "dispensaryMilestonesRewards",
            """
            [{ "key": "a", "reward_group": "x", "milestone": 9, "rewards": null },
             { "key": "b", "reward_group": "x", "milestone": 1, "rewards": [{ "$type": "ItemReward", "p1": 2, "quantity": 1 }] },
             { "key": "b", "reward_group": "y", "milestone": 5, "rewards": null }]
            """
        );
        Restart();
        Game.OpenTradingPost();
        Trade();
        Trade();
        Game.Until("2/9");

        Game.GainLevel();
        Trade();
        Game.OpenGift();
        Assert.Equal((1, 0), Progress);

        Game.GainLevel();
        Game.Resolve<TradeDealManager>().AddMilestoneDeal();
        Assert.Equal(0, Saved.CurrentMilestonesDeals);
        Assert.False(Game.PostScreen.MilestonesTab.m_tabContainer.IsActive);
    }
}
