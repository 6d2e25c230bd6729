using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Rounds;

/// <summary>Ends a round state. It listens from its creation until it is disposed of.</summary>
internal interface IRoundStateTransitionCondition : IDisposable
{
    Action<IRoundStateTransitionCondition>? OnConditionMet { get; set; }
}

/// <summary>A condition that is checked whenever one kind of signal arrives.</summary>
internal abstract class SignalTransitionCondition<TSignal> : IRoundStateTransitionCondition
{
    private readonly IDisposable m_subscription;

    protected SignalTransitionCondition(SignalBus signalBus) => m_subscription = signalBus.Subscribe<TSignal>(Check);

    public Action<IRoundStateTransitionCondition>? OnConditionMet { get; set; }

    protected virtual bool IsMet => true;

    public void Dispose() => m_subscription.Dispose();

    private void Check()
    {
        if (IsMet)
            OnConditionMet?.Invoke(this);
    }
}

internal sealed class ReadyToBattleTransitionCondition(SignalBus signalBus)
    : SignalTransitionCondition<OnBattleReadyClickedSignal>(signalBus);

internal sealed class TimeUpTransitionCondition(SignalBus signalBus)
    : SignalTransitionCondition<OnTimerEndSignal>(signalBus);

/// <summary>Met by any death after which the team has nobody left alive.</summary>
internal sealed class TeamEliminatedTransitionCondition(
    BattleUnitManager unitManager,
    SignalBus signalBus,
    BattleUnitType team
) : SignalTransitionCondition<OnBattleUnitDieSignal>(signalBus)
{
    protected override bool IsMet => unitManager.AllUnits.TrueForAll(unit => unit.UnitType != team || unit.IsDead);
}
