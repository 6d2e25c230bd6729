using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Grid.Navigation;

/// <summary>
/// Moves units cell by cell in the fixed step. A unit reserves the cell that it heads for, which keeps all others out,
/// and belongs to it from half way on.
/// </summary>
internal sealed class BattleGridNavigationService : Component
{
    private const float HALF_WAY = 0.5f;

    [Inject]
    private readonly BattleGridService m_grid = null!;

    private readonly OrderedDictionary<BattleUnit, MovementStepInfo> m_movementStepInfos = [];
    private readonly Dictionary<(BattleUnit Unit, BattleUnit Target), TargetCalculationResult> m_pathFindingCache = [];
    private readonly List<MovementStepInfo> m_slowestFirst = [];

    /// <returns>False if the unit is busy with a move of at least that priority; the new one is then cancelled.</returns>
    public bool TrySetUnitTargetStrategy(BattleUnit unit, ITargetStrategy strategy)
    {
        if (m_movementStepInfos.TryGetValue(unit, out var current) && current.Strategy.Priority >= strategy.Priority)
        {
            strategy.ForceCancel();
            return false;
        }
        StopMovement(unit);
        CalculateNextCell(m_movementStepInfos[unit] = new MovementStepInfo(unit, strategy));
        return true;
    }

    public bool IsUnitMoving(BattleUnit unit) => m_movementStepInfos.ContainsKey(unit);

    /// <summary>From 0 to 1 during a leap, and otherwise 0.</summary>
    public float GetLeapProgress(BattleUnit unit) =>
        m_movementStepInfos.GetValueOrDefault(unit) is { Strategy: TargetStrategyLeap } leap ? leap.StepCompletion : 0;

    /// <summary>What a walk to the target would do next, without moving the unit.</summary>
    public TargetCalculationResult GetPathForTarget(BattleUnit unit, BattleUnit targeted)
    {
        if (!m_pathFindingCache.TryGetValue((unit, targeted), out var result))
            m_pathFindingCache[(unit, targeted)] = result = PathToUnitStrategy.FirstStep(unit, targeted, m_grid);
        return result;
    }

    /// <summary>A target that is changing cells is in range if either of them is.</summary>
    public bool TargetInRangeOfCharacter(BattleUnit unit, BattleUnit? targeted)
    {
        var range = PathToUnitStrategy.RangeOf(unit);
        return m_grid.GetNodeByUnit(unit) is { } cell
            && (
                m_grid.GetNodeByUnit(targeted, acceptReservedTile: true)?.GetDistanceToNode(cell) <= range
                || m_grid.GetNodeByUnit(targeted)?.GetDistanceToNode(cell) <= range
            );
    }

    /// <summary>Ends the unit's move and puts it on the cell that it belongs to.</summary>
    public void StopMovement(BattleUnit unit)
    {
        if (ClearUnitMovement(unit) && m_grid.GetNodeByUnit(unit) is { } cell)
            unit.Node.Position = cell.WorldPosition;
    }

    /// <summary>Ends every move where it is.</summary>
    public void Clear()
    {
        while (m_movementStepInfos.Count > 0)
            ClearUnitMovement(m_movementStepInfos.GetAt(0).Key);
    }

    public void CleanCache() => m_pathFindingCache.Clear();

    protected override void OnCreate()
    {
        m_grid.OnGridAvailableStateChanged += CleanCache;
        Listen<OnRemoveCharacterFromBattleSignal>(signal => ClearUnitMovement(signal.BattleUnit));
    }

    protected override void OnDestroy() => AStarPathFinder.Forget();

    protected override void OnFixedUpdate()
    {
        SortBySpeed();
        foreach (var movement in m_slowestFirst)
        {
            if (!IsCurrent(movement))
                continue;
            if (!movement.Unit.Exists() || !movement.Unit.IsAlive)
                ClearUnitMovement(movement.Unit);
            else if (!movement.IsHeld)
                UpdateStep(movement);
        }
    }

    private void SortBySpeed()
    {
        m_slowestFirst.Clear();
        foreach (var (_, movement) in m_movementStepInfos)
        {
            var place = m_slowestFirst.Count;
            while (place > 0 && m_slowestFirst[place - 1].Speed > movement.Speed)
                place--;
            m_slowestFirst.Insert(place, movement);
        }
    }

    private void UpdateStep(MovementStepInfo movement)
    {
        var before = movement.StepCompletion;
        movement.StepCompletion += movement.Advance;
        while (true)
        {
            if (before < HALF_WAY && movement.StepCompletion >= HALF_WAY)
                movement.CrossCellTreshold();

            // What lay on the new cell may have ended or replaced the move.
            if (!IsCurrent(movement))
                return;
            if (movement.StepCompletion < 1 || !CalculateNextCell(movement))
                break;
            movement.StepCompletion--;
            before = 0;
        }
        movement.PlaceUnit();
    }

    private bool CalculateNextCell(MovementStepInfo movement)
    {
        var unit = movement.Unit;
        if (movement.Strategy.CalculateNextCell(unit, m_grid).NextNode is not { } next)
        {
            m_movementStepInfos.Remove(unit);
            return false;
        }
        (movement.OriginCell, movement.DestinationCell) = (m_grid.GetNodeByUnit(unit)!, next);
        next.ReserveForActor(unit);
        return true;
    }

    private bool IsCurrent(MovementStepInfo movement) =>
        m_movementStepInfos.GetValueOrDefault(movement.Unit) == movement;

    private bool ClearUnitMovement(BattleUnit unit)
    {
        if (!m_movementStepInfos.Remove(unit, out var movement))
            return false;
        if (movement.DestinationCell.ReservedForActor == unit)
            movement.DestinationCell.ReserveForActor(null);
        movement.Strategy.ForceCancel();
        return true;
    }
}
