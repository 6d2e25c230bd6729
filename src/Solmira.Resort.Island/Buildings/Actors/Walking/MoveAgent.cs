using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Buildings.Actors.Walking;

/// <summary>Walks a guest from the middle of one cell to the next, and rescues one who gets nowhere.</summary>
internal sealed class MoveAgent : Component
{
    private const float STUCK_DELAY = 10;
    private const float MIN_DIST_TO_CONSIDER_STUCK = 0.5f;

    [Inject]
    private readonly NeighborhoodService m_neighborhoodService = null!;

    [Inject]
    private readonly PathFindingService m_pathFindingService = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_tilemap = null!;

    private readonly List<Int2> m_path = [];
    private ActorView m_actorView = null!;
    private int m_curIndex;
    private Action? m_onDestinationReachedCallback;
    private Vector2 m_previousPosition;
    private float m_stuckTimer;
    private bool m_hasStrayed;

    /// <summary>In world units a second.</summary>
    public required float Speed { get; init; }

    /// <summary>The last walk was given up, because the guest was stuck or the way was built on.</summary>
    public bool InteractionCancelled { get; private set; }

    private bool IsWayBuiltOn =>
        m_curIndex < m_path.Count
        && !m_actorView.HasEnteredBuildingInteraction
        && !m_neighborhoodService.CanActorMoveTo(m_path[m_curIndex]);

    public void Init(ActorView actorView) => m_actorView = actorView;

    /// <summary>Sets off for a cell, or the nearest that can be walked on. One that is a single step away is refused.</summary>
    public bool SetDestination(Int2 cellDestination, Action? onReachedDestination)
    {
        InteractionCancelled = false;
        if (
            !m_neighborhoodService.CanActorMoveTo(cellDestination)
            && !TryGetNearestFreePosition(cellDestination, out cellDestination)
        )
            return false;

        m_curIndex = 0;
        m_pathFindingService.FindPath(m_tilemap.WorldToCell(Node.Position), cellDestination, m_path);
        if (m_path.Count <= 1)
        {
            ClearPath();
            return false;
        }
        m_onDestinationReachedCallback = onReachedDestination;
        return true;
    }

    /// <summary>Fails for a cell that is free itself. Finding one ends the walk.</summary>
    public bool TryGetNearestFreePosition(Int2 cell, out Int2 result)
    {
        result = default;
        var nearest = m_pathFindingService.FindNearestFree(cell);
        if (nearest is null)
            Log.Warning($"Free nearest position for the actor {Node.Name} not found");
        if (nearest is not { } free || free == cell)
            return false;
        ClearPath();
        result = free;
        return true;
    }

    public void TeleportToValidLocation(Int2 cellPos) => Node.Position = m_tilemap.GetCellCenterWorld(cellPos);

    public void LookAtTarget(Vector2 target) => m_actorView.m_animator.Face(target - Node.Position);

    public void UpdateCustom()
    {
        if (!m_actorView.CanMoveToPath)
            return;
        if (IsWayBuiltOn)
            GiveUp();
        else if (m_curIndex < m_path.Count)
            Walk();
        else if (m_path.Count > 0)
            Arrive();
        if (m_actorView.CurrentAnimation == CharacterAnimations.Walking)
            CheckStuck();
    }

    private void Walk()
    {
        var (target, step) = (m_tilemap.GetCellCenterWorld(m_path[m_curIndex]), Speed * Time.Delta);
        if (Vector2.Distance(Node.Position, target) < step)
            m_curIndex++;
        else if (!m_actorView.OverrideRotation)
            LookAtTarget(target);
        m_actorView.SetTriggerAnimation(CharacterAnimations.Walking);
        Node.Position = MathX.MoveTowards(Node.Position, target, step);
    }

    private void Arrive()
    {
        m_onDestinationReachedCallback?.Invoke();
        m_onDestinationReachedCallback = null;
        if (m_actorView is { CurrentGoingInteraction: not null, HasEnteredBuildingInteraction: false })
            m_actorView.LeaveInteraction();
        ClearPath();
    }

    private void CheckStuck()
    {
        // One who has walked off and happens to be back at the same spot is not stuck.
        m_hasStrayed |= Vector2.Distance(Node.Position, m_previousPosition) >= MIN_DIST_TO_CONSIDER_STUCK;
        m_stuckTimer += Time.Delta;
        if (m_stuckTimer <= STUCK_DELAY)
            return;
        if (!m_hasStrayed)
            Rescue();
        (m_stuckTimer, m_hasStrayed, m_previousPosition) = (0, false, Node.Position);
    }

    private void Rescue()
    {
        Log.Warning($"{Node.Name} Im Stuck");
        if (m_neighborhoodService.GetRandomAvailablePositionToActors() is { } cell)
            Node.Position = m_tilemap.CellToWorld(cell);
        m_onDestinationReachedCallback?.Invoke();
        GiveUp();
    }

    private void GiveUp()
    {
        InteractionCancelled = true;
        m_actorView.LeaveInteraction();
        ClearPath();
    }

    private void ClearPath()
    {
        m_path.Clear();
        m_curIndex = 0;
    }
}
