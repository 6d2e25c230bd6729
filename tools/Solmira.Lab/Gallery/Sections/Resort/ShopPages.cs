using Solmira.Resort.Economy.Requirements;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The construction shop, the daily rewards and the cart of missing things.</summary>
internal sealed class ShopPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("shop-cart", Cart)];

    private static void Cart(GameDriver game, Action<string> shoot)
    {
        game.OfferMissing(null, new ItemRequirement(1, 2000), new ItemRequirement(60, 10), new ItemRequirement(62, 3));
        shoot("missing");
        game.Tap("Buy");
        game.Wait(0.4f);
        shoot("refused");
        game.Tap("Close");
        game.Wait(2);
        game.OfferExpired(5, new LateQuest());
        shoot("expired");
    }
}
