using Corvane.Models.Entities;
using Corvane.SDK;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.Shop.Store;

namespace Solmira.Driving;

/// <summary>Shops at Starling's. A card is named by its row's unique key, and a tab by its store group.</summary>
internal static class StoreDriving
{
    extension(GameDriver game)
    {
        public IAPPersistence Purchases => game.Resolve<IAPPersistence>();
        public bool IsInStore => game.Resolve<ScreenManager>().IsShown<IAPScreen>();

        public Purchase[] ServerPurchases()
        {
            Purchase[]? purchases = null;
            game.Runtime.MakeCurrent();
            CorvaneSDK.PurchasesController.GetPurchaseByPlayer(answer => purchases = answer.Purchase, null);
            game.Until(() => purchases is not null);
            return purchases!;
        }

        public void OpenStore(string? group = null)
        {
            game.Tap("BuyGems");
            game.Wait(0.6);
            if (group is not null)
                game.ShowStoreGroup(group);
        }

        /// <summary>Fails unless it is open.</summary>
        public void LeaveStore()
        {
            game.Tap("IAPScreen/Close");
            game.Wait(0.6);
        }

        public void ShowStoreGroup(string group)
        {
            game.Tap($"Tab_{group}");
            game.Wait(0.6);
        }

        /// <summary>Agrees in the pretend store's dialog, and takes delivery.</summary>
        public void PayPretending()
        {
            game.Tap("PretendBuy");
            game.CollectPurchase();
        }

        public void CollectPurchase()
        {
            game.Until("Thank you!", timeout: 10);
            game.Tap("GenericScreen/Confirm");
            game.Wait(0.6);
        }

        /// <summary>Enters an offer among the running ones, unannounced.</summary>
        public void RunOffer(int id)
        {
            var (offer, service) = (
                game.Resolve<IIAPManager>().GetIAPSpecialOfferDataByID(id)!,
                game.Resolve<IAPService>()
            );
            var seconds = offer.DurationInSeconds;
            var end = seconds > 0 ? game.Resolve<ITimeManager>().UtcNow.AddSeconds(seconds) : DateTime.MaxValue;
            game.Purchases.InsertSpecialOffer(
                new(id, offer.Key, seconds, end, false, false),
                () => service.OnSpecialOfferFinished(id),
                seconds
            );
        }

        /// <summary>From the map to a building's card, and with the building to free land, where it is confirmed.</summary>
        public void PlaceStoreBuilding(string key)
        {
            var (width, height) = game.TileOf(key).Size;
            var cell = game.FreeLand(width, height);
            game.OpenStore("buildings");
            game.Tap(key);
            game.Wait(0.6);
            game.SendTo(cell);
            game.Tap("Confirm");
            game.Wait(0.6);
        }
    }
}
