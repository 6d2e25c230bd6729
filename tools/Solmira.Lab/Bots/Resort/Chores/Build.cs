using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.Shop.Construction;

namespace Solmira.Lab.Bots.Resort.Chores;

/// <summary>Buys factories and what quests ask for, and then appeal, with the coins that are left.</summary>
internal sealed class Build(GameDriver game, Plan plan) : IChore
{
    /// <summary>What found no plot, and how much land was open then.</summary>
    private readonly HashSet<(string Key, int Land)> m_tooLarge = [];

    public bool TryDo()
    {
        var wantsDecorations = game.OpenGoals.Any(goal => goal is BuyDecorationGoal);
        var choice = game
            .Catalogue.Where(item => plan.Savings.Matters(item) || IsWorthIt(item, wantsDecorations))
            .Where(item => plan.Savings.Allow(game.CostOf(item), plan.Savings.Matters(item)) && !IsRising(item))
            .OrderByDescending(plan.Savings.Matters)
            .ThenBy(item => item.Category == ShopItemCategory.Decorations != wantsDecorations)
            .ThenBy(Price)
            .FirstOrDefault(HasRoomFor);
        if (choice is null)
            return false;
        game.BuyFromShop(choice);
        return true;
    }

    private static int Price(IShopItem item) => item.Requirements.SummedItems().Sum(part => part.Quantity);

    // A decoration gives no experience, so it gets only small change.
    private bool IsWorthIt(IShopItem item, bool wantsDecorations) =>
        item.AppealReward is not null
        && item.Requirements.SummedItems().All(part => part.ItemId != Glances.GEMS)
        && (
            item.Category != ShopItemCategory.Decorations
            || wantsDecorations
            || plan.Savings.IsSmallChange(item.Requirements)
        );

    private bool HasRoomFor(IShopItem item)
    {
        var search = (item.Key, game.Land.GetUnlockedNeighborhoods().Count);
        if (!m_tooLarge.Contains(search) && game.PlotFor(item) is not null)
            return true;
        m_tooLarge.Add(search);
        return false;
    }

    private bool IsRising(IShopItem item) =>
        game.Standing.Any(building => building.IsBuying && building.ModelKey == item.Key);
}
