using Solmira.Resort.Quests.Goals;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>
/// Sells rare flowers, which have no other use, and from a storage that is full, or when a quest asks for a sale: what is
/// least needed goes first.
/// </summary>
internal sealed class SellSpares(GameDriver game, Plan plan) : IChore
{
    private const int LEAST_ROOM = 4;

    /// <summary>Materials are slow to come by, so a pile of them counts as smaller than it is.</summary>
    private const int MATERIALS_TO_A_GOOD = 4;

    public bool TryDo()
    {
        if (game.Held(ItemType.BUD).FirstOrDefault(IsTreasure) is { } treasure)
        {
            game.SellHalfOf(treasure);
            return true;
        }
        ItemType? kind =
            !game.Storage.HasCapacity(ItemType.FACTORY_PRODUCT, LEAST_ROOM) ? ItemType.FACTORY_PRODUCT
            : !game.Storage.HasCapacity(ItemType.BUD, LEAST_ROOM) ? ItemType.BUD
            : game.OpenGoals.Any(goal => goal is StoragesCollectItemGoal)
            && game.Held(ItemType.BUD).Any(item => Surplus(item) > 5)
                ? ItemType.BUD
            : null;
        if (
            kind is null
            || game.Held(kind.Value).Where(item => item.ItemType != ItemType.COUPOM).MaxBy(Surplus) is not { } item
        )
            return false;
        game.SellHalfOf(item);
        return true;
    }

    private bool IsTreasure(IItem item) => item.ItemType == ItemType.EPIC_BUD && game.Amount(item) > 1;

    private double Surplus(IItem item) =>
        item.IsMaterial
            ? (double)(game.Amount(item) - plan.Savings[item.Id]) / MATERIALS_TO_A_GOOD
            : Math.Min(game.Amount(item), plan.Orders.Spare(item.Id));
}
