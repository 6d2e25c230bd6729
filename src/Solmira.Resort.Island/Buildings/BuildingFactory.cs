using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Buildings;

/// <summary>Finds the building of an id: the registered one, else the saved one, else a new one.</summary>
internal sealed class BuildingFactory : Factory<Guid, bool, IBuildingModel, IBuilding>
{
    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    [Inject]
    private readonly IBuildingPersistence m_persistence = null!;

    public override IBuilding Create(Guid buildingId, bool byShop, IBuildingModel model)
    {
        if (m_buildingManager.BuildingExists(buildingId))
            return m_buildingManager.GetBuilding(buildingId);

        var building = m_persistence.GetBuilding(buildingId) is { } saved
            ? Revive(saved, model)
            : CreateNew(buildingId, byShop, model);
        building.UpdateBehaviour();
        m_buildingManager.AddBuilding(building);
        m_persistence.SetDirty();
        return building;
    }

    private static IBuilding Revive(IBuilding saved, IBuildingModel model)
    {
        saved.Model = model;
        saved.Initialize();
        return saved;
    }

    private Building CreateNew(Guid buildingId, bool byShop, IBuildingModel model)
    {
        var building = Container.Create<Building>();
        building.Init(buildingId, byShop, model);
        m_persistence.SetBuilding(building);
        return building;
    }
}
