using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Generators;
using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Events;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Post;

namespace Solmira.Game.Tests.Resort.Trade;

/// <summary>What raises the pay of a deal, or takes from it.</summary>
public sealed class TradingPostPayTests : TradingPostTestBase
{
    private const int TOKEN = 900;

    [Fact]
    public void AnEventAddsTokensAndMultipliesCoinsAndTakesItsDealsWithIt()
    {
        Game.Catalogue(
            new Item
            {
                Id = TOKEN,
                Key = "shell",
                Resource = "coin",
                ItemType = ItemType.CURRENCY,
                EventId = "fair",
            }
        );
        var definitions = Game.Resolve<IEventDataStorage>();
        definitions.AddEventModuleData(new SoftCurrencyMultiplierEventModuleData { Id = "coins", Multiplier = 1.5f });
        definitions.AddEventModuleData(
            new TradeLaneCurrencyAcquisitionEventModuleData
            {
                Id = "tokens",
                BuildingKey = "trading",
                EventItemId = TOKEN,
                Min1stScale = 4,
                Max1stScale = 4,
                MinLevel = 1,
                MaxLevel = 9,
            }
        );
        definitions.AddEventData(new EventData { Id = "fair", ModuleIds = ["coins", "tokens"] });
        Pin(0, MINT, 1);
        Game.OpenTradingPost();
        var (now, coins) = (Game.Resolve<ITimeManager>().UtcNow, Game.ResortCoins);
        Game.Resolve<IEventManager>().RegisterEvent("1", "fair", new(now, now.AddSeconds(10)), false);
        Game.Wait(1);
        Assert.Contains(Game.PostScreen.m_rewardViews.Shown, cell => cell.RewardKey == "shell");

        Game.CompleteDeal(0);
        Assert.Equal((coins + 52, 4), (Game.ResortCoins, Game.Amount("shell")));

        var (withTokens, finds) = (Game.Deals, Game.Resolve<ItemGeneratorPersistence>());
        var find = new ItemGenerator(901, ItemGeneratorSource.Neighborhood, 0, PLANKS, 1, 1, 0, 0, 2, 2, 10, false);
        Game.Resolve<ItemGeneratorManager>().AddItemGenerator(find);
        finds.SetItemGeneratorPersistence(find, 5);
        Game.Resolve<TradeDealManager>()
            .ReplaceTradeDeal(0, withTokens[0].Rewards, withTokens[0].Requirements, 0, find.Id, 2, 0, false);
        withTokens = Game.Deals;
        Game.Wait(10);
        Assert.Equal(2, Game.Deals.Except(withTokens).Count());
        Assert.Equal(3, finds.GetItemGeneratorUsedQuantity(find));
        Assert.Equal(Game.Deals, Game.PostScreen.ActiveTradeDealViews.Select(card => card.ActorDeal));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WithoutAdsTheBoosterIsHiddenOrSaysSo(bool isSwitchedOn)
    {
        Server = new();
        if (isSwitchedOn)
            Server.ChangeSettings("""{ "placement_enabled_dispensary_reward_booster": true }""");
        Game.OpenTradingPost();
        Assert.Equal(isSwitchedOn, Game.Sees("Boost"));
        if (!isSwitchedOn)
            return;
        Game.Tap("Boost");
        Game.Until(Game.Resolve<I18N>().Get("screen.iap.ad_not_available_float_text"));
        Assert.False(Game.Deals[0].HasAdBooster);
    }

    [Fact]
    public void AnAdRaisesCoinsAndExperienceOnceAndAFailedOneNothing()
    {
        var ads = Game.ConnectAds();
        var deal = Pin(0, MINT, 1);
        Game.OpenTradingPost();
        ads.Failure = new(AdError.INTERNET_FAIL_ERROR_CODE, "offline");
        Game.Tap("Boost");
        Game.Until("GenericScreen");
        Game.Wait(1);
        Game.Key(Key.Escape);
        Assert.False(deal.HasAdBooster);

        ads.Failure = null;
        Game.Tap("Boost");
        Game.Tap("Boost");
        Assert.Equal(2, ads.Shown.Count);
        Assert.Equal([52, 7], Game.PostScreen.m_rewardViews.Shown.Select(cell => cell.RewardAmount));

        Restart();
        var (coins, xp) = (Game.ResortCoins, Game.Levels.CurrentXp);
        Game.OpenTradingPost();
        Assert.True(Game.Sees("Deal/Tape"));
        Game.CompleteDeal(0);
        Assert.Equal((coins + 52, xp + 7), (Game.ResortCoins, Game.Levels.CurrentXp));
    }

    [Fact]
    public void APricePowerupRaisesOnlyTheDealsForThatFactorysGoods()
    {
        Game.BuildProducers("tea_house");
        Pin(0, TEA, 1);
        Pin(1, MINT, 1);
        Game.GrantPowerups("tea_house", PowerupType.GainSoftCurrency);
        Assert.Equal([38, 35], Game.Deals.Take(2).Select(Coins));

        Game.PinDeal(1, 1, [new ItemRequirement(TEA, 1)], new ItemReward(COINS, 1100));
        Game.GrantPowerups("tea_house", PowerupType.GainSoftCurrency, 2);
        Assert.InRange(Coins(Game.Deals[1]), 1330, 1331);

        static int Coins(TradeDeal deal) => ((ItemReward)deal.Rewards[0]).Quantity;
    }

    [Fact]
    public void ACardPromisesNoExperienceAtTheLastLevel()
    {
        Server = new();
        Server.ChangeSettings("""{ "level_range_block_xp": "[{\"min\":1,\"max\":99}]" }""");
        Pin(0, TEA, 2);
        Game.OpenTradingPost();
        var card = Game.PostScreen.ActiveTradeDealViews[0];
        Assert.Single(card.m_rewardViews, reward => reward.Node.IsActiveSelf);
    }

    [Fact]
    public void AGeneratorsBonusIsPaidWithItsDealOrGoesBackOnASkip()
    {
        var generator = new ItemGenerator(99, ItemGeneratorSource.Actor, 0, PLANKS, 1, 1, 101, 101, 2, 2, 50, false);
        Game.Resolve<ItemGeneratorManager>().AddItemGenerator(generator);
        Game.OpenTradingPost();
        Trade();
        var planks = Game.Amount("planks");
        Assert.Equal(2, HandedOut());

        Game.Deals[0].Rewards.RemoveAll(reward => reward is ExperienceReward);
        Game.StockFor(Game.Deals[0]);
        Game.CompleteDeal(0);
        Assert.Equal((planks + 2, 4), (Game.Amount("planks"), HandedOut()));
        Game.SkipDeal(0);
        Assert.Equal((planks + 2, 2), (Game.Amount("planks"), HandedOut()));

        int HandedOut() => Game.Resolve<ItemGeneratorPersistence>().GetItemGeneratorUsedQuantity(generator);
    }
}
