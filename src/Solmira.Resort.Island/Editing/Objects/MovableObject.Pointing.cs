using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Editing.Markers;
using Solmira.Resort.Editing.Screen;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Pointing;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Editing.Objects;

// The long press, the drag, and the tap that picks it up while another is being moved.
internal sealed partial class MovableObject
    : IPointerDownReceiver,
        IPointerUpReceiver,
        IBeginDragReceiver,
        IEndDragReceiver,
        IAllowReceiverOnEditMode
{
    public const float CLICK_TO_SELECT_TIME = 0.8f;
    private const float TIME_TO_SHOW_INDICATOR = 0.2f;
    private const float TIME_TO_TAKE_OVER = 0.25f;
    private const float LONGEST_TAP = 0.5f;

    /// <summary>In screen pixels; a tap travels less.</summary>
    private const float MIN_CLICK_DIST = 5;

    /// <summary>The share of the window, along each edge, in which the map scrolls.</summary>
    private const float EDGE = 0.1f;

    [Inject]
    private readonly Camera m_camera = null!;

    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly EditModeArrow.Shared m_indicator = null!;

    private double? m_startClickTime;
    private Vector2 m_startClickPos;

    /// <summary>From the pointer to the object.</summary>
    private Vector2 m_positionOffset;
    private bool m_isHolding;
    private bool m_animatingArrow;
    private Routine? m_following;

    public bool IsCarried => m_isHolding && IsMoving;

    /// <summary>A building with a single cell on locked land cannot be lifted.</summary>
    public bool IsOnOwnLand =>
        Cells
            .Offsets(IsoTile.GetSize(m_buildingsTilemap.IsFlipped(Cell)))
            .All(offset => m_neighborhoodManager.IsNeighborhoodUnlocked(Cell + offset));

    private Vector2 PointerInWorld => m_camera.ScreenToWorld(Pointer.Position);
    private bool IsPointerStill => Vector2.Distance(Pointer.Position, m_startClickPos) < MIN_CLICK_DIST;

    /// <summary>Whether this press has lifted it and not moved since. Near an edge, the map must not carry it off yet.</summary>
    private bool IsJustLifted => IsMoving && m_startClickTime is null && IsPointerStill;

    private bool MayTakeOver =>
        m_worldManager is { IsInEditMode: true, IsInBuyMode: false, CurrentSelected: not null }
        && !IsMoving
        && IsPointerStill;

    /// <summary>Null without a pending press, which lifting ends.</summary>
    private double? HeldSeconds => Time.Now - m_startClickTime;

    public bool IsHoldingOnTheBuild() => HeldSeconds > CLICK_TO_SELECT_TIME;

    public bool IsHoldingOnTheBuildShort() => HeldSeconds > TIME_TO_TAKE_OVER;

    public void SetMouseOffset() => m_positionOffset = Position - PointerInWorld;

    public void OnPointerDown(PointerEvent eventData)
    {
        if (m_friendMode.IsFriendMode || !IsMoving && !IsOnOwnLand)
            return;
        (m_isHolding, m_startClickPos, m_startClickTime) = (true, eventData.Position, Time.Now);
        SetMouseOffset();
        if (m_worldManager.IsInEditMode)
            m_cameraManager.DisableMovement();
        m_following?.Stop();
        m_following = StartRoutine(FollowPress());
    }

    public void OnPointerUp(PointerEvent eventData)
    {
        if (!m_isHolding)
            return;
        var (isTap, isJustLifted) = (HeldSeconds < LONGEST_TAP && !eventData.IsDragging, IsJustLifted);
        m_isHolding = false;
        EndPress();
        m_cameraManager.EnableMovement();
        if (!m_worldManager.IsInEditMode)
            BuildingView.CheckUnlockStatus();
        else if (MayTakeOver)
            DragObjectScreen.SwitchTo(this);
        else if (IsMoving && isTap && DragObjectScreen.StepOfArrow(eventData.PressHit?.Node) is { } step)
            UpdatePosition(Position + m_buildingsTilemap.Grid.CellToLocal(step));
        else if (IsMoving && !isJustLifted)
            FollowPointer(isCentred: isTap);
    }

    public void OnBeginDrag(PointerEvent eventData)
    {
        if (IsMoving)
            return;
        EndPress();
        if (m_worldManager.IsInEditMode)
            m_cameraManager.EnableMovement();
    }

    public void OnEndDrag(PointerEvent eventData)
    {
        if (m_worldManager.IsInEditMode)
            m_cameraManager.EnableMovement();
    }

    public void ChangePosition(
        bool continuousMoviment = false,
        bool isInEditMode = true,
        CameraTweenSpeed speed = CameraTweenSpeed.Medium,
        bool useMousePosition = true,
        bool isEndPosition = false
    )
    {
        if (useMousePosition)
            FollowPointer(isCentred: true);
        else
            UpdatePosition(Position);
    }

    // Not an update, which every frame would pay for each building of a large resort.
    private IEnumerator<Wait> FollowPress()
    {
        while (m_isHolding)
        {
            yield return Wait.Frame;
            if (m_isHolding)
                FollowHeldPointer();
        }
    }

    private void FollowHeldPointer()
    {
        if (!m_worldManager.IsInEditMode && m_screenManager.ScreenStackCount == 0)
            FollowLongPress();
        else if (IsMoving && !IsJustLifted)
            FollowPointer(isCentred: false);
        else if (IsHoldingOnTheBuildShort() && MayTakeOver)
            DragObjectScreen.SwitchTo(this);
    }

    private void FollowLongPress()
    {
        if (IsHoldingOnTheBuild())
            EnterEditMode(isBuying: false, shopItem: null, callbackBuyingByIAP: null, resetHiddenBuildings: true);
        else if (HeldSeconds is > TIME_TO_SHOW_INDICATOR and var held)
        {
            var pale = 1 - MathX.InverseLerp(TIME_TO_SHOW_INDICATOR, CLICK_TO_SELECT_TIME, (float)held);
            SetMaterialColor(new Color(pale, 1, pale, 1));
            if (!m_animatingArrow)
                m_indicator.Arrow?.StartAnimation(BuildingView, TIME_TO_SHOW_INDICATOR);
            m_animatingArrow = true;
        }
    }

    private void EndPress()
    {
        m_startClickTime = null;
        if (!m_animatingArrow)
            return;
        m_animatingArrow = false;
        m_indicator.Arrow?.CancelAndHide();
        if (!IsMoving)
            BuildingView.CheckUnlockStatus();
    }

    // With panning on, the map would follow the pointer and the building would keep its cell.
    private void TakeHold()
    {
        m_startClickTime = null;
        SetMouseOffset();
        if (m_isHolding)
            m_cameraManager.DisableMovement();
    }

    /// <param name="isCentred">Puts the middle of the footprint under the pointer, instead of the point that was grabbed.</param>
    private void FollowPointer(bool isCentred)
    {
        if (isCentred)
            m_positionOffset = -BuildingView.FootprintCenter;
        UpdatePosition(PointerInWorld + m_positionOffset);
        ScrollAtEdge();
    }

    private void ScrollAtEdge()
    {
        // The foot of a building that is held by its roof never reaches the top.
        var point = m_camera.WorldToViewport(Position);
        var highest = MathF.Max(point.Y, m_camera.WorldToViewport(PointerInWorld).Y);
        m_cameraManager.MoveCameraWithDirection(new Vector2(Towards(point.X, point.X), Towards(point.Y, highest)));

        static float Towards(float low, float high) => (high >= 1 - EDGE ? 1 : 0) - (low <= EDGE ? 1 : 0);
    }
}
