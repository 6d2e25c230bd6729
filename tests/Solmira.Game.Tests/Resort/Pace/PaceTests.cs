using Solmira.Driving.Bots;
using Solmira.Driving.Bots.Resort;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Shop.Purchases;

namespace Solmira.Game.Tests.Resort.Pace;

public sealed class PaceTests
{
    [Fact]
    public void TheFirstHourOpensTheLoopAndNeverLeavesThePlayerWaiting()
    {
        using var game = new GameDriver { WatchesRecords = false };
        var diary = new Diary(game, TextWriter.Null);

        new ResortBot(game, Style.Good, new Random(1), diary).Play(days: 0);

        Assert.InRange(game.Levels.CurrentLevel, 7, 11);
        Assert.InRange(game.Producers.Count, 3, 8);
        Assert.All(["trading_post", "cargo_ship_1", "resort_reception"], key => Assert.True(game.IsOpen(key), key));
        Assert.True(game.Land.IsUnlocked(2));
        Assert.NotEmpty(game.Purchases.RunningSpecialOffers);
        Assert.Empty(game.ServerPurchases());
        Assert.InRange(diary.LongestWait.TotalSeconds, 0, 89);
    }

    [Fact]
    public void NothingPaysWithoutTimeOrGoods()
    {
        using var game = GameDriver.InResort();
        foreach (var row in game.Production.FactoriesDatas)
            game.GrantAllPowerups(row.Key);

        // Zuzu never asks less than the plain price.
        var jobs = game.Production.FactoriesDatas.SelectMany(row => row.JobsByLevels.Values).SelectMany(all => all);
        foreach (var job in jobs)
        {
            var item = game.Item(job.Product!.ItemId);
            var sale =
                game.Powerups.GetItemPriceWithModifiers(item.Id)
                * game.Storage.GetStorage(item.ItemType)!.ModifierPrice;
            Assert.True(MathF.Ceiling(sale) <= item.BasePrice && job.BaseTime > 0, item.Key);
        }

        // What is free, or can be stored and placed again, must give nothing.
        var pricedInStore = game.Resolve<IIAPManager>().AllProducts.Select(ware => ware.ItemRewardID).ToList();
        foreach (var card in game.Resolve<IShopItemManager>().DecorationShopItems)
            if (
                card.AppealReward is null
                || !(card.Requirements.SummedItems().Any() || pricedInStore.Contains(card.Key))
            )
                Assert.True(card.Rewards.Count == 0 && game.ModelOf(card.Key).XpFromBuying == 0, card.Key);
    }
}
