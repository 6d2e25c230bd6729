using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Lessons.Steps;

/// <summary>Gives the player what they lack to do as a lesson asks.</summary>
internal static class Provisions
{
    /// <summary>A daily task and a regatta's each take goods as soon as they are there.</summary>
    private const int MOST_GIFTS = 3;

    extension(StorageManager storage)
    {
        /// <param name="isExact">Adds only what is missing of an item, instead of all that is needed.</param>
        public void Provide(
            IEnumerable<Requirement> cost,
            AnalyticsOrigin origin,
            string detailedOrigin = "",
            bool isExact = false
        )
        {
            foreach (var item in cost.OfType<ItemRequirement>())
                if (item.Quantity - storage.GetItemAmount(item.ItemId) is > 0 and var missing)
                    storage.AddItem(
                        item.ItemId,
                        isExact ? missing : item.Quantity,
                        ActionType.Tutorial,
                        origin,
                        detailedOrigin: detailedOrigin
                    );
        }

        /// <summary>Sees that a step's price can be paid: under the lock, an offer to buy the rest could not be closed.</summary>
        public void Guarantee(IEnumerable<Requirement> cost, AnalyticsOrigin origin, string detailedOrigin)
        {
            List<Requirement> goods = [.. cost];
            for (var gift = 0; gift < MOST_GIFTS; gift++)
                storage.Provide(goods, origin, detailedOrigin, isExact: true);
        }
    }
}
