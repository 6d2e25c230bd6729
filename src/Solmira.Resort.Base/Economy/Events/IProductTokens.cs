namespace Solmira.Resort.Economy.Events;

/// <summary>A module that pays an event's tokens for products, which are marked with them.</summary>
internal interface IProductTokens
{
    IItem Token { get; }

    /// <summary>For a product that takes so many seconds to make.</summary>
    ItemReward GetReward(int timeToComplete);
}

internal static class ProductTokens
{
    /// <summary>The token that marks finished products while an event pays for them.</summary>
    public static IItem? GetProductBadge(this IEventManager eventManager) =>
        eventManager.GetActiveEventModules<IProductTokens>().FirstOrDefault()?.Token;

    /// <summary>What all running events pay for a job of so many seconds, summed by token.</summary>
    public static IEnumerable<ItemReward> GetProductTokens(this IEventManager eventManager, int timeToComplete) =>
        eventManager
            .GetActiveEventModules<IProductTokens>()
            .Select(module => module.GetReward(timeToComplete))
            .GroupBy(reward => reward.ItemId, reward => reward.Quantity)
            .Select(amounts => new ItemReward(amounts.Key, amounts.Sum()));
}
