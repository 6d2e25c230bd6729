using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Buys factories and what quests ask for, and then appeal with the coins left: the finest decorations first.</summary>
internal sealed class Build(GameDriver game, Plan plan) : IChore
{
    private const int MOST_ATTEMPTS = 3;

    /// <summary>How often something found no plot, or did not reach it, with so much land open.</summary>
    private readonly Dictionary<(string Key, int Land), int> m_attempts = [];

    public bool TryDo()
    {
        var wantsDecorations = game.OpenGoals.Any(goal => goal is BuyDecorationGoal);
        var choice = game
            .Catalogue.Where(item => plan.Savings.Matters(item) || IsWorthIt(item, wantsDecorations))
            .Where(item =>
                plan.Savings.Allow(game.CostOf(item), plan.Savings.Matters(item)) && !game.IsRising(item.Key)
            )
            .OrderByDescending(plan.Savings.Matters)
            .ThenBy(item => item.Category == ShopItemCategory.Decorations != wantsDecorations)
            .ThenBy(item =>
                item.Category == ShopItemCategory.Decorations && !wantsDecorations ? -Price(item) : Price(item)
            )
            .FirstOrDefault(HasRoomFor);
        if (choice is null)
            return false;
        m_attempts[SearchFor(choice)] = m_attempts.GetValueOrDefault(SearchFor(choice)) + 1;
        game.BuyFromShop(choice);
        m_attempts.Remove(SearchFor(choice));
        return true;
    }

    private static int Price(IShopItem item) => item.Requirements.SummedItems().Sum(part => part.Quantity);

    // A decoration gives no experience, so it gets only small change, and gems once every queue is as long as can be.
    private bool IsWorthIt(IShopItem item, bool wantsDecorations) =>
        item.AppealReward is not null
        && (
            item.Requirements.SummedItems().All(part => part.ItemId != Glances.GEMS)
            || !game.Producers.Exists(game.Production.CanBuySlot)
        )
        && (
            item.Category != ShopItemCategory.Decorations
            || wantsDecorations
            || plan.Savings.IsSmallChange(item.Requirements)
        );

    private (string, int) SearchFor(IShopItem item) => (item.Key, game.Land.GetUnlockedNeighborhoods().Count);

    private bool HasRoomFor(IShopItem item)
    {
        if (m_attempts.GetValueOrDefault(SearchFor(item)) < MOST_ATTEMPTS && game.PlotFor(item) is not null)
            return true;
        m_attempts[SearchFor(item)] = MOST_ATTEMPTS;
        return false;
    }
}
