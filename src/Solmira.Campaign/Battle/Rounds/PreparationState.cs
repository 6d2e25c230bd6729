using Solmira.Campaign.Battle.Mana;

namespace Solmira.Campaign.Battle.Rounds;

/// <summary>Hands out the round's mana and lets the player spend it, until they say that they are ready.</summary>
internal sealed class PreparationState(
    RoundStateMachine machine,
    SignalBus signalBus,
    RoundConditionBuilder conditionBuilder,
    BattleManaService manaService
) : IState
{
    private IRoundStateTransitionCondition? m_ready;
    private float m_timeElapsed;

    public void Enter()
    {
        m_ready = conditionBuilder.Create<ReadyToBattleTransitionCondition>();
        m_ready.OnConditionMet = _ => machine.NextState();
        AddMana(machine.Round);
        signalBus.Fire(new OnRoundStateStartedSignal(this));
    }

    public void Tick() => m_timeElapsed += Time.Delta;

    public void Exit()
    {
        m_ready?.Dispose();
        machine.Round.UpdatePreparationTime(m_timeElapsed);
        m_timeElapsed = 0;
        signalBus.Fire(new OnRoundStateEndedSignal(this));
    }

    private void AddMana(RoundSharedInfo round)
    {
        if (round.IsRetryRound)
            manaService.SetupRetryRound(
                round.CurrentMana,
                round.StageSettings.RetryMana,
                round.EarnedMana,
                round.SpentMana
            );
        else
            manaService.SetupRound(round.Settings.Mana);
    }
}
