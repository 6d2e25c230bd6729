using Solmira.Common.UI.Placing;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.World;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Editing;

/// <summary>
/// Knows the map's tilemaps, and which building the player is moving. Only the building's object moves: its tile stays
/// where it was lifted until it is placed.
/// </summary>
internal sealed partial class WorldManager : IPlayingField, IEditMode
{
    [Inject]
    private readonly TouchCamera m_cameraMover = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private Tilemap? m_currentSelectedOriginalTilemap;

    public bool IsInEditMode { get; private set; }

    /// <summary>Whether the lifted building is a copy that is being bought.</summary>
    public bool IsInBuyMode { get; private set; }

    public IMovableObject? CurrentSelected { get; private set; }
    public Node? Lifted => CurrentSelected?.Node;

    /// <summary>Where the selected building was lifted.</summary>
    public Vector2? CurrentSelectedOriginalPosition { get; private set; }

    /// <summary>Where the copy that is being bought lies on the shop's tilemap.</summary>
    public Vector2? CurrentShopSelectedOriginalPosition { get; private set; }

    /// <summary>Whether the selected building was mirrored when it was lifted.</summary>
    public bool? OriginalFlippedValue { get; set; }

    public Rect FieldInSight => CurrentSelected is { } lifted ? FreeSpots.OnScreen(lifted.Node) : default;

    public bool IsThereABuildSelected() => CurrentSelected is not null;

    public bool IsBuildingSelected(IMovableObject? obj) => CurrentSelected == obj;

    public void EnterEditMode() => IsInEditMode = true;

    /// <summary>Another building that is selected is placed first.</summary>
    public void Select(IMovableObject obj, bool isBuying)
    {
        if (IsThereABuildSelected() && !IsBuildingSelected(obj))
            Place(cancel: false);
        IsInBuyMode = isBuying;
        if (IsBuildingSelected(obj))
            return;
        (CurrentSelected, CurrentSelectedOriginalPosition) = (obj, obj.Position);
        m_currentSelectedOriginalTilemap = HostOf(obj.IsoTile, isBuying);
    }

    /// <summary>Puts the selection back, and leaves edit mode.</summary>
    public void CancelPlace(bool canClearData)
    {
        if (CurrentSelected is { } selected)
        {
            selected.Position = CurrentSelectedOriginalPosition ?? Vector2.Zero;
            selected.OnPlace(success: false, error: false);
            RollbackLastTransparentBuilding(selected);
            m_cameraMover.EnableMovement();
        }
        if (canClearData)
            LetGo();
        IsInEditMode = IsInBuyMode = false;
    }

    /// <summary>Takes the selection off the map.</summary>
    public void DestroySelected()
    {
        if (CurrentSelected is not { } selected)
            return;
        m_buildingManager.SetBuildingActive(GetGuid(selected), false);
        var tilemap = GetTilemap(TilemapEnum.Buildings);
        var cell = tilemap.WorldToCell((IsInEditMode ? CurrentSelectedOriginalPosition : null) ?? selected.Position);
        CancelPlace(canClearData: false);
        m_isoTilemapUtility.RemoveTileAt(tilemap, cell);
        LetGo();
    }

    /// <summary>What is still selected is stored, put back, or else placed where it is.</summary>
    public void ForceExitEditMode(bool isCancel, bool addedToStorage = false)
    {
        if (CurrentSelected is { } selected)
        {
            var id = selected.Building?.Id ?? Guid.Empty;
            selected.OnPlaceCancelled();
            selected.RollbackCanvasToScreen();
            if (addedToStorage)
            {
                DestroySelected();
                return;
            }
            Place(isCancel);
            m_cameraMover.EnableMovement();
            m_signalBus.Fire(new OnExitEditModeSignal(id));
        }
        IsInEditMode = IsInBuyMode = false;
    }

    public void ClearShopTileMap()
    {
        if (CurrentShopSelectedOriginalPosition is not { } position)
            return;
        var shop = GetTilemap(TilemapEnum.Shop);
        m_isoTilemapUtility.RemoveTileAt(shop, shop.WorldToCell(position));
        CurrentShopSelectedOriginalPosition = null;
    }

    public void ClearLocalData()
    {
        (CurrentSelected, CurrentSelectedOriginalPosition, OriginalFlippedValue) = (null, null, null);
        (m_currentSelectedOriginalTilemap, m_storedGuid) = (null, Guid.Empty);
    }

    public void LeadLiftedToPointer() => CurrentSelected?.ChangePosition();

    // Its tile stays where it was lifted, so that cell knows its flip.
    public bool? IsLiftedFlipped(Tilemap tilemap)
    {
        if (!IsInEditMode)
            return null;
        var (host, position) = IsInBuyMode
            ? (GetTilemap(TilemapEnum.Shop), CurrentShopSelectedOriginalPosition)
            : (tilemap, CurrentSelectedOriginalPosition);
        return position is { } known ? host.IsFlipped(host.WorldToCell(known)) : null;
    }

    private void LetGo()
    {
        ClearShopTileMap();
        ClearLocalData();
    }

    private Tilemap HostOf(IsoTile tile, bool isBuying) => GetTilemap(isBuying ? TilemapEnum.Shop : tile.TilemapEnum);
}
