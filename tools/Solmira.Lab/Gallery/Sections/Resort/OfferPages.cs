namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>Special offers, the piggy bank, a chain, their column of the HUD, the ad balloon and a gift's bonus.</summary>
internal sealed class OfferPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("offers", Tour)];

    private static void Tour(GameDriver game, Action<string> shoot)
    {
        game.StartOffer(new PiggyBankReward(1));
        game.OpenOffer("PiggyBank");
        ShowAndLeave("piggy-slim");
        game.Purchases.SetPiggyBankCurrencyAmount(35);
        game.OpenOffer("PiggyBank");
        ShowAndLeave("piggy-fat");

        game.StartOffer(new SpecialOfferReward(1));
        game.OpenStore();
        game.Tap("Bundles");
        ShowAndLeave("card");
        game.StartOffer(new ChainOfferReward("garden_trail"));
        game.OpenOffer("ChainOffer");
        game.TapStep(1);
        ShowAndLeave("chain");
        game.Chains.IncrementChainOfferProgress("garden_trail");
        game.Chains.IncrementChainOfferProgress("garden_trail");
        game.OpenOffer("ChainOffer");
        game.TapStep(4);
        Show("chain-till");
        game.Tap("PretendBuy");
        game.Until("OK");
        game.Tap("OK");
        ShowAndLeave("chain-end");
        game.StartOffer(new ChainOfferReward("tea_trail"));
        game.StartOffer(new SpecialOfferReward(2));
        Show("short");
        game.DeclineOffer();
        Show("decline");
        game.Tap("LetItGo");
        Show("column");

        game.OpenAdBalloon();
        Show("balloon");
        game.Tap("Watch");
        ShowAndLeave("no-video");

        game.ConnectAds();
        game.OpenGiftWithBonus();
        Show("gift-bonus");
        game.Tap("Watch");
        Show("gift-bonus-watched");

        game.RestartInResort();
        game.StartOffer(new SpecialOfferReward(2));
        game.Tap("BuyOffer");
        Show("till");
        game.Tap("PretendBuy");
        game.Until("Thank you!");
        Show("bought");
        game.CollectPurchase();
        game.OpenOffer("PiggyBank");
        game.Tap("BuyBank");
        game.Tap("PretendBuy");
        game.Until("Thank you!");
        Show("piggy-bought");

        void Show(string name)
        {
            game.Wait(1.6);
            shoot(name);
        }

        void ShowAndLeave(string name)
        {
            Show(name);
            game.Key(Key.Escape);
            game.Wait(0.7);
        }
    }
}
