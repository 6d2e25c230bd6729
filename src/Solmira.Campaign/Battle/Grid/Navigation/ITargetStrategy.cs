using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Grid.Navigation;

/// <summary>Decides, step by step, where a moving unit goes.</summary>
internal interface ITargetStrategy
{
    /// <summary>A strategy replaces only one of lower priority.</summary>
    int Priority { get; }

    TargetCalculationResult CalculateNextCell(BattleUnit unit, BattleGridService battleGridService);

    /// <summary>Tells whoever waits for the move that it will not be finished.</summary>
    void ForceCancel();
}

/// <summary>A strategy that multiplies its unit's speed.</summary>
internal interface ITargetStrategyWithSpeedModifier : ITargetStrategy
{
    float SpeedModifier { get; }
}

/// <summary>A strategy that carries its unit on through a stun.</summary>
internal interface ITargetStrategyIgnoreStun;

/// <summary>A strategy that leads to another unit.</summary>
internal interface ITargetUnit
{
    BattleUnit Target { get; }
}

internal enum TargetCalculationStatus
{
    FinishedSuccessfully,
    Running,
    CannotComplete,
}

/// <summary>A strategy's answer. It names a cell only while the move is running.</summary>
internal readonly record struct TargetCalculationResult(TargetCalculationStatus Status, BattleGridNode? NextNode = null)
{
    public static TargetCalculationResult FinishedSuccessfully => new(TargetCalculationStatus.FinishedSuccessfully);
    public static TargetCalculationResult CannotComplete => new(TargetCalculationStatus.CannotComplete);

    public static TargetCalculationResult Running(BattleGridNode next) => new(TargetCalculationStatus.Running, next);
}
