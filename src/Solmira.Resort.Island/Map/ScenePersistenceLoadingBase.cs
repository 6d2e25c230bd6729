using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.World.CleanUp;
using Solmira.Resort.World.Design;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Map;

/// <summary>
/// Builds a city: the designed map first, then the saved buildings that still fit on it, then the fixed buildings, which
/// always stand where they were designed and only take their ids from the save.
/// </summary>
internal abstract class ScenePersistenceLoadingBase : LoadingOperation
{
    private const int FEW_BUILDINGS = 50;
    private const int MANY_BUILDINGS = 450;

    private readonly OrderedDictionary<Guid, IsoTile> m_validatorGuids = [];

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_buildingsTilemap = null!;

    [Inject]
    private readonly List<Tilemap> m_tilemaps = null!;

    [Inject]
    private readonly TilemapSceneData m_sceneData = null!;

    [Inject]
    private readonly ITilemapPersistence m_tilemapPersistence = null!;

    [Inject]
    private readonly BuildingsTilemapCellPersistable m_cellPersistable = null!;

    [Inject]
    private readonly BuildingsTilemapPersistable m_olderPersistable = null!;

    [Inject]
    private readonly IsoTilemapUtility m_isoTilemapUtility = null!;

    [Inject]
    private readonly PlaceTileUtility m_placeTileUtility = null!;

    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    [Inject]
    private readonly IBuildingPersistence m_buildingPersistence = null!;

    [Inject]
    private readonly IFixableCreator m_fixableCreator = null!;

    [Inject]
    private readonly Camera m_camera = null!;

    /// <summary>As designed. The tilemap grows with its tiles, so that one far away would have it fill the memory.</summary>
    private CellBounds m_map;

    [Inject]
    protected StorageBuilding StorageBuilding { get; private set; } = null!;

    /// <summary>The buildings that the save has on the map and not in storage, whether or not they found room.</summary>
    protected IReadOnlyDictionary<Guid, IsoTile> SavedBuildings => m_validatorGuids;

    protected List<TileInjector> PlacedBuildings =>
        m_buildingsTilemap.Node.FindAll<TileInjector>().FindAll(injector => injector.IsoTile.IsBuilding);

    public sealed override IEnumerator<Wait> Load(LoadingArguments args)
    {
        InitializeTilemaps();
        m_map = m_buildingsTilemap.CellBounds;
        yield return Wait.Frame;

        InitializeFixableCreator();
        InitializeTilemapPersistable();
        var playerBuildings =
            m_tilemapPersistence.DeserializeTilemap(m_buildingsTilemap, TilemapPositionValidator) ?? [];
        m_sceneData.DesignedBuildingsOrganized = GetBuildingsFromSceneData(m_sceneData);
        CopyNonMovableBuildingIds(playerBuildings);
        RemoveNonMovableBuildings(playerBuildings);
        AddNonMovableBuildings();
        yield return Wait.Frame;

        CheckForMissingBuildingModelDataInBuildingViews();
        OnRestored();
        QuietenCrowd();
        Succeed();
    }

    protected virtual void OnRestored() { }

    /// <summary>On an empty lawn, huts and hedges that step back would look like locked land.</summary>
    private void QuietenCrowd()
    {
        var crowd = (PlacedBuildings.Count - FEW_BUILDINGS) / (float)(MANY_BUILDINGS - FEW_BUILDINGS);
        m_camera.Quietness = float.Lerp(0.25f, 1, MathX.Clamp01(crowd));
    }

    private static BuildingLayout GetBuildingsFromSceneData(TilemapSceneData sceneData)
    {
        BuildingLayout designed = [];
        foreach (var element in sceneData.GetBuildingTilemapInfo()?.TileElements ?? [])
            if (element.TileBase is IsoTile { IsBuilding: true } tile)
                designed.Insert(tile, new(element.Cell, IsDesigned: true));
        return designed;
    }

    private void InitializeTilemaps()
    {
        foreach (var info in m_sceneData.TilemapsInfo)
        {
            if (m_tilemaps.Find(tilemap => tilemap.Name == info.TilemapName) is not { } tilemap)
            {
                Log.Error($"Tilemap NotFound: {info.TilemapName}");
                continue;
            }
            tilemap.CellBounds = new CellBounds(info.Origin, info.Size);
            foreach (var element in info.TileElements)
                Apply(tilemap, element);
        }
    }

