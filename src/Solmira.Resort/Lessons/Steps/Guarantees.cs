using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Lessons.Steps;

/// <summary>Sees that what a step asks for can be paid: under the lock, an offer to buy the rest could not be closed.</summary>
internal static class Guarantees
{
    /// <summary>A daily task and a regatta's each take goods as soon as they are there.</summary>
    private const int MOST_GIFTS = 3;

    extension(StorageManager storage)
    {
        public void Guarantee(IEnumerable<Requirement> cost, AnalyticsOrigin origin, string detailedOrigin)
        {
            List<Requirement> goods = [.. cost];
            for (var gift = 0; gift < MOST_GIFTS; gift++)
                storage.Provide(goods, origin, detailedOrigin, isExact: true);
        }
    }
}
