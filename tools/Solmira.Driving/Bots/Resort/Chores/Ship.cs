using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Ships;
using Solmira.Resort.Trade.Ships.Screen;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Opens the piers, fills the boxes and unloads what comes back.</summary>
internal sealed class Ship(GameDriver game, Plan plan) : IChore
{
    private const double SAILING_SECONDS = 1.7;

    public bool TryDo()
    {
        if (game.Ships.Find(ship => CanOpen(ship) || CanUnload(ship) || CanLoad(ship)) is not { } due)
            return false;
        if (game.FrontScreen is not CargoShipScreen)
            game.OpenHarbour();
        game.Wait(1.5);
        if (CanOpen(due))
            game.UnlockLane(due.LaneIndex);
        else if (CanUnload(due))
            Unload(due);
        else
            Load(due);
        return true;
    }

    private void Unload(ICargoShip ship)
    {
        foreach (var (index, crate) in (ship.CargoShipDeal?.Rewards ?? []).Index())
        {
            if (crate is not { IsClaim: false, CanClaim: true })
                continue;
            game.Tap(game.CrateAt(ship.LaneIndex, index));
            game.Until(() => crate.IsClaim, 1);
        }
    }

    private void Load(ICargoShip ship)
    {
        foreach (var (index, box) in game.BoxesOf(ship.LaneIndex).Index())
            if (CanFill(box))
                game.FillBox(ship.LaneIndex, index);
        game.Wait(SAILING_SECONDS);
    }

    private bool CanOpen(ICargoShip ship) =>
        !ship.IsUnlocked && plan.Savings.Allow(ship.CargoShipTradeLane.UnlockRequirements, matters: true);

    private bool CanLoad(ICargoShip ship) => ship.IsUnlocked && game.BoxesOf(ship.LaneIndex).Any(CanFill);

    private bool CanFill(DealItemRequirement box) =>
        box is { IsDone: false, CanDeliver: true } && plan.Orders.CanGiveAway(box.ItemRequirement);

    private bool CanUnload(ICargoShip ship) =>
        ship.GetCooldown() < game.Now
        && (ship.CargoShipDeal?.Rewards?.Any(crate => crate is { IsClaim: false, CanClaim: true }) ?? true);
}
