using Solmira.Game.Tests.Resort.Buildings;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Game.Tests.Resort.Trade;

/// <summary>A new resort, played through the pointer on nothing but what it makes and earns. Only waiting is free.</summary>
public sealed class TradeJourney : BuildingTestBase
{
    private static readonly string[] s_producers = ["greenhouse", "tea_house", "orchard"];

    private int m_gems;

    private int Level => Game.Levels.CurrentLevel;

    [Fact]
    public void GoodsBecomeLevelsAndVoyagesALargerWarehouseWithoutAGem()
    {
        Repeat(() => Make(Game.Item("mint").Id), until: () => Level >= 2);

        Assert.False(Game.Sees("TradingPost/Badge"));
        Game.OpenTradingPost();
        Game.Until(UPGRADE, timeout: 5);
        Game.Wait(1);
        Game.Tap(UPGRADE);
        CutRibbon("trading_post");
        Assert.Equal(Game.Deals.Exists(Game.Post.CanFinish), Game.Sees("TradingPost/Badge"));

        EarnAndRestore("tea_house", level: 2, coins: 80);
        EarnAndRestore("orchard", level: 3, coins: 150);
        EarnAndRestore("cargo_ship_1", level: 5, coins: 350);
        Game.OpenHarbour();
        Game.UnlockLane(0);
        BackToTheMap();
        Sail();
        Sail();

        Game.TapBuilding("storage_placebo");
        Game.Tap("Warehouse");
        Game.Tap("StorageScreen/Upgrade");
        Game.Wait(1);
        Game.Tap(UPGRADE);
        CutRibbon("storage_placebo");
        Assert.Equal(2, Game.BuildingOf("warehouse").Level);
    }

    private static void Repeat(Action move, Func<bool> until)
    {
        for (var moves = 0; !until(); moves++)
        {
            Assert.True(moves < 80, "The player is getting nowhere.");
            move();
        }
    }

    private void EarnAndRestore(string modelKey, int level, int coins)
    {
        Repeat(Trade, until: () => Level >= level && Game.ResortCoins >= coins);
        Restore(modelKey);
        CutRibbon(modelKey);
    }

    private void CutRibbon(string modelKey)
    {
        BackToTheMap();
        Game.Sleep(TimeSpan.FromMinutes(1));
        Game.Wait(5);
        BackToTheMap();
        Game.TapBuilding(modelKey);
        Game.Wait(3);
        BackToTheMap();
    }

    /// <summary>Serves a visitor whose goods the resort can make, or else sends one away.</summary>
    private void Trade()
    {
        var deal = Game.Deals.Find(one => one.Requirements.SummedItems().All(asked => CanMake(asked.ItemId)));
        if (deal is not null)
            Repeat(() => Stock(deal.Requirements), until: () => Game.Post.CanFinish(deal));
        Game.OpenTradingPost();
        if (deal is not null)
            Game.CompleteDeal(deal.Index);
        else
        {
            Game.SkipDeal(0);
            Game.LetWork(60);
        }
        BackToTheMap();
    }

    private void Sail()
    {
        foreach (var (index, box) in Game.BoxesOf(0).Index())
        {
            Stock([new ItemRequirement(box.ItemId, box.Quantity)]);
            Game.OpenHarbour();
            Game.FillBox(0, index);
            BackToTheMap();
        }
        Game.OpenHarbour();
        Game.AwaitShip(0);
        Game.UnloadShip(0);
        BackToTheMap();
    }

    private bool CanMake(int item) =>
        Game.Production.GetFactoryKeyByItem(item) is var maker
        && s_producers.Contains(maker)
        && !Game.BuildingOf(maker).IsLocked
        && Game.JobOf(KeyOf(item)).Requirements.SummedItems().All(input => CanMake(input.ItemId));

    private void Stock(IEnumerable<Requirement> goods)
    {
        foreach (var asked in goods.SummedItems())
            Repeat(() => Make(asked.ItemId), until: () => Game.Amount(KeyOf(asked.ItemId)) >= asked.Quantity);
    }

    private void Make(int item)
    {
        Stock(Game.JobOf(KeyOf(item)).Requirements);
        Game.OpenFactory(Game.Production.GetFactoryKeyByItem(item));
        Game.QueueProducts(KeyOf(item));
        Game.LetWork(200);
        Game.Wait(1);
        Game.CollectShelves();
        BackToTheMap();
    }

    private string KeyOf(int item) => Game.Resolve<IItemManager>().GetItem(item).Key;

    private void BackToTheMap()
    {
        for (Game.HearOut(); OpenScreens > 0; Game.HearOut())
            Game.Key(Key.Escape);
        Game.Wait(0.5);
        Assert.True(Game.Gems >= m_gems, "Gems were spent.");
        m_gems = Game.Gems;
    }
}
