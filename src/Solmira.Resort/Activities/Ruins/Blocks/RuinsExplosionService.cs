using Solmira.Common.UI.Feedback;
using Solmira.Resort.Activities.Ruins.Screens;
using Solmira.Resort.Buildings.Storages;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Activities.Ruins.Blocks;

/// <summary>Flies what is gained in the ruins to its place on the screen: the tool's slot, the bag or the purse.</summary>
internal sealed class RuinsExplosionService(
    ScreenManager screenManager,
    ExplosionManager explosionManager,
    HUDStorage hudStorage
)
{
    private const int MOST_ICONS = 6;

    public RuinsScreen RuinsScreen => screenManager.GetScreen<RuinsScreen>();

    public void DoRewardExplosion(IItem item, Node transform, List<Reward> rewards)
    {
        // A slide may end, and collect its leftovers, after the player has left.
        if (!RuinsScreen.IsShown())
            return;

        var target = item.ItemType switch
        {
            ItemType.RUINS => RuinsScreen.GetToolView((ItemID)item.Id)?.Node,
            ItemType.RUINS_MATERIAL => null,
            _ => RuinsScreen.Node.FindAll<HUDIndependentView>().Find(purse => (int)purse.ItemID == item.Id)?.Icon,
        };
        explosionManager.Explode(
            new(
                new Vector2(item.ItemType == ItemType.CURRENCY ? 72 : 110),
                AssetService.ROOT + AssetService.GetItemSpritePath(item.Key, item.ItemType)
            ),
            Canvas.WorldToScreen(transform, transform.Position),
            target ?? RuinsScreen.RuinsBagObject,
            Math.Min(rewards.OfType<ItemReward>().Sum(reward => reward.Quantity), MOST_ICONS)
        );
        if (item.ItemType is ItemType.RUINS or ItemType.RUINS_MATERIAL)
            hudStorage.Invisible();
    }
}
