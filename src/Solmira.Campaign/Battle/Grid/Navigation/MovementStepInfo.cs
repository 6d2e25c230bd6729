using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Grid.Navigation;

/// <summary>A unit on its way: its strategy, and the step that it is taking.</summary>
internal sealed class MovementStepInfo(BattleUnit unit, ITargetStrategy strategy)
{
    public BattleUnit Unit => unit;
    public ITargetStrategy Strategy => strategy;
    public BattleGridNode OriginCell { get; set; } = null!;
    public BattleGridNode DestinationCell { get; set; } = null!;

    /// <summary>0 on the origin and 1 on the destination.</summary>
    public float StepCompletion { get; set; }

    /// <summary>Cells a second.</summary>
    public float Speed => unit.GetCurrentStat(Stats.Speed);

    /// <summary>The share of a step that one fixed step covers. A unit slowed below nothing stands still.</summary>
    public float Advance =>
        Math.Max(0, Time.FIXED_DELTA * Speed * ((strategy as ITargetStrategyWithSpeedModifier)?.SpeedModifier ?? 1));

    public bool IsHeld => unit.Conditions.Has(UnitConditions.Stunned) && strategy is not ITargetStrategyIgnoreStun;

    public void PlaceUnit() =>
        unit.Node.Position = Vector2.Lerp(
            OriginCell.WorldPosition,
            DestinationCell.WorldPosition,
            MathX.Clamp01(StepCompletion)
        );

    public void CrossCellTreshold()
    {
        OriginCell.UnitExit(unit);
        DestinationCell.UnitEnter(unit);
        unit.Statistics.AddStatistic(BattleUnitStatistics.Info.TotalDistance, 1);
    }
}
