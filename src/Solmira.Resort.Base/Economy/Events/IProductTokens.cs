namespace Solmira.Resort.Economy.Events;

/// <summary>A module that pays an event's tokens for products.</summary>
internal interface IProductTokens
{
    IItem Token { get; }

    /// <param name="timeToComplete">In seconds.</param>
    int GetRewardQuantity(int timeToComplete);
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
            .GroupBy(module => module.Token.Id, module => module.GetRewardQuantity(timeToComplete))
            .Select(amounts => new ItemReward(amounts.Key, amounts.Sum()));
}
