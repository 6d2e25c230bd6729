using Solmira.Resort.Activities.Ruins;
using Solmira.Resort.Activities.Ruins.Blocks;
using Solmira.Resort.Economy.Storages;
using static Solmira.Resort.Activities.Ruins.Blocks.RuinsGridService;
using static Solmira.Resort.Activities.Ruins.Tools.RuinsAnimationController;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckRuins()
    {
        var blocks = files.Table<RuinsBlockData>("ruinsblockscontent");
        RequireUnique("ruins block id", blocks.Select(block => block.Id));
        foreach (var id in (int[])[RuinsBlock.INTERACTABLE_BLOCK_ID, RuinsManager.EMPTY_BLOCK_ID])
            Require(blocks.Exists(block => block.Id == id && block.MaxHealth == 0), $"ruins block {id} must be hollow");
        blocks.ForEach(CheckRuinsBlock);

        var floors = files.Table<RuinsFloorData>("ruinsfloors");
        RequireUnique("ruins floor", floors.Select(floor => floor.Key));
        RequireAllUsed("ruins block", blocks.Select(block => block.Id), floors.SelectMany(floor => floor.Code));
        Require(
            floors.SequenceEqual(floors.OrderBy(floor => floor.Group)),
            "the ruins' floors must be sorted by group"
        );
        Require(
            floors is [{ Group: 1, RepetitionCount: 1 }, { Group: > 1 }, ..],
            "the opening floor must be alone in group 1, and come once"
        );
        foreach (var floor in floors)
            CheckRuinsFloor(floor, isOpening: floor == floors[0], blocks);

        CheckRuinsGoods();
    }

    private void CheckRuinsBlock(RuinsBlockData block)
    {
        for (var health = block.MaxHealth; health != 0; health = Math.Max(0, health - 1))
            RequirePicture(RuinsKit.ART + RuinsAssets.BlockSpriteName(block, health, 0, true).ToLowerInvariant());
        if (!block.HasReward)
            return;
        RequirePicture($"{RuinsKit.ART}find-{block.Resource}");
        var shown = m_items.Find(item => item.Key == block.Resource);
        Require(
            block.Reward.TrueForAll(reward => reward is ItemReward { Quantity: > 0 } item && item.ItemId == shown?.Id),
            $"the ruins block {block.Key} must give the item that it shows"
        );
    }

    // No pocket is deeper than the working area, and from a last column without rock any floor can be entered.
    private void CheckRuinsFloor(RuinsFloorData floor, bool isOpening, List<RuinsBlockData> blocks)
    {
        var name = $"the ruins floor {floor.Key}";
        var (width, rest) = Math.DivRem(floor.Code.Count, GRID_HEIGHT);
        Require(
            rest == 0 && width is > 0 and <= LAST_INTERACTABLE_COLUMN_INDEX + 2,
            $"{name} needs 1 to 8 whole columns"
        );
        Require(floor.RepetitionCount > 0, $"{name} must come at least once");
        Require(floor.Code.TrueForAll(id => blocks.Exists(block => block.Id == id)), $"{name} has an unknown block");
        var entrance = floor.Code.LastIndexOf(RuinsBlock.INTERACTABLE_BLOCK_ID);
        Require(isOpening ? entrance is >= 0 and < GRID_HEIGHT : entrance < 0, $"{name} has its entrance wrong");

        var open = floor
            .Code.Index()
            .Where(cell => blocks.Find(block => block.Id == cell.Item) is not { IsIndestructible: true })
            .Select(cell => new Int2(cell.Index / GRID_HEIGHT, cell.Index % GRID_HEIGHT))
            .ToHashSet();
        var endsOpen = open.Count(cell => cell.X == width - 1) == GRID_HEIGHT;
        Reach(open.FirstOrDefault(cell => cell.X == 0));
        Require(endsOpen && open.Count == 0, $"rock closes the way in {name}");

        void Reach(Int2 cell)
        {
            if (open.Remove(cell))
                Array.ForEach<Int2>([new(1, 0), new(-1, 0), new(0, 1), new(0, -1)], step => Reach(cell + step));
        }
    }

    private void CheckRuinsGoods()
    {
        foreach (var id in Enumerable.Range(222, 4))
            Require(
                m_items.Find(item => item.Id == id) is { ItemType: ItemType.RUINS_MATERIAL, BasePrice: > 0 },
                $"item {id} must be a tablet with a price"
            );
        Require(
            (float?)files.Row("storage", StorageKeys.RUINS_MATERIALS)["modifier_price"] > 0,
            "tablets must sell for something"
        );
        foreach (var key in (string[])[StorageKeys.RUINS_MATERIALS, StorageKeys.RUINS_TOOLS])
            Require((bool?)files.Row("storage", key)["unlimited"] == true, $"the storage {key} must be unlimited");

        foreach (
            var (tool, clip) in new[]
            {
                (ItemID.Pickaxe, PICKAXE_ANIMATION_NAME),
                (ItemID.Dynamite, DYNAMITE_ANIMATION_NAME),
                (ItemID.Tnt, TNT_ANIMATION_NAME),
            }
        )
        {
            Require(m_items.Find(item => item.Id == (int)tool)?.ItemType == ItemType.RUINS, $"{tool} must be a tool");
            Require(
                Packs(tool, "prices") > 0 && Packs(tool, "prices") == Packs(tool, "quantities"),
                $"{tool} needs a price for each pack"
            );
            Require(
                Rigs.Get("resort/ruins/tools").FindClip(clip)?.Events
                    is [{ Name: DESTROY_BLOCK_TOOL_SKELETON_EVENT_KEY }],
                $"the clip {clip} must strike once"
            );
        }

        int Packs(ItemID tool, string list) =>
            ((string?)files.Json("config/remote-settings")[$"{tool}_offer_{list}".ToLowerInvariant()])
                ?.Split(',')
                .Length ?? 0;
    }
}
