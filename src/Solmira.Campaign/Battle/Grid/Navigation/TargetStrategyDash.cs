using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Grid.Navigation;

/// <summary>Rushes along a line, until it has gone its length or something is in the way.</summary>
internal sealed class TargetStrategyDash(int length, BattleGridService.Directions direction, float speedMultiplier)
    : ITargetStrategyWithSpeedModifier
{
    private int m_steps;

    /// <summary>Null while the dash lasts; then the cells covered, or 0 if it was cancelled.</summary>
    public int? DashComplete { get; private set; }
    public int Priority => 1;
    public float SpeedModifier => speedMultiplier;

    public TargetCalculationResult CalculateNextCell(BattleUnit unit, BattleGridService battleGridService)
    {
        if (m_steps < length && FreeCellAhead(unit, battleGridService) is { } next)
        {
            m_steps++;
            return TargetCalculationResult.Running(next);
        }
        DashComplete ??= m_steps;
        return m_steps < length ? TargetCalculationResult.CannotComplete : TargetCalculationResult.FinishedSuccessfully;
    }

    public void ForceCancel() => DashComplete ??= 0;

    private BattleGridNode? FreeCellAhead(BattleUnit unit, BattleGridService grid)
    {
        var ahead = grid.GetNodeByUnit(unit) is { } cell ? grid.FindNode(grid.Dislocate(cell.Index, direction)) : null;
        return ahead?.IsAvailable() == true ? ahead : null;
    }
}
