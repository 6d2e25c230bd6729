using Solmira.Resort.Quests.Goals;
using Solmira.Resort.Trade.Dealer;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Buys Zuzu's crates of what is ordered or saved for, and the cheapest if a quest asks for any.</summary>
internal sealed class ShopAtWagon(GameDriver game, Plan plan) : IChore
{
    public bool TryDo()
    {
        if (!game.IsOpen(DrugDealerService.DRUG_DEALER_KEY))
            return false;
        var isAsked = game.OpenGoals.Any(goal => goal is BuyDrugDealerItemGoal);
        if (game.Wagon.DealsEndTime < game.Now)
            Open();
        else if (Choose(isAsked) is { } crate)
        {
            Open();
            game.BuyCrate(crate.Index);
            game.Until(() => crate.HasBought, 2);
        }
        else
            return false;
        return true;
    }

    private void Open() => game.TapBuilding(game.BuildingOf(DrugDealerService.DRUG_DEALER_KEY));

    private DrugDealerDeal? Choose(bool isAsked) =>
        game
            .Wagon.DrugDealerDeals.Where(crate =>
                !crate.HasBought
                && (isAsked || IsWanted(crate.Item))
                && plan.Savings.Allow([crate.Requirement], isAsked)
                && game.Storage.HasCapacity(crate.Item.Id, crate.Reward.Quantity)
            )
            .MinBy(crate => crate.Requirement.Quantity);

    private bool IsWanted(IItem item) =>
        plan.Savings[item.Id] > game.Amount(item) || plan.Orders.Jobs.Exists(job => job.Product!.ItemId == item.Id);
}
