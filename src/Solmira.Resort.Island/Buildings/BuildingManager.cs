using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.World;

namespace Solmira.Resort.Buildings;

/// <summary>The models, and the buildings that have been fetched in this scene. An active one stands on the map.</summary>
internal interface IBuildingManager
{
    /// <summary>In the order in which they were fetched, which is what "first" means here.</summary>
    IReadOnlyDictionary<Guid, IBuilding> Buildings { get; }
    IReadOnlyDictionary<string, IBuildingModel> BuildingModels { get; }

    void SetModels(IEnumerable<IBuildingModel> models);

    bool ModelExists(int modelId);

    bool ModelExists(string key);

    IBuildingModel GetBuildingModel(int modelId);

    IBuildingModel GetBuildingModel(string key);

    void AddBuilding(IBuilding building);

    IBuilding CreateBuilding(Guid id, bool byShop, IBuildingModel model);

    bool BuildingExists(Guid id);

    bool BuildingExists(string key);

    IBuilding GetBuilding(Guid id);

    IBuilding? GetBuilding(string key);

    IBuilding? GetBuilding(int modelId);

    List<IBuilding> GetBuildings(string key);

    IBuilding? GetFirstBuildingByModelId(int modelId);

    IBuilding? GetFirstBuildingInactiveByModelId(int modelId);

    void SetBuildingActive(Guid id, bool isActive);

    bool IsBuildingActive(Guid id);

    /// <summary>How many of a model are active.</summary>
    int GetBuildingsCountOnUnlockedNeighborhoods(int buildingModelId);

    int GetUnlockedBuildingsCountOnMap(int buildingModelId);

    /// <summary>How many of a model are active and have at least this level.</summary>
    int GetUpgradedBuildingsByBuildingLevel(int buildingLevel, int buildingModelId);
}

/// <inheritdoc cref="IBuildingManager"/>
internal sealed class BuildingManager : IBuildingManager, IBuildingRegistry
{
    [Inject]
    private readonly BuildingFactory m_factory = null!;

    private readonly OrderedDictionary<string, IBuildingModel> m_modelsByKey = [];
    private readonly Dictionary<int, IBuildingModel> m_modelsById = [];
    private readonly OrderedDictionary<Guid, IBuilding> m_buildings = [];
    private readonly HashSet<Guid> m_active = [];

    public IReadOnlyDictionary<Guid, IBuilding> Buildings => m_buildings;
    public IReadOnlyDictionary<string, IBuildingModel> BuildingModels => m_modelsByKey;

    public void SetModels(IEnumerable<IBuildingModel> models)
    {
        m_modelsById.Clear();
        m_modelsByKey.Clear();
        foreach (var model in models)
        {
            m_modelsById.Add(model.Id, model);
            m_modelsByKey.Add(model.Key, model);
        }
    }

    public bool ModelExists(int modelId) => m_modelsById.ContainsKey(modelId);

    public bool ModelExists(string key) => m_modelsByKey.ContainsKey(key);

    public bool IsRuin(Guid id) => m_buildings.GetValueOrDefault(id) is { IsLocked: true };

    public IBuildingModel GetBuildingModel(int modelId) =>
        m_modelsById.GetValueOrDefault(modelId)
        ?? throw new ArgumentException($"Model with id {modelId} does not exists.");

    public IBuildingModel GetBuildingModel(string key) =>
        m_modelsByKey.GetValueOrDefault(key) ?? throw new ArgumentException($"Model with key {key} does not exists.");

    public void AddBuilding(IBuilding building) => m_buildings.Add(building.Id, building);

    public IBuilding CreateBuilding(Guid id, bool byShop, IBuildingModel model) =>
        BuildingExists(id)
            ? throw new ArgumentException($"Building with id {id} already exists.")
            : m_factory.Create(id, byShop, model);

    public bool BuildingExists(Guid id) => m_buildings.ContainsKey(id);

    public bool BuildingExists(string key) => GetBuilding(key) is not null;

    public IBuilding GetBuilding(Guid id) =>
        m_buildings.GetValueOrDefault(id) ?? throw new ArgumentException($"Building with id {id} does not exists.");

    public IBuilding? GetBuilding(string key) =>
        m_buildings.Values.FirstOrDefault(building => building.ModelKey == key);

    public IBuilding? GetBuilding(int modelId) => OfModel(modelId).FirstOrDefault();

    public List<IBuilding> GetBuildings(string key) =>
        [.. m_buildings.Values.Where(building => building.ModelKey == key)];

    public IBuilding? GetFirstBuildingByModelId(int modelId) => GetBuilding(modelId);

    public IBuilding? GetFirstBuildingInactiveByModelId(int modelId) =>
        OfModel(modelId).FirstOrDefault(building => !IsBuildingActive(building.Id));

    public void SetBuildingActive(Guid id, bool isActive)
    {
        if (isActive)
            m_active.Add(id);
        else
            m_active.Remove(id);
    }

    public bool IsBuildingActive(Guid id) => m_active.Contains(id);

    public int GetBuildingsCountOnUnlockedNeighborhoods(int buildingModelId) =>
        GetUpgradedBuildingsByBuildingLevel(int.MinValue, buildingModelId);

    public int GetUnlockedBuildingsCountOnMap(int buildingModelId) =>
        GetUpgradedBuildingsByBuildingLevel(1, buildingModelId);

    public int GetUpgradedBuildingsByBuildingLevel(int buildingLevel, int buildingModelId) =>
        OfModel(buildingModelId).Count(building => building.Level >= buildingLevel && IsBuildingActive(building.Id));

    private IEnumerable<IBuilding> OfModel(int modelId) =>
        m_buildings.Values.Where(building => building.Model.Id == modelId);
}
