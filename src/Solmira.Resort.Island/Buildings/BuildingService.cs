using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Buildings;

/// <summary>Finds buildings and models for other features, and answers null where the registry would throw.</summary>
internal sealed class BuildingService : IBuildingModels
{
    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    [Inject]
    private readonly BuildingPersistence m_persistence = null!;

    private readonly List<BuildingView> m_buildingViews = [];

    /// <summary>Oldest first. One that has been destroyed is left out at once.</summary>
    public IEnumerable<BuildingView> BuildingViews => m_buildingViews.Where(view => !view.IsDestroyed);

    public void AddBuildingView(BuildingView view) => m_buildingViews.Add(view);

    public void RemoveBuildingView(BuildingView view) => m_buildingViews.Remove(view);

    public BuildingView? GetBuildingView(string modelKey, bool isOnlyUnlockedBuilding = false) =>
        BuildingViews.FirstOrDefault(view =>
            view.ModelKey == modelKey && (!isOnlyUnlockedBuilding || view.Building?.Level > 0)
        );

    public BuildingView? GetBuildingView(Guid id) => BuildingViews.FirstOrDefault(view => view.Building?.Id == id);

    public void SetModels(IEnumerable<IBuildingModel> models) => m_buildingManager.SetModels(models);

    public IBuilding? GetBuilding(Guid id) => m_buildingManager.Buildings.GetValueOrDefault(id);

    public IBuilding? GetBuilding(string key) => m_buildingManager.GetBuilding(key);

    public IBuildingModel? GetBuildingModel(string key) =>
        m_buildingManager.ModelExists(key) ? m_buildingManager.GetBuildingModel(key) : Missing($"key '{key}'");

    public IBuildingModel? GetBuildingModel(int id) =>
        m_buildingManager.ModelExists(id) ? m_buildingManager.GetBuildingModel(id) : Missing($"id '{id}'");

    /// <summary>The building of this id, which is revived or made if need be.</summary>
    public IBuilding FetchBuilding(Guid id, bool byShop, string modelKey) =>
        GetBuilding(id) ?? m_buildingManager.CreateBuilding(id, byShop, m_buildingManager.GetBuildingModel(modelKey));

    /// <summary>The one building of a model that exists once, such as a storage.</summary>
    public IBuilding FetchFirstBuildingByModelKey(string modelKey)
    {
        if (!m_buildingManager.ModelExists(modelKey))
            throw new ArgumentException($"Building with model key of '{modelKey}' does not exists!", nameof(modelKey));
        return GetBuilding(modelKey) ?? FetchBuilding(FirstId(modelKey), byShop: false, modelKey);
    }

    private static IBuildingModel? Missing(string name)
    {
        Log.Error($"Trying to get model for building with {name} but this id could not be found!");
        return null;
    }

    private Guid FirstId(string modelKey) =>
        m_buildingManager.GetBuildingModel(modelKey).SharedInstanceId is var shared && shared != Guid.Empty
            ? shared
            : m_persistence.Buildings.FirstOrDefault(saved => saved.ModelKey == modelKey)?.Id ?? InstanceIds.New();
}
