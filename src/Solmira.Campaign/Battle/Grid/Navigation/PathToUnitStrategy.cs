using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Grid.Navigation;

/// <summary>Walks until a unit is within range or has fallen, and searches the way anew before every step.</summary>
internal sealed class PathToUnitStrategy(BattleUnit target) : ITargetStrategy, ITargetUnit
{
    public BattleUnit Target { get; set; } = target;
    public int Priority => 0;

    /// <summary>How far a unit reaches, in whole cells.</summary>
    public static int RangeOf(BattleUnit unit) => MathX.RoundToInt(unit.GetCurrentStat(Stats.Range));

    public static TargetCalculationResult FirstStep(BattleUnit unit, BattleUnit target, BattleGridService grid) =>
        AStarPathFinder.GetPathUntilDistance(
            grid.GetNodeByUnit(unit),
            grid.GetNodeByUnit(target, acceptReservedTile: true),
            RangeOf(unit)
        ) switch
        {
            { DestinationAlreadyArrived: true } => TargetCalculationResult.FinishedSuccessfully,
            { Path: { } path } => TargetCalculationResult.Running(path[1]),
            _ => TargetCalculationResult.CannotComplete,
        };

    public TargetCalculationResult CalculateNextCell(BattleUnit unit, BattleGridService battleGridService) =>
        Target.IsAlive ? FirstStep(unit, Target, battleGridService) : TargetCalculationResult.CannotComplete;

    public void ForceCancel() { }
}
