using System.Runtime.InteropServices;
using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Buildings.Powerups;

/// <summary>The power-ups that there are, which of their steps are open, and what the bought ones are worth.</summary>
internal sealed class BuildingPowerupManager
{
    /// <summary>The lane of everything but the harbour.</summary>
    public const int NO_LANE = -1;

    private const int NO_GATE = 0;
    private const int NO_STEP_LEFT = -1;

    /// <summary>An overall level at which only types without gates are open.</summary>
    private const int BELOW_ALL_GATES = -1;

    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    [Inject]
    private readonly BuildingPowerupPersistence m_persistence = null!;

    [Inject]
    private readonly BuildingPowerupUpgradeService m_upgradeService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IProducers m_producers = null!;

    public Dictionary<string, List<BuildingPowerup>> BuildingPowerups { get; } = [];
    public Dictionary<BuildingType, List<BuildingPowerup>> BuildingTypePowerups { get; } = [];
    public Dictionary<string, List<PowerupBuildingLevelData>> BuildingPowerupLevels { get; } = [];

    /// <summary>What steps are saved and priced under. Lanes count from 0, and their keys from 1.</summary>
    public static string GetPowerupBuildingKey(string buildingKey, int lane) =>
        lane < 0 ? buildingKey : $"{buildingKey}_{BuildingPowerupUpgradeService.LANE_KEY}{lane + 1}";

    /// <summary>The value that changes nothing.</summary>
    public static float ModifierIdentity(PowerupType type) => type == PowerupType.IncreaseShelves ? 0 : 1;

    public void SetBuildingPowerups(IEnumerable<BuildingPowerup> powerups)
    {
        foreach (var row in powerups)
            if (m_buildingManager.ModelExists(row.Key))
                Append(BuildingPowerups, row.Key, row);
            else if (Enum.TryParse(row.Key, ignoreCase: true, out BuildingType type))
                Append(BuildingTypePowerups, type, row);
            else
                Log.Error($"This key ({row.Key}) doesnt match with a building or a building type");
    }

    public void SetPowerupBuildingLevels(IEnumerable<PowerupBuildingLevelData> buildingPowerupLevels)
    {
        foreach (var row in buildingPowerupLevels)
            Append(BuildingPowerupLevels, row.Key, row);
    }

    /// <summary>Its own rows, else those of its type; never both.</summary>
    public List<BuildingPowerup> GetBuildingPowerups(IBuildingModel model) => [.. RowsOf(model)];

    public BuildingPowerup? GetBuildingPowerupByType(IBuildingModel model, PowerupType type)
    {
        // Every running job asks every frame, so this copies nothing.
        foreach (var powerup in RowsOf(model))
            if (powerup.UpgradeType == type)
                return powerup;
        return null;
    }

    public List<IBuildingModel> GetUpgradableBuildingOrder() =>
        [.. m_buildingManager.BuildingModels.Values.Where(model => GetBuildingPowerups(model) is not [])];

    public int GetOverallLevel(IBuildingModel model, int lane = NO_LANE) =>
        m_persistence.GetPowerupBuildingLevel(GetPowerupBuildingKey(model.Key, lane));

    public int GetSteps(IBuildingModel model, PowerupType type, int lane = NO_LANE) =>
        m_persistence.GetPowerupLevel(GetPowerupBuildingKey(model.Key, lane), type);

    /// <summary>Those whose next step is open at an overall level.</summary>
    public List<BuildingPowerup> GetAvailableBuildingPowerupByLevel(IBuildingModel model, int level, int lane = NO_LANE)
    {
        return GetBuildingPowerups(model).FindAll(row => GetSteps(model, row.UpgradeType, lane) < OpenSteps(row));

        int OpenSteps(BuildingPowerup row) =>
            row.LevelRequirements is [] ? row.MaxLevel : row.LevelRequirements.Count(gate => gate <= level);
    }

    public bool IsPowerupTypeAvailableToUpgrade(
        IBuildingModel model,
        int level,
        PowerupType type,
        int lane = NO_LANE
    ) => GetAvailableBuildingPowerupByLevel(model, level, lane).Exists(powerup => powerup.UpgradeType == type);

    /// <summary>The overall level at which the next step opens: 0 if it has no gate, -1 if there is no such step.</summary>
    /// <param name="key">Stands in for the key of the model and lane.</param>
    public int GetNextAvailableLevel(IBuildingModel model, PowerupType type, string? key = null, int lane = NO_LANE)
    {
        var steps = string.IsNullOrEmpty(key) ? GetSteps(model, type, lane) : m_persistence.GetPowerupLevel(key, type);
        return GetBuildingPowerupByType(model, type) switch
        {
            { LevelRequirements: [] } row when steps < row.MaxLevel => NO_GATE,
            { LevelRequirements: var gates } when steps < gates.Count => gates[steps],
            _ => NO_STEP_LEFT,
        };
    }

    /// <summary>Steps add up and do not compound: two of 0.9 make 0.8.</summary>
    public float GetActivePowerupMultiplier(IBuildingModel model, PowerupType type, int lane = NO_LANE)
    {
        var neutral = ModifierIdentity(type);
        var step = GetBuildingPowerupByType(model, type)?.Multiplier ?? neutral;
        return neutral + (step - neutral) * GetSteps(model, type, lane);
    }

    public float GetActivePowerupMultiplier(string buildingKey, PowerupType type, int lane = NO_LANE) =>
        m_buildingManager.BuildingModels.TryGetValue(buildingKey, out var model)
            ? GetActivePowerupMultiplier(model, type, lane)
            : ModifierIdentity(type);

    /// <summary>The coins that one unit is worth, unrounded.</summary>
    public float GetItemPriceWithModifiers(int itemId)
    {
        var item = m_itemManager.GetItem(itemId);
        return item.ItemType is ItemType.FACTORY_PRODUCT or ItemType.WEED_MILL_ITEM
            ? item.BasePrice
                * GetActivePowerupMultiplier(m_producers.GetFactoryKeyByItem(itemId), PowerupType.GainSoftCurrency)
            : item.BasePrice;
    }

    /// <summary>Whether a step without a gate can be paid for, for a building that stands on the player's land.</summary>
    public bool CheckIfAnyBuildingIsAvailableToPowerUp() =>
        m_buildingManager.Buildings.Values.Any(building =>
            !building.IsLocked
            && m_buildingManager.IsBuildingActive(building.Id)
            && GetAvailableBuildingPowerupByLevel(building.Model, BELOW_ALL_GATES) is not []
            && CanPayForAnyLane(building.Model)
        );

    private static void Append<TKey, TRow>(Dictionary<TKey, List<TRow>> lists, TKey key, TRow row)
        where TKey : notnull
    {
        if (!lists.TryAdd(key, [row]))
            lists[key].Add(row);
    }

    private ReadOnlySpan<BuildingPowerup> RowsOf(IBuildingModel model) =>
        CollectionsMarshal.AsSpan(
            BuildingPowerups.GetValueOrDefault(model.Key) ?? BuildingTypePowerups.GetValueOrDefault(model.Type)
        );

    private bool CanPayForAnyLane(IBuildingModel model) =>
        BuildingPowerupUpgradeService.IsBuildWithLanes(model)
            ? m_upgradeService.UnlockedLanes.Any(lane => m_upgradeService.CanUpgrade(model, lane))
            : m_upgradeService.CanUpgrade(model);
}
