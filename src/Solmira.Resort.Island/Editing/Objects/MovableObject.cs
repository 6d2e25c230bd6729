using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Editing.Screen;
using Solmira.Resort.UI;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Editing.Objects;

/// <summary>A building that the player can lift with a long press, carry from cell to cell and put down again.</summary>
internal sealed partial class MovableObject : Component, IMovableObject
{
    private const int LIFTED_ORDER = 16383;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly DragObjectScreenController.Factory m_controllerFactory = null!;

    [Inject]
    private readonly WorldManager m_worldManager = null!;

    [Inject]
    private readonly IsoTile m_isoTile = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_buildingsTilemap = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly TavishInstantiator m_instantiator = null!;

    [Inject]
    private readonly IsoTilemapUtility m_isoTilemapUtility = null!;

    [Inject]
    private readonly PlaceTileUtility m_placeTileUtility = null!;

    [Inject]
    private readonly BuildingsTilemapSort m_buildingsTilemapSort = null!;

    private Action? m_onPlaceFail;

    public BuildingView BuildingView { get; private set; } = null!;
    public Action<IMovableObject>? OnPlaceSuccess { get; private set; }
    public IBuilding? Building => BuildingView.Building;
    public IsoTile IsoTile => m_isoTile;
    public bool IsInBuyMode => false;
    public bool IsMoving => m_worldManager.IsBuildingSelected(this);
    public bool CanPlace => m_worldManager.CanPlace(this);
    public DragObjectScreen DragObjectScreen => field ??= m_screenManager.GetScreen<DragObjectScreen>();

    public Vector2 Position
    {
        get => Node.Position;
        set => Node.Position = value;
    }

    public float Rotation
    {
        get => Node.LocalRotation;
        set => Node.LocalRotation = value;
    }

    private Int2 Cell => m_buildingsTilemap.WorldToCell(Position);

    public void InitializeBuildingView(BuildingView buildingView) => BuildingView = buildingView;

    public void SetCallbacks(Action<IMovableObject>? onSuccess, Action? onFail) =>
        (OnPlaceSuccess, m_onPlaceFail) = (onSuccess, onFail);

    public void EnterEditMode(
        bool isBuying,
        IShopItem? shopItem,
        Action? callbackBuyingByIAP,
        bool resetHiddenBuildings
    )
    {
        if (m_friendMode.IsFriendMode)
            return;
        m_worldManager.EnterEditMode();
        m_worldManager.Select(this, isBuying);
        TakeHold();

        // With its own ribbon and the arrows, in front of all that hangs on the map: it has to be seen and gripped.
        Node.GetOrAdd<SortingGroup>().SortingLayer = SortingLayers.OVER_ALL;
        m_worldManager.ApplySortForSingleBuilding(BuildingView, LIFTED_ORDER, SortingLayers.TILEMAP_EDITOR);
        ChangeLayerName(changeToDefault: false);
        BuildingView.BuildingViewAnimationController.DoAnimation(BuildingAnimatorController.LIFT_UP_ANIMATION_KEY);

        DragObjectScreen.Show(
            m_controllerFactory.Create(isBuying, resetHiddenBuildings, shopItem, callbackBuyingByIAP)
        );
        DragObjectScreen.UpdateTitleText(Building!);
        DragObjectScreen.SetParentInCanvasWorlds(
            Node,
            m_isoTilemapUtility.GetIsoTileSize(m_buildingsTilemap, Cell, IsoTile)
        );
        UpdatePosition(Position);
        m_signalBus.Fire(new OnEnterEditModeSignal(Node));
    }

    /// <summary>Goes to the nearest corner of a cell, and shows whether it may stand there.</summary>
    public void UpdatePosition(Vector2 position)
    {
        var before = Position;
        Position = m_worldManager.Snap(this, position + m_buildingsTilemap.Grid.CellToLocal(new Vector2(0.5f)));
        var canPlace = CanPlace;
        if (canPlace)
        {
            SetOutlineColor(Color.White, s_greenOutlineColor);
            m_worldManager.RollbackLastTransparentBuilding(this);
        }
        else
        {
            SetOutlineColor(s_transparentColor, s_redOutlineColor);
            m_worldManager.SetTransparencyAtPosition(this, Position + new Vector2(m_spriteBounds.Size.Y / 2));
        }
        DragObjectScreen.UpdateConfirmStatus(canPlace);
        DragObjectScreen.EditModeCustomizableTileBase?.SwitchColor(
            m_placeTileUtility.GetPlacementTilesInfo(m_buildingsTilemap, IsoTile, Cell, Node)
        );
        if (Cell != m_buildingsTilemap.WorldToCell(before))
            m_signalBus.Fire(new OnObjectHasMoved(this));
    }

    public void OnPlace(bool success, bool error)
    {
        if (error)
            m_announcer.Refuse(DragObjectScreen.INVALID_LOCATION_KEY);
        if (success)
            Land();
        else
            FallBack();
        BuildingView.CheckUnlockStatus();
        m_signalBus.Fire(new OnObjectHasMoved(this));
    }

    public void OnPlaceCancelled() => DragObjectScreen.CancelFlip();

    public void OnBuildingFlipped() => UpdatePosition(Position);

    public void RollbackCanvasToScreen() => DragObjectScreen.RollbackParentCanvasWorlds();

    public void NotifyRemovalToListeners() =>
        Node.FindAll<IMovableObjectActionListener>().ForEach(static listener => listener.OnRemove());

    public void CloseScreen() => DragObjectScreen.Close();

    private void Land()
    {
        // Before the callback: it may lift the next copy, which a sort would put back among the others.
        m_buildingsTilemapSort.SortAndApply();
        (var onSuccess, OnPlaceSuccess) = (OnPlaceSuccess, null);
        onSuccess?.Invoke(this);
        RaiseDust();
        if (!(IsoTile.ShouldPlaceNext && DragObjectScreen.Controller is { IsBuying: true }))
            CloseScreen();
    }

    private void FallBack()
    {
        Node.Find<SortingGroup>()?.DestroyComponent();
        BuildingView.BuildingViewAnimationController.DoAnimation(
            BuildingViewAnimationController.DROPING_FROM_SKY_ANIMATION_KEY
        );
        CloseScreen();
        m_worldManager.ApplySortForSingleBuilding(BuildingView);
        (var onFail, m_onPlaceFail) = (m_onPlaceFail, null);
        onFail?.Invoke();
    }

    private void RaiseDust()
    {
        if (m_assetService.GetPlaceMovableParticle(IsoTile.GetSizeDefinition()) is { } dust)
            m_instantiator.Instantiate(dust()).Position = Position + BuildingView.FootprintCenter;
        else
            Log.Error(
                $"Could not found place particle prefab for object '{Node.Name}' is that the intended behaviour?"
            );
    }
}