    private void Apply(Tilemap tilemap, TilemapTileInfo element)
    {
        // On unlocked land the design is only a draft, which the save is about to replace.
        if (tilemap != m_buildingsTilemap || m_isoTilemapUtility.IsInsideSaveBounds(element.Cell))
        {
            element.ApplyTo(tilemap);
            return;
        }
        tilemap.SetTransformMatrix(element.Cell, element.TransformMatrix);
        m_isoTilemapUtility.SetIsoTileAt(
            tilemap,
            element.Cell,
            (IsoTile)element.TileBase,
            element.Guid,
            isDesignedBuilding: true,
            setAsDirty: false
        );
        tilemap.SetColor(element.Cell, element.TileColor);
    }

    private void InitializeFixableCreator()
    {
        var designed = m_fixableCreator.SpawnedFixables;
        m_fixableCreator.Init(designed.Count, [.. designed.Select(view => view.Position)]);
    }

    private void InitializeTilemapPersistable()
    {
        if (!PersistenceLoadingOperation.TryPopulate(m_cellPersistable))
            return;
        m_tilemapPersistence.AddTilemap(m_buildingsTilemap, m_cellPersistable);
        if (!m_cellPersistable.HasMigrated)
            PersistenceLoadingOperation.TryPopulate(m_olderPersistable, Migrate);
        m_cellPersistable.SetupAfterInitialize();
    }

    private void Migrate()
    {
        m_tilemapPersistence.AddTilemap(m_buildingsTilemap, m_olderPersistable);
        m_olderPersistable.PopulateIfReady();
        m_tilemapPersistence.DoPersistableMigration(m_buildingsTilemap);
    }

    private bool TilemapPositionValidator(Int2 cell, IsoTile tile, Guid instanceId, bool isFlipped)
    {
        var isOnMap = m_map.Contains(cell);
        if (!tile.IsBuilding)
            return isOnMap && m_placeTileUtility.IsValidSlot(tile, cell);
        if (StorageBuilding.IsBuildingStored(instanceId) || !m_validatorGuids.TryAdd(instanceId, tile) || !isOnMap)
            return false;
        return !tile.IsMovable || m_placeTileUtility.CanPlaceAtForLoading(m_buildingsTilemap, tile, cell, isFlipped);
    }

    private void CopyNonMovableBuildingIds(BuildingLayout playerBuildings)
    {
        foreach (var entry in playerBuildings.Fixed)
        foreach (var (saved, designed) in entry.Buildings.Zip(m_sceneData.GetDesignedBuildings(entry.Tile.ModelKey)))
            designed.Id = saved.Id;
    }

    private void RemoveNonMovableBuildings(BuildingLayout playerBuildings)
    {
        foreach (var entry in playerBuildings.Fixed)
        foreach (
            var saved in entry.Buildings.Where(saved => m_buildingsTilemap.GetTile(saved.CellPosition) == entry.Tile)
        )
            m_isoTilemapUtility.RemoveTileAt(m_buildingsTilemap, saved.CellPosition);
    }

    private void AddNonMovableBuildings()
    {
        foreach (var entry in m_sceneData.DesignedBuildingsOrganized.Fixed)
        foreach (
            var designed in entry.Buildings.Where(info => m_isoTilemapUtility.IsInsideSaveBounds(info.CellPosition))
        )
            m_isoTilemapUtility.SetIsoTileAt(
                m_buildingsTilemap,
                designed.CellPosition,
                entry.Tile,
                designed.Id,
                isDesignedBuilding: true,
                isFlipped: m_sceneData.GetDesignedBuildingAt(designed.CellPosition)!.IsFlipped()
            );
    }

    /// <summary>A fixed building that the save does not know gets the record of its model that stands nowhere, or its designed id.</summary>
    private void CheckForMissingBuildingModelDataInBuildingViews()
    {
        foreach (var injector in PlacedBuildings)
        {
            if (injector.Guid == Guid.Empty)
            {
                var unplaced = m_buildingPersistence.GetBuildingWithModelKeyAndNullView(injector.IsoTile.ModelKey);
                injector.SetInstanceId(unplaced?.Id ?? m_sceneData.GetDesignedBuildingAt(injector.Position)!.Guid);
                m_cellPersistable.SetCellKey(injector.Position, isDesigned: true);
            }
            m_buildingManager.SetBuildingActive(injector.Guid, true);
        }
    }
}
