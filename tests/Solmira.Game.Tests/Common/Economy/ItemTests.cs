namespace Solmira.Game.Tests.Common.Economy;

public sealed class ItemTests
{
    [Fact]
    public void TheLoadedCatalogueGivesCoinsTheirTextsAndIcon()
    {
        using var game = GameDriver.Loaded();

        var coins = game.Resolve<IItemManager>().GetItem(ItemConstants.SoftCurrency);

        Assert.Equal(("Coins", "Coins"), (coins.Name, coins.Title));
        Assert.NotEmpty(coins.Description);
        Assert.Same(Art.Get("icons/coin"), game.Resolve<AssetService>().GetItemSprite(coins, "_no_such_variant"));
    }

    [Fact]
    public void BadRowsAreSkippedAndUnknownItemsFallBackToTheFirst()
    {
        using var game = new Runtime();
        List<string> errors = [];
        game.Logged += entry => errors.Add(entry.Message);
        var catalogue = new ItemManager();
        Item coins = new() { Id = 1, Key = "coins" };
        Item gems = new() { Id = 2, Key = "gems" };

        catalogue.SetItems([coins, null, new Item { Id = 1, Key = "twin" }, gems]);

        Assert.Equal([coins, gems], catalogue.GetItems());
        Assert.Same(gems, catalogue.GetItem(2));
        Assert.Same(coins, catalogue.GetItem("twin"));
        Assert.Equal(["Item with index 1 is null", "Item with id twin does not exists."], errors);
    }
}
