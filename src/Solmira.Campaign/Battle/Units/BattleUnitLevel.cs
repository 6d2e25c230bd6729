using Solmira.Campaign.Battle.Progress;

namespace Solmira.Campaign.Battle.Units;

/// <summary>The heroes' permanent levels and their prices. Without a key, the answers are those of a new hero.</summary>
internal sealed class BattleUnitLevel(
    CharacterPersistence persistence,
    BattleUnitManager unitManager,
    ScheduledSaver saver
)
{
    public const int COINS_PER_LEVEL = 100;

    public int GetCharacterLevel(string? characterKey) =>
        characterKey is null ? 1 : persistence.GetCharacterLevel(characterKey);

    /// <summary>The coins that the next level costs.</summary>
    public int GetCharacterLevelUpCost(string? characterKey) => GetCharacterLevel(characterKey) * COINS_PER_LEVEL;

    public void SaveCharacterLevel(string characterKey, int level)
    {
        persistence.SaveCharacterLevel(characterKey, level);
        saver.TrySaveLocalAndServer();
    }

    /// <summary>1 for a hero that the table lacks.</summary>
    public int UnitMaximumLevel(string unitId) =>
        unitManager.GetPlayerUnitDataByKey(unitId)?.UnitStatsList.MaxBy(stats => stats.Level)?.Level ?? 1;

    public bool IsUnitOnMaximumLevel(string unitId) => GetCharacterLevel(unitId) >= UnitMaximumLevel(unitId);
}
