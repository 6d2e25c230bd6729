using Solmira.Resort.Economy.Features;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Ships;
using Solmira.Resort.Trade.Ships.Screen;

namespace Solmira.Driving;

/// <summary>Plays the harbour. Lanes and boxes count from 0, and what takes one needs the screen open.</summary>
internal static class CargoDriving
{
    /// <summary>Long enough for a ship to sail into the screen, or out of it.</summary>
    private const double SAILING_SECONDS = 1.7;

    extension(GameDriver game)
    {
        public CargoShipService Harbour => game.Resolve<CargoShipService>();

        public ICargoShip Ship(int lane) => game.Harbour.GetCargoships().Single(ship => ship.LaneIndex == lane);

        public DealItemRequirement[] BoxesOf(int lane) =>
            [.. game.Ship(lane).CargoShipDeal?.Requirements.Cast<DealItemRequirement>() ?? []];

        public CargoShipItemScreen LaneCard(int lane) => game.Find<CargoShipScreen>().CargoShipItemScreen[lane];

        public CargoShipRequirementItemScreen BoxAt(int lane, int box) =>
            game.LaneCard(lane).CargoShipRequirementItemScreens.ElementAt(box);

        public CargoShipRewardItemScreen CrateAt(int lane, int crate) =>
            game.LaneCard(lane).CargoShipRewardItemScreens.ElementAt(crate);

        /// <summary>Sets the level, and a rank that the office's appeal cannot raise; restores the office, free and at once.</summary>
        public void RestoreHarbour(int level = 5)
        {
            game.Levels.DebugPlayerLevelUp(level);
            game.Ranks.DebugSetResortLevel(Math.Max(3, game.Ranks.CurrentLevel));
            game.Harbour.UpdateCargoShipOverrides();
            game.Claim(new FeatureUnlockReward { FeatureKey = FeatureKeys.CARGO_SHIP });
            game.BuildingOf(CargoShipService.CargoShipKey).ForceImmediateBuildingUpgrade(1);
            game.Wait(3);
            game.Resolve<ScreenManager>().CloseAllScreens();
            game.Wait(1);
        }

        /// <summary>By the HUD's button.</summary>
        public void OpenHarbour()
        {
            game.Tap("Hud/Ships");
            game.Wait(0.5);
        }

        public void UnlockLane(int lane)
        {
            game.Tap($"Lane{lane + 1}/Unlock");
            game.Wait(SAILING_SECONDS);
        }

        /// <summary>Opens a box's pop-up.</summary>
        public void PressBox(int lane, int box)
        {
            game.Tap(game.BoxAt(lane, box));
            game.Wait(0.3);
        }

        /// <summary>From stock; if that is short, the offer of what is missing stays open.</summary>
        public void FillBox(int lane, int box)
        {
            game.PressBox(lane, box);
            game.Tap("CargoShipPopUpScreen/Load");
            game.Wait(0.4);
        }

        /// <summary>Puts what a lane's open boxes ask for into storage, out of nowhere.</summary>
        public void StockShip(int lane)
        {
            foreach (var box in game.BoxesOf(lane).Where(box => !box.IsDone))
                // A daily task may take the first that come.
                do game.Give(game.Resolve<IItemManager>().GetItem(box.ItemId).Key, box.Quantity);
                while (!box.CanDeliver);
        }

        /// <summary>Fills every box that the stock allows; the last sends the ship off.</summary>
        public void LoadShip(int lane)
        {
            foreach (var (index, box) in game.BoxesOf(lane).Index())
                if (box is { IsDone: false, CanDeliver: true })
                    game.FillBox(lane, index);
            game.Wait(SAILING_SECONDS);
        }

        /// <summary>Lets the rest of its voyage pass at once.</summary>
        public void AwaitShip(int lane)
        {
            game.Sleep(game.Ship(lane).GetCooldown()!.Value - game.Resolve<ITimeManager>().UtcNow);
            game.Wait(SAILING_SECONDS);
        }

        /// <summary>Swipes across the crates of a ship that is back.</summary>
        public void UnloadShip(int lane)
        {
            var last = game.LaneCard(lane).CargoShipRewardItemScreens.Count() - 1;
            if (last == 0)
                game.Tap(game.CrateAt(lane, 0));
            else
                game.Drag(game.CrateAt(lane, 0), game.CrateAt(lane, last), seconds: 0.5);
            game.Wait(0.4);
        }
    }
}
