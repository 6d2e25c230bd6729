using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.BattleMeta.Heroes;

/// <summary>What the detail screen asks about a hero, always at the level that is saved.</summary>
internal sealed class CharacterDetailScreenController(
    BattleUnitLevel unitLevel,
    BattleUnitManager unitManager,
    InventoryPersistence inventory,
    BattleUnitUpgradeManager upgradeManager
) : IScreenController
{
    public BattleUnitStatsData? GetCharacterCurrentStats(CharacterDeckInfo character) =>
        unitManager.GetStatsBasedOnLevel(character.data, level: null, mergeLevel: 1);

    /// <summary>Null at the highest level.</summary>
    public BattleUnitStatsData? GetCharacterNextLevelStats(CharacterDeckInfo character) =>
        unitManager.GetStatsBasedOnLevel(
            character.data,
            unitLevel.GetCharacterLevel(character.data.Key) + 1,
            mergeLevel: 1
        );

    public int GetCharacterCurrentPower(CharacterDeckInfo character) => unitManager.GetUnitCurrentPower(character);

    public int GetCharacterNextLevelPower(CharacterDeckInfo character) => unitManager.GetUnitNextLevelPower(character);

    public int GetCurrentCurrency() => inventory.GetItemQuantity(ItemConstants.SoftCurrency);

    public int GetCurrentLevelUpCost(string key) => unitLevel.GetCharacterLevelUpCost(key);

    public bool CanUnitLevelUp(CharacterDeckInfo character) => upgradeManager.CanUnitLevelUp(character.data.Key);

    public bool TryUpgradeCharacter(CharacterDeckInfo character) => upgradeManager.TryLevelUp(character.data.Key);
}
