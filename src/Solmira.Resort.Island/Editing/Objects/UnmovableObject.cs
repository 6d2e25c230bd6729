using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.UI;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Neighborhoods.Locking;
using Solmira.Resort.World.Pointing;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Editing.Objects;

/// <summary>A fixed building. It answers a long press by saying so, and ignores the rest of edit mode.</summary>
internal sealed class UnmovableObject
    : Component,
        IMovableObject,
        IPointerDownReceiver,
        IPointerUpReceiver,
        IBeginDragReceiver,
        IAllowReceiverOnEditMode
{
    private static readonly Color s_lockedColor = new(0.3f, 0.3f, 0.3f, 1);

    [Inject]
    private readonly WorldManager m_worldManager = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly IsoTile m_isoTile = null!;

    private BuildingView? m_buildingView;
    private PointerEvent? m_press;
    private double? m_startClickTime;

    /// <summary>Setting it leaves the alpha to whatever fades the picture.</summary>
    public Color Color
    {
        get => m_buildingView?.SpriteRenderer?.Color ?? Color.White;
        set => m_buildingView?.SpriteRenderer?.Color = value.WithAlpha(Color.A);
    }

    public Color RendererColor => Color;
    public bool IsInBuyMode => false;
    public bool IsCarried => false;
    public bool CanPlace => false;
    public IsoTile IsoTile => m_isoTile;
    public IBuilding? Building => null;
    public Action<IMovableObject>? OnPlaceSuccess => null;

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

    public bool IsHolding() => Time.Now - m_startClickTime > MovableObject.CLICK_TO_SELECT_TIME;

    public void OnPointerDown(PointerEvent eventData) =>
        (m_press, m_startClickTime) = (eventData, m_worldManager.IsInEditMode ? null : Time.Now);

    public void OnPointerUp(PointerEvent eventData) => EndPress();

    public void OnBeginDrag(PointerEvent eventData) => EndPress();

    public void InitializeBuildingView(BuildingView buildingView) => m_buildingView = buildingView;

    /// <summary>Its own colour follows from its land, so that it never outlasts an unlock.</summary>
    public void ResetShadersAndMaterials()
    {
        Color = Color.White;
        if (m_buildingView is not null)
            LockLook.Paint(m_buildingView.RendererParent, m_neighborhoodManager.IsLockedLand(Position));
    }

    public void SetMaterialColor(Color color, Look? shader = null) => Color = color;

    public void SetBuildingLockedColor() => Color = s_lockedColor;

    void IMovableObject.SaveDefaultShadersAndMaterials() { }

    void IMovableObject.InitializeRenderers() { }

    void IMovableObject.EnterEditMode(bool isBuying, IShopItem? shopItem, Action? buy, bool resetHiddenBuildings) { }

    void IMovableObject.ChangePosition(bool continuous, bool editing, CameraTweenSpeed speed, bool mouse, bool end) { }

    void IMovableObject.OnPlace(bool success, bool error) { }

    void IMovableObject.SetCallbacks(Action<IMovableObject>? onSuccess, Action? onFail) { }

    void IMovableObject.RollbackCanvasToScreen() { }

    void IMovableObject.NotifyRemovalToListeners() { }

    void IMovableObject.OnBuildingFlipped() { }

    void IMovableObject.OnPlaceCancelled() { }

    protected override void OnUpdate()
    {
        if (!IsHolding())
            return;
        m_press?.IsSpent = true;
        EndPress();
        m_announcer.RefuseAt(Position, "floating_text.cant_move");
    }

    private void EndPress()
    {
        if (m_startClickTime is null)
            return;
        m_startClickTime = null;
        ResetShadersAndMaterials();
    }
}
