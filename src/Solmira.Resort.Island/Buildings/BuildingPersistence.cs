using Newtonsoft.Json;

namespace Solmira.Resort.Buildings;

internal interface IBuildingPersistence
{
    void SetDirty();

    void SetBuilding(IBuilding building);

    IBuilding? GetBuilding(Guid id);

    bool ContainsBuilding(Guid id);

    /// <summary>The first of that model that is not on the map.</summary>
    IBuilding? GetBuildingWithModelKeyAndNullView(string modelKey);
}

/// <summary>Every building that the player has ever owned, oldest first. These are the live objects.</summary>
[StoredAs("BuildingPersistence")]
internal sealed class BuildingPersistence : BasePersistable<BuildingPersistence>, IBuildingPersistence
{
    [JsonProperty]
    private readonly List<Building> m_buildings = [];

    [JsonProperty]
    private readonly OrderedDictionary<string, int> m_bonusBuildingsLimit = [];

    public IReadOnlyList<Building> Buildings => m_buildings;

    public void SetDirty() => IsDirty = true;

    public void SetBuilding(IBuilding building) => m_buildings.Add((Building)building);

    public IBuilding? GetBuilding(Guid id) => m_buildings.Find(building => building.Id == id);

    public bool ContainsBuilding(Guid id) => GetBuilding(id) is not null;

    public IBuilding? GetBuildingWithModelKeyAndNullView(string modelKey) =>
        m_buildings.Find(building => building.ModelKey == modelKey && building.View is null);

    /// <summary>Lets the player own more copies of a shop item.</summary>
    public void AddBonusBuildingsLimit(string key, int quantity) =>
        (m_bonusBuildingsLimit[key], IsDirty) = (GetBonusBuildingLimit(key) + quantity, true);

    public int GetBonusBuildingLimit(string key) => m_bonusBuildingsLimit.GetValueOrDefault(key);
}
