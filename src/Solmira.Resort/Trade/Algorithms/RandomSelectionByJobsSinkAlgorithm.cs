using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Trade.Lanes;

namespace Solmira.Resort.Trade.Algorithms;

/// <summary>Asks for any goods that can be made, however long they take: many herbs, or a few of anything else.</summary>
internal sealed class RandomSelectionByJobsSinkAlgorithm : ProductSink, ISinkAlgorithm
{
    public int MinQuantity { get; private set; }
    public int MaxQuantity { get; private set; }

    public void SetConstants(string constantsJson)
    {
        var constants = Json.Read<int>(constantsJson, count: 2);
        (MinQuantity, MaxQuantity) = (constants[0], constants[1]);
    }

    public List<Requirement> GetRequirements(bool withoutEvent)
    {
        var count = Draw(MinQuantity, MaxQuantity + 1);
        var pool = OrCoins(GetUnlockedProducts(withoutEvent));
        while (pool.Count < count)
            pool.Add(Rng.Pick(pool));

        List<Requirement> requirements = [];
        while (requirements.Count < count)
        {
            var item = Rng.Pick(pool);
            pool.Remove(item);
            requirements.Add(new ItemRequirement(item.Id, item.ItemType == ItemType.BUD ? Draw(10, 32) : Draw(1, 7)));
        }
        return requirements;
    }
}
