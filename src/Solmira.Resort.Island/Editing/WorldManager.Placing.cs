using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Editing;

// Putting the selection down.
internal sealed partial class WorldManager
{
    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly IsoTilemapUtility m_isoTilemapUtility = null!;

    [Inject]
    private readonly PlaceTileUtility m_placeTileUtility = null!;

    [Inject]
    private readonly BuildingsTilemapCellPersistable m_buildingsTilemapCellPersistable = null!;

    /// <summary>Of the stored building that the selection is placed as; otherwise empty.</summary>
    private Guid m_storedGuid;
    private Vector2? m_lastTransparentObjectPosition;

    public bool CanPlace(IMovableObject obj) =>
        GetIsoTileTileMap(obj.IsoTile) is { } tilemap
        && m_placeTileUtility.CanPlaceAtNeighborhood(tilemap, obj.IsoTile, tilemap.WorldToCell(obj.Position), obj.Node);

    public Vector2 Snap(IMovableObject obj, Vector2 worldPosition) =>
        Snap(GetTilemap(obj.IsoTile.TilemapEnum), worldPosition);

    public IReadOnlyList<Tilemap> GetMovableObjectCollisionTilemaps(IMovableObject obj) =>
        GetIsoTileTileMap(obj.IsoTile)?.Node.Find<TilemapLayerCollision>()?.GetTilemapsCollision() ?? [];

    public Guid GetGuid(IMovableObject obj) =>
        obj.Node.Find<ITileInstanceIdProvider>() is not { } provider ? InstanceIds.New()
        : m_storedGuid != Guid.Empty ? m_storedGuid
        : provider.TileInstanceId;

    /// <summary>Confirms or cancels the selection.</summary>
    /// <param name="guid">Of a stored building that it is placed as.</param>
    /// <returns>The building that was to be placed, even if the rules have refused it.</returns>
    public IBuilding? Place(bool cancel, Guid guid = default)
    {
        if (cancel)
            CancelPlace(canClearData: true);
        if (CurrentSelected is not { } selected)
            return null;
        m_storedGuid = guid;
        var building = m_buildingService.FetchBuilding(GetGuid(selected), byShop: false, selected.IsoTile.ModelKey);
        Place(selected);
        m_signalBus.Fire(new OnBuildingMoveSignal(building));
        return building;
    }

    /// <summary>Moves its tile to where the object is, which spawns a new object in its place. Nothing stays selected.</summary>
    public void Place(IMovableObject movableObject)
    {
        RollbackLastTransparentBuilding(movableObject);
        if (!CanPlace(movableObject))
        {
            Refuse(movableObject);
            return;
        }
        movableObject.NotifyRemovalToListeners();
        movableObject.RollbackCanvasToScreen();
        var placed = PlaceIsoTile(
            movableObject.IsoTile,
            GetGuid(movableObject),
            movableObject.Position,
            isBuying: false
        );
        placed?.SetCallbacks(movableObject.OnPlaceSuccess, onFail: null);
        LetGo();
        placed?.OnPlace(success: true, error: false);
    }

    /// <summary>Sets a tile, in place of the selection's, and selects the object that it spawns.</summary>
    public IMovableObject? PlaceIsoTile(IsoTile isoTile, Guid guid, Vector2 position, bool isBuying)
    {
        var tilemap = HostOf(isoTile, isBuying);
        if (!isBuying)
            m_buildingManager.SetBuildingActive(guid, true);

        // The shop's cell may still be mirrored from the last copy that lay on it.
        var isFlipped = !isBuying && m_isoTilemapUtility.IsTileFlipped(position, tilemap);
        var isDesigned = ClearOldPositionAndGetPersistedCell()?.IsDesigned ?? false;
        var cell = tilemap.WorldToCell(position);
        m_isoTilemapUtility.SetIsoTileAt(tilemap, cell, isoTile, guid, isDesigned, setAsDirty: true, isFlipped);
        if (isBuying)
            CurrentShopSelectedOriginalPosition = position;
        CurrentSelected = MovableAt(tilemap, position);
        if (CurrentSelected is null)
            Log.Error("Movable obj is null");
        return CurrentSelected;
    }

    public void RollbackToOriginalPosition(IMovableObject obj)
    {
        if (CurrentSelectedOriginalPosition is not { } position)
            return;
        obj.Position = position;
        obj.OnPlace(success: false, error: true);
    }

    /// <summary>Lets the pointer through the building at a position, to reach the one that is held over it.</summary>
    public void SetTransparencyAtPosition(IMovableObject obj, Vector2 position)
    {
        RollbackLastTransparentBuilding(obj);
        if (OtherAt(obj, position) is not { } other)
            return;
        m_lastTransparentObjectPosition = other.Position;
        SetPointerLayer(other, Node.IGNORE_RAYCAST_LAYER);
    }

    public void RollbackLastTransparentBuilding(IMovableObject obj)
    {
        if (m_lastTransparentObjectPosition is { } position && OtherAt(obj, position) is { } other)
            SetPointerLayer(other, Node.DEFAULT_LAYER);
        m_lastTransparentObjectPosition = null;
    }

    /// <summary>The object of the tile that covers a point.</summary>
    public IMovableObject? MovableAt(Tilemap tilemap, Vector2 position) =>
        m_isoTilemapUtility
            .GetInstantiatedObjectAt(tilemap, tilemap.WorldToCell(position))
            ?.FindInChildren<IMovableObject>(includeInactive: true);

    private static void SetPointerLayer(IMovableObject obj, string layer) =>
        obj.Node.FindAll<Collider>(includeInactive: true).ForEach(collider => collider.Node.Layer = layer);

    private IMovableObject? OtherAt(IMovableObject obj, Vector2 position) =>
        MovableAt(GetTilemap(obj.IsoTile.TilemapEnum), position) is { } found && found != obj ? found : null;

    // Its old cells were laid for the way that it faced then.
    private void Refuse(IMovableObject obj)
    {
        obj.OnPlaceCancelled();
        obj.RollbackCanvasToScreen();
        RollbackToOriginalPosition(obj);
        RollbackLastTransparentBuilding(obj);
        LetGo();
    }

    private PersistedCell? ClearOldPositionAndGetPersistedCell()
    {
        if (CurrentSelectedOriginalPosition is not { } position || m_currentSelectedOriginalTilemap is not { } tilemap)
            return null;
        var cell = tilemap.WorldToCell(position);
        if (!tilemap.HasTile(cell))
            return null;
        var record = m_buildingsTilemapCellPersistable.GetPersistedCell(cell);
        m_isoTilemapUtility.RemoveTileAt(tilemap, cell);
        return record;
    }
}
