using Solmira.Resort.Economy.Generators;
using Solmira.Resort.Economy.Gifts;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckGifts()
    {
        var rows = files.Table<LootBoxData>("lootboxdata");
        var boxes = m_items.Where(item => LootBoxService.IsLootbox(item.ItemType)).Select(item => item.Key).ToList();
        foreach (var box in boxes)
            Require(rows.Exists(row => row.Key == box && row.Chance >= 1), $"{box} needs a row that is certain");
        foreach (var row in rows)
        {
            Require(boxes.Contains(row.Key), $"loot box {row.Key} is no item");
            Require(row.MinValue >= 1 && row.MaxValue >= row.MinValue, $"a row of {row.Key} needs a range from 1 up");
            Require(row is { IsAdReward: false, Chance: > 0 and <= 1 }, $"a row of {row.Key} is never given");
            Require(
                row.Reward is not ItemReward reward || m_items.Exists(item => item.Id == reward.ItemId),
                $"a row of {row.Key} names no item"
            );
        }
    }

    private void CheckGenerators()
    {
        var generators = files.Table<ItemGenerator>("itemgenerator");
        RequireUnique("generator id", generators.Select(generator => generator.Id));
        RequireAllUsed("source", Enum.GetValues<ItemGeneratorSource>(), generators.Select(row => row.Source));
        foreach (var row in generators)
        {
            Require(m_items.Exists(item => item.Id == row.ItemId), $"generator {row.Id} names no item");
            Require(
                row is { MinChance: > 1, MinQuantity: >= 1, TotalQuantity: >= 1 }
                    && row.MaxQuantity >= row.MinQuantity
                    && row.MaxLevel >= row.MinLevel,
                $"generator {row.Id} needs a chance above 1, and ranges that rise from 1"
            );
        }
    }
}
