using Solmira.Resort.Economy.Requirements;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Lengthens the queues, the cheapest first, with a coupon if there is one. This is what the gems go on.</summary>
internal sealed class BuySlots(GameDriver game, Plan plan) : IChore
{
    public bool TryDo()
    {
        var hasCoupon = game.Storage.GetItemAmount((int)ItemID.Factory_Slot_Coupom) > 0;
        var producer = game
            .Producers.Where(one =>
                game.Production.CanBuySlot(one)
                && ((hasCoupon && !game.HasMachines(one)) || IsWorthIt(game.Production.GetSlotCost(one)))
            )
            .MinBy(one => game.Production.GetSlotCost(one).Quantity);
        if (producer is null)
            return false;
        var slots = game.Production.GetTotalSlotsByFactory(producer);
        game.Enter(producer);
        if (game.HasMachines(producer))
            game.BuyMachine();
        else
            game.BuyFactorySlot();
        game.Until(() => game.Production.GetTotalSlotsByFactory(producer) > slots, 2);
        return true;
    }

    // One that costs next to nothing pays for itself before the savings are needed.
    private bool IsWorthIt(ItemRequirement cost) =>
        plan.Savings.Allow([cost], matters: cost.Quantity * 10 < game.ResortCoins);
}
