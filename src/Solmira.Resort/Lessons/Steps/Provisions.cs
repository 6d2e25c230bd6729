using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Lessons.Steps;

/// <summary>Gives the player what they lack to do as a lesson asks.</summary>
internal static class Provisions
{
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
    }
}
