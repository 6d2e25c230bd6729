namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>Zuzu's market, and an errand from its contract to the break.</summary>
internal sealed class WagonPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("wagon", Tour)];

    private static void Tour(GameDriver game, Action<string> shoot)
    {
        game.Give("soft_currency", 3000);
        game.Give("hard_currency", 100);
        game.Give("drug_dealer_contract_coupom", 2);
        game.RestoreWagon();
        game.OpenWagon();
        game.BuyCrate(3);
        Show("market");
        game.Tap("AddBox");
        Show("confirm");
        game.AskZuzu();
        Show("contracts");
        game.HireZuzu();
        game.Tap("Drawers/hibiscus_cooler");
        Show("products");
        game.Tap("Search");
        Show("offers");
        game.Key(Key.Escape);
        game.Wait(1);
        for (var crate = 0; crate < 2; crate++)
            game.AddCrate();
        Show("found");
        game.AskZuzu();
        game.BuyOffer(3);
        Show("resting");
        game.AskZuzu();
        Show("break");

        void Show(string name)
        {
            game.Wait(1.5);
            shoot(name);
        }
    }
}
