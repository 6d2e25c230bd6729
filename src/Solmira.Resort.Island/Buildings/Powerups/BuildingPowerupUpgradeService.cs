using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using static Solmira.Resort.Buildings.Powerups.BuildingPowerupManager;

namespace Solmira.Resort.Buildings.Powerups;

/// <summary>Prices and sells the steps of power-ups. Whether a step is open is for its callers to ask first.</summary>
internal sealed partial class BuildingPowerupUpgradeService
{
    public const string TECHNOLOGY_CENTER_KEY = "technology_center";
    public const string BUILDING_LEVEL_VIEW_LOCKED_FLOAT_TEXT = "floating_text.unlock_technology_center_building";
    public const string LANE_KEY = "lane_";
    public const int DEFAULT_LEVEL_KEY = 1;

    [Inject]
    private readonly BuildingPowerupManager m_powerupManager = null!;

    [Inject]
    private readonly BuildingPowerupPersistence m_persistence = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    /// <summary>For debugging: each step logs what it has changed.</summary>
    public bool AllowDebugLogs { get; set; }

    /// <summary>For debugging: steps are free.</summary>
    public bool IgnoreRequirements { get; set; }

    /// <summary>For debugging: one purchase takes all the steps of its type.</summary>
    public bool UpgradeAllSameType { get; set; }

    public static PowerupType GetPowerupTypeByName(string name) => Enum.Parse<PowerupType>(name, ignoreCase: true);

    public List<PowerupType> GetPowerUpTypes(IBuildingModel model) =>
        [.. m_powerupManager.GetBuildingPowerups(model).Select(powerup => powerup.UpgradeType).Distinct()];

    /// <summary>The cost of the next step, which is the same for every type; null if the table has none.</summary>
    public List<Requirement>? GetCurrentRequirements(string key)
    {
        var next = m_persistence.GetPowerupBuildingLevel(key) + 1;
        return m_powerupManager
            .BuildingPowerupLevels.GetValueOrDefault(key)
            ?.Find(row => row.Level == next)
            ?.Requirements;
    }

    /// <summary>Whether the next step has a cost, and the player can pay it.</summary>
    public bool CanUpgrade(string key) =>
        GetCurrentRequirements(key) is [_, ..] cost
        && m_requirementService.CanConsumeCollection(cost, RequirementAnalyticsInfo.None);

    /// <inheritdoc cref="CanUpgrade(string)"/>
    public bool CanUpgrade(IBuildingModel model, int lane = NO_LANE)
    {
        var key = GetPowerupBuildingKey(model.Key, lane);
        return IgnoreRequirements ? GetRemainingBuildingUpgrades(key, model) > 0 : CanUpgrade(key);
    }

    /// <param name="force">Takes the step without its cost, as a coupon does.</param>
    public void Upgrade(IBuildingModel model, PowerupType type, int lane = NO_LANE, bool force = false)
    {
        var key = GetPowerupBuildingKey(model.Key, lane);
        var powerup =
            m_powerupManager.GetBuildingPowerupByType(model, type)
            ?? throw new ArgumentException($"{model.Key} has no power-up of type {type}.", nameof(type));
        if (!force)
            Pay(key);
        if (!UpgradeAllSameType)
        {
            UpgradeBuilding(model, powerup, lane, force);
            return;
        }
        Log.Warning($"THC - Upgrading All Upgrades of type {type}");
        while (!IsPowerupOnMaxLevel(model, type, lane))
            UpgradeBuilding(model, powerup, lane, force);
    }

    public int GetMaxBuildingLevel(IBuildingModel model) =>
        DEFAULT_LEVEL_KEY + m_powerupManager.GetBuildingPowerups(model).Sum(powerup => powerup.MaxLevel);

    public int GetRemainingBuildingUpgrades(string key, IBuildingModel model) =>
        GetMaxBuildingLevel(model) - m_persistence.GetPowerupBuildingLevel(key);

    public int GetRemainingPowerUpUpgrades(string key, BuildingPowerup powerup) =>
        powerup.MaxLevel - m_persistence.GetPowerupLevel(key, powerup.UpgradeType);

    public bool IsPowerupOnMaxLevel(IBuildingModel model, PowerupType type, int lane = NO_LANE, string? key = null) =>
        m_powerupManager.GetNextAvailableLevel(model, type, key, lane) < 0;

    public bool IsBuildingOnMaxLevel(
        IBuildingModel model,
        List<PowerupType> types,
        int lane = NO_LANE,
        string? key = null
    ) => types.TrueForAll(type => IsPowerupOnMaxLevel(model, type, lane, key));

    /// <summary>As the player reads it: a number of shelves, or a whole percentage without a sign.</summary>
    /// <param name="current">The worth of all bought steps, rather than of one.</param>
    public float GetPowerupMultiplier(IBuildingModel model, PowerupType type, int lane, bool current)
    {
        var value = current
            ? m_powerupManager.GetActivePowerupMultiplier(model, type, lane)
            : m_powerupManager.GetBuildingPowerupByType(model, type)?.Multiplier ?? ModifierIdentity(type);
        return type == PowerupType.IncreaseShelves ? value : Extensions.FormatToPercentage(value);
    }

    private void Pay(string key)
    {
        if (IgnoreRequirements)
            Log.Warning("Skipping THC Requirements");
        else
            m_requirementService.ConsumeCollection(
                GetCurrentRequirements(key) ?? [],
                new RequirementAnalyticsInfo(
                    ActionType.UpgradeBuilding,
                    AnalyticsOrigin.TechnologyCenter,
                    $"Building Key: {key}"
                )
            );
    }

    private void UpgradeBuilding(IBuildingModel model, BuildingPowerup powerup, int lane, bool force)
    {
        var key = GetPowerupBuildingKey(model.Key, lane);
        var level = m_persistence.GetPowerupBuildingLevel(key);
        m_persistence.UpgradePowerupBuildingLevel(key, powerup.UpgradeType);
        m_signalBus.Fire(
            new OnBuildingPowerupUpgradeSignal(
                model,
                powerup.UpgradeType,
                powerup.Multiplier,
                lane,
                level,
                key,
                CurrentBuildingStage: level + 1,
                TotalStages: GetMaxBuildingLevel(model),
                CouponUsed: force
            )
        );
    }
}
