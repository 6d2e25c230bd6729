using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Economy.Events;

internal static class Seasons
{
    /// <summary>Whether it belongs to an event that is not running.</summary>
    public static bool IsOutOfSeason(this IEventManager events, IShopItem shopItem) =>
        !string.IsNullOrEmpty(shopItem.EventID) && !events.IsEventShopItemAndTheEventIsRunning(shopItem);
}
