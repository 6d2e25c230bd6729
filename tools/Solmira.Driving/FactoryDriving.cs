using Solmira.Resort.Production.Factories;

namespace Solmira.Driving;

/// <summary>Plays in a factory's room, through the pointer. Products are named by their item keys.</summary>
internal static class FactoryDriving
{
    extension(GameDriver game)
    {
        public FactoryScreen FactoryScreen => game.Resolve<ScreenManager>().GetScreen<FactoryScreen>();

        /// <summary>Those that hold a product.</summary>
        public List<ShelvesItemView> FullShelves =>
            game.FactoryScreen.ShelvesItemViews.FindAll(shelf => shelf.Node.IsActive && shelf.ItemReward is not null);

        public void OpenFactory(string modelKey)
        {
            game.TapBuilding(modelKey);
            game.Until(game.FactoryScreen.IsShown);
        }

        /// <summary>Waits for what is still in the air, since the map takes no taps until then.</summary>
        public void CloseFactory()
        {
            game.Tap("Close");
            game.Wait(1);
        }

        public JobView FactoryCard(string product) =>
            game.FactoryScreen.Jobs.Find(card => card.Node.IsActive && card.ItemView.Item?.Key == product)
            ?? throw new DriverException($"\"{product}\" has no card.");

        /// <summary>Drags its card to the machine, and keeps hold of it.</summary>
        public void HoldOverSlots(string product)
        {
            game.Press(game.FactoryCard(product).DragNDrop);
            game.MoveTo(game.FactoryScreen.SlotsZone);
        }

        public void QueueProducts(params string[] products)
        {
            foreach (var product in products)
            {
                game.HoldOverSlots(product);
                game.Release();
                game.Wait(0.4);
            }
        }

        /// <summary>Sweeps over all that is on the shelves.</summary>
        public void CollectShelves()
        {
            if (game.FullShelves is not [var first, .. var others])
                return;
            game.Press(first);
            others.ForEach(shelf => game.MoveTo(shelf, 0.1));
            game.Release();
        }

        /// <summary>Pays gems for the running job, unless it is free.</summary>
        public void SpeedUpFactory()
        {
            var isFree = game.FactoryScreen.MainJobItemView.SpeedUpCost < 1;
            game.TapPrice("SpeedUp", isFree ? 1 : 2);
        }

        /// <summary>With a coupon if the player has one, since that hides the price.</summary>
        public void BuyFactorySlot()
        {
            if (game.Sees("SlotCoupon"))
                game.TapPrice("SlotCoupon", 1);
            else
                game.TapPrice("BuySlot", 2);
        }

        public FactoryBalloon BalloonOf(string modelKey) =>
            game.ViewOf(modelKey).Node.FindInChildren<FactoryBalloon>()!;

        private void TapPrice(string button, int times)
        {
            for (var tap = 0; tap < times; tap++)
            {
                // The bubble takes no tap while it opens or fades.
                game.Wait(0.2);
                game.Tap(button);
            }
        }
    }
}
