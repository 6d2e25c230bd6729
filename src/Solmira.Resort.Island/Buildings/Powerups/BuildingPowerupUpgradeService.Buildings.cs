using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Levels;

namespace Solmira.Resort.Buildings.Powerups;

// Which buildings and lanes there are to improve, and what they are called.
internal sealed partial class BuildingPowerupUpgradeService
{
    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    [Inject]
    private readonly BuildingPersistence m_buildingPersistence = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly PlayerPersistence m_player = null!;

    [Inject]
    private readonly IResortLevelManager m_resortLevelManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject(Optional = true)]
    private readonly ICargoLanes? m_cargoLanes = null;

    /// <inheritdoc cref="ICargoLanes.UnlockableLanes"/>
    public IEnumerable<CargoLane> Lanes => m_cargoLanes?.UnlockableLanes ?? [];

    public IEnumerable<int> UnlockedLanes => Lanes.Where(lane => lane.IsUnlocked).Select(lane => lane.Index);

    public static bool IsBuildWithLanes(IBuildingModel model) => model.Type == BuildingType.Cargo_Ship;

    /// <summary>The key itself if it is a lane's, else null.</summary>
    public static string? LaneInKey(string key) => key.Contains(LANE_KEY) ? key : null;

    /// <summary>The key of the model that a key's steps belong to.</summary>
    public static string GetBuildingKey(string key) => LaneInKey(key) is null ? key : FeatureBuildings.CARGO_SHIP_KEY;

    public string GetBuildingLocalizationName(string key, IBuildingModel model, string? laneKey) =>
        m_i18N.Get(laneKey is null ? $"building.{model.Type}.{key}.name" : $"{key}.name");

    public bool IsBuildingAvailableToPowerup(IBuilding building, bool skipCargoShip) =>
        m_buildingManager.BuildingModels.TryGetValue(building.ModelKey, out var model)
        && !(skipCargoShip && IsBuildWithLanes(model))
        && m_powerupManager.GetBuildingPowerups(model) is not [];

    /// <summary>The models with power-ups of which the player has finished a building, but for the harbour.</summary>
    public OrderedDictionary<string, IBuildingModel> GetBuildingsAvailableToPowerUp() =>
        ByKey(ModelsOf(m_buildingPersistence.Buildings.Where(building => !building.IsLocked)));

    /// <summary>The keys of all that the player can improve: the buildings, then the lanes.</summary>
    public List<string> GetAvaliableBuildings() =>
        [
            .. GetBuildingsAvailableToPowerUp().Keys,
            .. UnlockedLanes.Select(lane =>
                BuildingPowerupManager.GetPowerupBuildingKey(FeatureBuildings.CARGO_SHIP_KEY, lane)
            ),
        ];

    /// <summary>The factories that the player could buy, then what is still to be built or restored.</summary>
    public OrderedDictionary<string, IBuildingModel> GetUnBoughtBuildings() =>
        ByKey(
            m_shopItemManager
                .FactoriesShopItems.Where(item =>
                    item.IsUnlocked(m_player.CurrentPlayerLevel, m_resortLevelManager.CurrentLevel)
                    && m_shopItemManager.GetBuildingQuantity(item.BuildingId) == 0
                )
                .Select(m_shopItemManager.GetBuildingModelByShopItem)
                .Concat(ModelsOf(m_buildingManager.Buildings.Values.Where(building => building.IsLocked)))
        );

    private static OrderedDictionary<string, IBuildingModel> ByKey(IEnumerable<IBuildingModel> models) =>
        new(models.Distinct().Select(model => KeyValuePair.Create(model.Key, model)));

    // By key, since a saved building that nobody has fetched has no model.
    private IEnumerable<IBuildingModel> ModelsOf(IEnumerable<IBuilding> buildings) =>
        buildings
            .Where(building => IsBuildingAvailableToPowerup(building, skipCargoShip: true))
            .Select(building => m_buildingManager.GetBuildingModel(building.ModelKey));
}
