using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Feedback;

namespace Solmira.Campaign.BattleMeta.Heroes;

/// <summary>Raises a hero's level between battles, for coins.</summary>
internal sealed class BattleUnitUpgradeManager(
    BattleUnitLevel unitLevel,
    InventoryPersistence inventory,
    SignalBus signalBus,
    FloatingText.PoolManager floatingTexts,
    I18N i18N
)
{
    private const string NOT_ENOUGH_MONEY = "floating_text.soft_currency.not_enough";
    private const string UNIT_ON_MAX_LEVEL = "floating_text.level_up_max_level";

    public bool IsUnitOnMaximumLevel(string unitId) => unitLevel.IsUnitOnMaximumLevel(unitId);

    public bool CanUnitLevelUp(string unitId) =>
        !unitLevel.IsUnitOnMaximumLevel(unitId)
        && inventory.GetItemQuantity(ItemConstants.SoftCurrency) >= unitLevel.GetCharacterLevelUpCost(unitId);

    /// <summary>A refusal is explained to the player.</summary>
    public bool TryLevelUp(string unitId)
    {
        if (!CanUnitLevelUp(unitId))
        {
            var reason = unitLevel.IsUnitOnMaximumLevel(unitId) ? UNIT_ON_MAX_LEVEL : NOT_ENOUGH_MONEY;
            floatingTexts.Refuse(new FloatingText.Data(i18N.Get(reason)));
            return false;
        }
        var level = unitLevel.GetCharacterLevel(unitId) + 1;
        inventory.AddItemToInventory(ItemConstants.SoftCurrency, -unitLevel.GetCharacterLevelUpCost(unitId));
        unitLevel.SaveCharacterLevel(unitId, level);
        signalBus.Fire(new OnUnitLevelUpSignal(unitId, level));
        return true;
    }
}
