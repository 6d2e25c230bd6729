using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Gifts;

/// <summary>A row of the table "lootboxdata": one thing that a box may hold.</summary>
[StoredAs("LootBoxData")]
internal sealed class LootBoxData
{
    /// <summary>The key of its box.</summary>
    [JsonProperty("target_match")]
    public string Key { get; init; } = "";

    [JsonProperty("min_value")]
    public int MinValue { get; init; }

    [JsonProperty("max_value")]
    public int MaxValue { get; init; }

    /// <summary>From 0 to 1.</summary>
    [JsonProperty("chance")]
    public float Chance { get; init; }

    /// <summary>It is offered for watching an ad instead of being given.</summary>
    [JsonProperty("is_ad_reward")]
    public bool IsAdReward { get; init; }

    [JsonProperty("reward")]
    public Reward Reward { get; set; } = null!;

    /// <summary>Whether the last roll put it into the box.</summary>
    public bool IsDrop { get; set; }
}

/// <summary>An item that is opened instead of stored.</summary>
internal interface ILootBox : IItem
{
    IReadOnlyList<LootBoxData> LootBoxRewards { get; }

    /// <summary>Draws its contents. Its rows hold the same rewards until the next roll.</summary>
    List<Reward> Roll();
}

/// <inheritdoc cref="ILootBox"/>
internal sealed class LootBoxItem(IItem item, IReadOnlyList<LootBoxData> rows)
    : Item(item.Id, item.Key, item.Resource, item.MissingCostHardCurrency, item.ItemRarity, item.ItemType),
        ILootBox
{
    public IReadOnlyList<LootBoxData> LootBoxRewards => rows;

    public List<Reward> Roll()
    {
        foreach (var row in rows)
            row.IsDrop = Rng.Value <= row.Chance;

        var contents = new List<Reward>();
        foreach (var row in rows.Where(row => row.IsDrop))
        {
            // That of the last roll may still be in its chest.
            row.Reward = row.Reward.Copy();
            if (row.Reward is IRewardWithQuantity reward)
                reward.Quantity = Rng.Range(row.MinValue, row.MaxValue + 1);
            contents.Add(row.Reward);
        }
        return contents;
    }
}

/// <summary>A kind of reward that holds nothing. Real boxes are items, or go through <see cref="LootBoxService"/>.</summary>
[StoredAs("LootBox")]
internal sealed class LootBox : Reward;

internal static class SavedRewards
{
    /// <summary>False for a reward of an item that has left the catalogue since it was saved.</summary>
    public static bool Knows(this IItemManager items, Reward reward) =>
        reward is not ItemReward item || items.FindItem(item.ItemId) is not null;
}
