using Solmira.Resort.Trade.Dealer;

namespace Solmira.Driving;

/// <summary>Trades with Zuzu.</summary>
internal static class WagonDriving
{
    private const double SETTLE_SECONDS = 0.6;

    extension(GameDriver game)
    {
        public DrugDealerPersistence Wagon => game.Resolve<DrugDealerPersistence>();

        /// <summary>Restores it free and at once, whatever the player's level.</summary>
        public void RestoreWagon()
        {
            game.BuildingOf(DrugDealerService.DRUG_DEALER_KEY).ForceImmediateBuildingUpgrade(1);
            game.Wait(3);
        }

        public void OpenWagon()
        {
            game.TapBuilding(DrugDealerService.DRUG_DEALER_KEY);
            game.Wait(SETTLE_SECONDS);
        }

        /// <summary>One that is in view: the shelves show eight.</summary>
        public void BuyCrate(int index) => game.TapAndWait($"Box{index}/Buy");

        public void AddCrate() => game.TapTwice("AddBox");

        public void RestockWagon() => game.TapTwice("Restock");

        /// <summary>From the market to the contracts, the products, the offers or the break.</summary>
        public void AskZuzu() => game.TapAndWait("WantHelp");

        public void HireZuzu(int contract = 0) => game.TapTwice($"Contract{contract}/GemPrice");

        public void HireZuzuByCoupon() => game.TapAndWait("CouponContract/Coupon");

        public void SendZuzuFor(string itemKey)
        {
            game.TapAndWait($"Drawers/{itemKey}");
            game.TapAndWait("Search");
        }

        /// <param name="offer">From 1.</param>
        public void BuyOffer(int offer) => game.TapAndWait($"Offer{offer}/Buy");

        private void TapTwice(string target)
        {
            game.TapAndWait(target);
            game.TapAndWait(target);
        }
    }
}
