using Solmira.Resort.Shop.Purchases;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>Starling's shop, cabinet by cabinet, and a purchase from the tap to the delivery.</summary>
internal sealed class StorePages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("store", Tour)];

    private static void Tour(GameDriver game, Action<string> shoot)
    {
        game.OpenStore();
        Show("free");
        game.ShowStoreGroup("hard_currency");
        Show("gems");
        game.Tap("gems_2");
        Show("pretend");
        game.Tap("PretendBuy");
        Show("delivered");
        game.CollectPurchase();
        game.ShowStoreGroup("soft_currency");
        game.Tap("coins_2");
        Show("coins");
        game.ShowStoreGroup("buildings");
        game.Press("golden_flamingo");
        Show("buildings");
        game.Release();
        game.ShowStoreGroup("free_fertilizer");
        game.Tap("free_fertilizer");
        Show("gift");
        game.Key(Key.Escape);
        game.Wait(1);
        foreach (var offer in game.Resolve<IIAPManager>().AllSpecialOffers.Where(offer => !offer.IsPopUp))
            game.RunOffer(offer.ID);
        game.OpenStore();
        game.Wheel("Cabinets", 60);
        Show("offers");

        void Show(string name)
        {
            game.Wait(2.2);
            shoot(name);
        }
    }
}
