using Solmira.Hosting.Seeing;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Storages;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Production;

namespace Solmira.Driving.Bots.Resort;

/// <summary>Ways through the resort's screens that several chores take, with nothing but the pointer.</summary>
internal static class Errands
{
    private const int MOST_NOTCHES = 60;

    extension(GameDriver game)
    {
        public void TapBuilding(IBuilding building)
        {
            // The map takes no tap while rewards are in the air.
            game.Until(building.View!.CanViewClick, 6);
            game.Tap(game.SpotOn(building.View));
            game.Wait(0.6);
        }

        /// <summary>Turns the wheel over a list, one way and then the other, until something in it can be tapped.</summary>
        public void ScrollTo(Target target, Target list)
        {
            foreach (var notches in (float[])[-2, 2])
                for (
                    var turn = 0;
                    turn < MOST_NOTCHES / 2 && target.In(game.See()) is not { CanBeTapped: true };
                    turn++
                )
                {
                    game.Wheel(list, notches);
                    game.Wait(0.3);
                }
        }

        /// <summary>From the HUD's button to its plot.</summary>
        public void BuyFromShop(IShopItem item)
        {
            var origin = game.PlotFor(item) ?? throw new DriverException($"There is no room for \"{item.Key}\".");
            game.Tap(game.Find<Solmira.Resort.Hud.Buttons.HUDShop>());
            game.Wait(0.5);
            if (!game.Shop.m_categoryPanel.IsActive)
                game.Tap(game.Shop.m_backToCategoryButton);
            game.Tap(game.Shop.Tabs.First(tab => tab.MyShopItemCategory == item.Category));
            if (item.Category == ShopItemCategory.Decorations)
                game.Tap($"Filters/{item.FilterCategory}");
            game.Wait(0.3);
            game.BuyFromShelf(item, origin);
        }

        /// <summary>From the shop's page that holds its card.</summary>
        public void BuyFromShelf(IShopItem item, Int2 origin)
        {
            var card =
                game.Shop.GetActiveItens().FirstOrDefault(card => card.ItemKey == item.Key)
                ?? throw new DriverException($"The shop does not show \"{item.Key}\".");
            var button = card.PlaceButton.Node.IsActiveSelf ? card.PlaceButton : card.BuyButton;
            game.ScrollTo(button, game.Shop.Scroll);
            game.Tap(button);
            game.Wait(0.6);
            game.SendTo(origin);
            if (!game.Lifted.CanPlace)
                throw new DriverException($"\"{item.Key}\" did not reach its plot.");
            game.Tap("Confirm");
            if (game.World.IsInEditMode)
                game.Key(Key.Escape);
            game.Wait(0.7);
        }

        public Int2? PlotFor(IShopItem item) => game.FindPlot(game.TileOf(item.Key));

        public void OpenStorageOf(ItemType kind)
        {
            game.OpenStorage();
            game.Tap(kind is ItemType.BUD or ItemType.EPIC_BUD ? "Warehouse" : "Shed");
            game.Wait(0.3);
        }

        /// <summary>Half of what is held, as the scales suggest.</summary>
        public void SellHalfOf(IItem item)
        {
            game.OpenStorageOf(item.ItemType);
            var shelves = (StorageScreen)game.FrontScreen!;
            var crate = shelves.Node.FindAll<StorageItem>().First(crate => crate.Item == item);
            game.ScrollTo(crate, shelves.m_scrollView);
            game.Tap(crate);
            game.Tap("Sell");
            game.Wait(0.4);
        }

        public void Enter(IPlayerFactory producer)
        {
            game.TapBuilding(game.Production.GetBuildingByFactoryGuid(producer.Guid));
            game.Until(() => game.HasMachines(producer) ? game.Hall.IsShown() : game.FactoryScreen.IsShown(), 2);
        }

        public IEnumerable<ItemReward> WaitingIn(IPlayerFactory producer) =>
            game
                .Production.GetListOccupiedShelves(producer)
                .Concat(game.Production.GetWorkshopCompletedJobs(producer).Select(done => done.Job.Product!));

        /// <summary>Whether something is ready that the storage has room for.</summary>
        public bool CanCollectFrom(IPlayerFactory producer) =>
            game.WaitingIn(producer).Any(game.Production.CanClaimProduced);

        /// <summary>In its room.</summary>
        public void CollectFrom(IPlayerFactory producer)
        {
            if (!game.HasMachines(producer))
                game.CollectShelves();
            else
                foreach (var done in game.Production.GetWorkshopCompletedJobs(producer))
                    game.CollectMachines(done.JobItemIndexInScreen);
            game.Wait(0.3);
        }

        /// <summary>In its room, which has a free slot.</summary>
        public void Queue(IPlayerFactory producer, Job job)
        {
            var (key, queued) = (game.Item(job.Product!.ItemId).Key, producer.JobsInTheQueue.ToList());
            if (game.HasMachines(producer))
                game.FeedMachines(key, game.FreeMachine(producer));
            else
                game.QueueProducts(key);
            if (!producer.JobsInTheQueue.Except(queued).Any())
                throw new DriverException($"\"{key}\" was not queued.");
        }

        /// <summary>Puts the camera over a building, and finds a point of it, or of its balloon, that nothing stands in front of.</summary>
        private Int2 SpotOn(BuildingView view)
        {
            var bounds = view.SpriteRenderer!.Bounds;
            game.LookAt(bounds.Center);
            int[] tenths = [5, 4, 6, 3, 7, 2, 8, 1, 9, 11, 13];
            foreach (
                var spot in tenths.SelectMany(_ => tenths, (x, y) => game.PointAt(bounds.At(new Vector2(x, y) / 10)))
            )
                if (Pointer.NodesAt(Sight.ToScreen(spot)) is [var front, ..] && IsPartOf(view, front))
                    return spot;
            throw new DriverException($"\"{view.Building!.ModelKey}\" is hidden.");
        }
    }

    private static bool IsPartOf(BuildingView view, Node shown) =>
        shown.IsWithin(view.RendererParent)
        || (shown.FindInParents<BuildingBalloon>() is { } balloon && balloon.Node.IsWithin(view.Node));
}
