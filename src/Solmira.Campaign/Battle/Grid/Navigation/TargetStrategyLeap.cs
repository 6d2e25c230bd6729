using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Grid.Navigation;

/// <summary>
/// Jumps in one step to the mirrored cell of the other half, or to a free one beside it. Whoever a teleport has taken
/// there already only hops.
/// </summary>
internal sealed class TargetStrategyLeap : ITargetStrategy, ITargetStrategyIgnoreStun
{
    private bool m_leapt;

    /// <summary>Null while the leap lasts; then 1 if the unit has landed, and 0 if it could not.</summary>
    public int? StrategyComplete { get; private set; }
    public int Priority => 1;

    public TargetCalculationResult CalculateNextCell(BattleUnit unit, BattleGridService battleGridService)
    {
        if (m_leapt)
        {
            StrategyComplete ??= 1;
            return TargetCalculationResult.FinishedSuccessfully;
        }
        if (FindLanding(unit, battleGridService) is not { } landing)
        {
            ForceCancel();
            return TargetCalculationResult.CannotComplete;
        }
        m_leapt = true;
        return TargetCalculationResult.Running(landing);
    }

    public void ForceCancel() => StrategyComplete ??= 0;

    private static BattleGridNode? FindLanding(BattleUnit unit, BattleGridService grid)
    {
        if (grid.GetNodeByUnit(unit) is not { Index: var start } cell)
            return null;
        var isAcross = cell.IsEnemyNode == (unit.UnitType == BattleUnitType.Ally);
        return grid.CellsInRadius(isAcross ? start : start with { X = grid.Width - 1 - start.X }, 1)
            .FirstOrDefault(landing => landing.IsAvailable());
    }
}
