using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Game.Tests.Resort.Economy;

public sealed class MissingItemsTests : IDisposable
{
    private const int COINS = 1;
    private const int GEMS = 2;
    private const int ALOE = 13;
    private const int LEMON = 14;
    private const int PLANKS = 60;

    private readonly GameDriver m_game = GameDriver.InResort();

    public void Dispose() => m_game.Dispose();

    // 60 coins cost a gem, rounded up; the planks are named twice, and the 3 that are missing cost 9.
    [Theory]
    [InlineData(10, 0, true)]
    [InlineData(9, 0, false)]
    [InlineData(15, 5, true)]
    [InlineData(14, 5, false)]
    [InlineData(20, 30, false)]
    public void WhatIsMissingIsSoldOnceAndOnlyIfTheCostsOwnGemsAreLeft(int gems, int gemsInCost, bool isSold)
    {
        m_game.SetAmounts(("soft_currency", 40), ("hard_currency", gems), ("planks", 2));
        var retries = 0;
        m_game.OfferMissing(
            () => retries++,
            new ItemRequirement(COINS, 100),
            new ItemRequirement(PLANKS, 2),
            new PlayerLevelRequirement(20),
            new ItemRequirement(PLANKS, 3),
            new ItemRequirement(GEMS, gemsInCost)
        );
        Assert.True(m_game.Sees("x60") && m_game.Sees("x3"));

        m_game.DoubleClick("Buy");

        Assert.Equal(
            isSold ? (1, gems - 10, 100, 5) : (0, gems, 40, 2),
            (retries, m_game.Gems, m_game.ResortCoins, m_game.Amount("planks"))
        );
        Assert.Equal(!isSold, m_game.IsInStore);
    }

    [Fact]
    public void TwentyFivePiecesAtThreeFifthsOfAGemCostFifteen()
    {
        m_game.SetAmounts(("hard_currency", 15));
        m_game.OpenFactory("greenhouse");
        m_game.OfferMissing(() => { }, new ItemRequirement(ALOE, 25));
        Assert.Contains("Greenhouse, right here", m_game.Find<BuyMissingItemScreen>().m_cart.Greeting.Text);
        m_game.DoubleClick("Buy");
        Assert.Equal((0, 25), (m_game.Gems, m_game.Amount("aloe")));
    }

    [Fact]
    public void FromWithinABuildingTheWayLeadsFromThereWhereverTheMapLooks()
    {
        m_game.RestoreTradingPost();
        m_game.LookAtBuilding("tea_house");
        m_game.OpenTradingPost();
        m_game.OfferMissing(() => { }, new ItemRequirement(LEMON, 1));
        Assert.Contains("Orchard, north-east of here", m_game.Find<BuyMissingItemScreen>().m_cart.Greeting.Text);
    }

    [Fact]
    public void GemsAreNotSoldForGems()
    {
        var gems = m_game.Gems;
        m_game.OfferMissing(() => Assert.Fail("Nothing was bought."), new ItemRequirement(GEMS, gems + 1));
        m_game.Tap("Buy");
        m_game.Until(() => m_game.IsInStore);
        m_game.Until(() => !m_game.Resolve<ScreenManager>().IsShown<BuyMissingItemScreen>());
        Assert.Equal(gems, m_game.Gems);
    }

    [Fact]
    public void ALateQuestIsCompletedEitherWayAndKeepsItsRewardsOnlyIfTheyArePaid()
    {
        m_game.SetAmounts(("hard_currency", 5));
        LateQuest tooDear = new(),
            bought = new();

        m_game.OfferExpired(6, tooDear);
        m_game.Tap("Buy");
        m_game.LeaveStore();
        m_game.Tap("Close");
        m_game.Wait(1);
        Assert.Equal((5, false, 1), (m_game.Gems, tooDear.HasRewards, tooDear.Completions));

        m_game.OfferExpired(5, bought);
        m_game.DoubleClick("Buy");
        Assert.Equal((0, true, 1), (m_game.Gems, bought.HasRewards, bought.Completions));
    }
}
