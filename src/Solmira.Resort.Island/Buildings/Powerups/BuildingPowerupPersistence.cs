/*
 * Stores how many steps of each power-up type were bought, and the overall level that they add up
 * to, under one key for a model or a lane. Reads give the starting values for a key without an
 * entry and create nothing; the entry is made by the first upgrade.
 */
using Newtonsoft.Json;

namespace Solmira.Resort.Buildings.Powerups;

/// <summary>The steps bought for one model or lane.</summary>
[StoredAs("BuildingPowerupLevel")]
internal sealed class BuildingPowerupLevel
{
    /// <summary>The overall level: 1 and all the steps.</summary>
    [JsonProperty]
    public int Level { get; private set; } = BuildingPowerupUpgradeService.DEFAULT_LEVEL_KEY;

    [JsonProperty]
    public Dictionary<PowerupType, int> PowerupLevel { get; private set; } = [];

    /// <summary>
    /// Raises both counts together, since Level has to stay 1 plus the sum of the steps: two steps
    /// of one type and one of another give level 4.
    /// </summary>
    public void Upgrade(PowerupType type)
    {
        PowerupLevel[type] = PowerupLevel.GetValueOrDefault(type) + 1;
        Level++;
    }

    public void Reset() => (Level, PowerupLevel) = (BuildingPowerupUpgradeService.DEFAULT_LEVEL_KEY, []);
}

/// <summary>Its keys are those of <see cref="BuildingPowerupManager.GetPowerupBuildingKey"/>.</summary>
[StoredAs("BuildingPowerupPersistence")]
internal sealed class BuildingPowerupPersistence : BasePersistable<BuildingPowerupPersistence>
{
    [JsonProperty("powerup_building_levels")]
    private readonly Dictionary<string, BuildingPowerupLevel> m_powerupBuildingLevels = [];

    public int GetPowerupBuildingLevel(string key) =>
        m_powerupBuildingLevels.GetValueOrDefault(key)?.Level ?? BuildingPowerupUpgradeService.DEFAULT_LEVEL_KEY;

    public int GetPowerupLevel(string key, PowerupType type) =>
        m_powerupBuildingLevels.GetValueOrDefault(key)?.PowerupLevel.GetValueOrDefault(type) ?? 0;

    public void UpgradePowerupBuildingLevel(string key, PowerupType type)
    {
        // The entry must exist before the indexer reads it. TryAdd leaves an entry that is already
        // there untouched.
        InstantiateBuildingPowerupLevel(key);
        m_powerupBuildingLevels[key].Upgrade(type);
        IsDirty = true;
    }

    private void InstantiateBuildingPowerupLevel(string key) => m_powerupBuildingLevels.TryAdd(key, new());
}
