using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Shop.Construction;

internal sealed partial class ShopItemManager
{
    [Inject]
    private readonly AssetService m_assetService = null!;

    private IEnumerable<IShopItem> AlwaysShown =>
        m_shopItems.Where(item => item.VisibilityState == VisibilityState.ALWAYS);

    public List<RewardViewData> GetShopItemUnlockedByResortLevel(int level) =>
        [
            .. AlwaysShown
                .SelectMany(item => Enumerable.Repeat(item, UnlocksAtResortLevel(item, level)))
                .Select(Describe),
        ];

    public List<RewardViewData> GetShopItemUnlockedByPlayerLevel(int level) =>
        [.. AlwaysShown.Where(item => IsUnlockedAtPlayerLevel(item, level)).Select(Describe)];

    private bool IsUnlockedAtPlayerLevel(IShopItem item, int level) =>
        item.ShopItemLimits.FirstOrDefault()?.PlayerLevel == level
            ? !m_shopItemService.IsOutOfSeason(item)
            : item.Requirements.OfType<PlayerLevelRequirement>().Any(needed => needed.Level == level);

    /// <summary>The item counts once for its own requirement, and once for each upgrade, or else for a limit row.</summary>
    private int UnlocksAtResortLevel(IShopItem item, int level)
    {
        var (own, model) = (Names(item.Requirements) ? 1 : 0, GetBuildingModelByShopItem(item));
        if (model.UpgradesCount() == 0)
            return own;
        var first = model.FindFirstUpgradeLevel();
        var upgrades = Enumerable
            .Range(first, model.FindLastUpgradeLevel() - first + 1)
            .Where(model.HasBuildingUpgrade)
            .Count(upgrade => Names(model.GetBuildingUpgrade(upgrade).Requirements));
        return own + Math.Max(upgrades, item.HasUnlockedAt(m_playerManager.CurrentLevel, level) ? 1 : 0);

        bool Names(List<Requirement> requirements) =>
            requirements.OfType<ResortLevelRequirement>().Any(needed => needed.Level == level);
    }

    private RewardViewData Describe(IShopItem item)
    {
        var model = GetBuildingModelByShopItem(item);
        return new(m_assetService.GetBuildingSpriteByLevel(model.Key, 1), model.Name, 0, item);
    }
}
