using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Levels;
using Solmira.Resort.Shop.DailyRewards;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The construction shop, the daily rewards and the cart of missing things.</summary>
internal sealed class ShopPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [ResortPage.Tour("shop-yard", Yard), ResortPage.Tour("shop-daily", Daily), ResortPage.Tour("shop-cart", Cart)];

    private static void Yard(GameDriver game, Action<string> shoot)
    {
        game.Give("soft_currency", 1000);
        game.StoreBuilding("fence");
        game.StoreBuilding("flamingo");
        game.OpenShop();
        shoot("categories");
        game.OpenShop(ShopItemCategory.Decorations);
        shoot("park");
        game.OpenShop(ShopItemCategory.Housing);
        shoot("houses");
        game.FindCard("flamingo");
        shoot("flamingo");

        game.Resolve<PlayerManager>().DebugPlayerLevelUp(20);
        game.OpenShop(ShopItemCategory.Factories);
        shoot("factories");
        game.FindCard("turtle_statue");
        shoot("beach");
        game.FindCard("sun_statue");
        shoot("fountains");
    }

    private static void Daily(GameDriver game, Action<string> shoot)
    {
        game.StartDailyGifts();
        shoot("first");
        game.Tap("Claim");
        game.Wait(0.4);
        shoot("claimed");
        game.Resolve<DailyRewardsPersistence>().SetRewardCount(9);
        game.RestartInResort(TimeSpan.FromDays(1));
        game.Wait(1.5f);
        shoot("tenth");
    }

    private static void Cart(GameDriver game, Action<string> shoot)
    {
        game.OfferMissing(null, new ItemRequirement(1, 2000), new ItemRequirement(60, 10), new ItemRequirement(62, 3));
        shoot("missing");
        game.Tap("Buy");
        game.Wait(0.4f);
        shoot("refused");
        game.Tap("Close");
        game.Wait(2);
        game.BuildProducers("greenhouse", "tea_house");
        game.Shelve("hibiscus");
        game.OfferMissing(null, new ItemRequirement(11, 5), new ItemRequirement(20, 2));
        shoot("ready");
        game.Tap("Close");
        game.Wait(2);
        game.OfferExpired(5, new LateQuest());
        shoot("expired");
    }
}
