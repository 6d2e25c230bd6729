using Solmira.Campaign.BattleMeta.Campaign.Finish;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Campaign.BattleMeta.Campaign;

/// <summary>The pictures of stages and their rewards.</summary>
internal static class StageAssets
{
    private const string REWARD_CONTAINER = "ui/screens/autochessscreen/prefabs/rewardcontain.prefab";

    public static void Register(AssetCatalogue catalogue)
    {
        catalogue.MapArt(AssetService.ROOT + "ui/ostrel/icons/{0}_icon_reward.png", "icons/battle-coins");
        catalogue.MapArt(AssetService.ROOT + "ui/ostrel/icons/reward_{0}.png", "kit/item-{0}");
        catalogue.MapArt(AssetService.ROOT + "battle/stages/icons[{0}]", "icons/skull");
        catalogue.AddTemplate(
            AssetService.ROOT + REWARD_CONTAINER,
            () => FinishScreenRewardSlot.Template(TooltipStance.Beside)
        );
    }

    extension(AssetService assets)
    {
        public Sprite? GetRewardContainerImage(string rarity) =>
            assets.GetSprite($"ui/ostrel/icons/reward_{rarity}.png");

        public Func<Node>? GetRewardContainerPrefab() => assets.GetTemplate(REWARD_CONTAINER);

        public Sprite? GetCurrencyIcon() => assets.GetSprite("ui/ostrel/icons/currency_icon_reward.png");

        /// <summary>All stages share one icon. Nothing calls this yet.</summary>
        public Sprite? GetStageIcon(string stageName) => assets.GetSprite("Battle/Stages/Icons[monsterIcon]");
    }
}
