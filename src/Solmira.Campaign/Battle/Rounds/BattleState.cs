using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Grid.Navigation;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Rounds;

/// <summary>The fight. The first condition to be met decides it, whatever happens in the pause that follows.</summary>
internal sealed class BattleState(
    RoundStateMachine machine,
    SignalBus signalBus,
    RoundConditionBuilder conditionBuilder,
    BattleGridNavigationService navigationService,
    BattleGridService gridService,
    BattleUnitManager unitManager,
    BattleStageManager stageManager,
    IOstrelSettings settings
) : IState
{
    private const string CELEBRATION_ANIMATION_KEY = "Celebrate";

    private readonly List<IRoundStateTransitionCondition> m_conditions = [];
    private TimerStateBehaviorCondition? m_timer;
    private IDisposable? m_cheer;

    private enum BattleConditionResult
    {
        Victory,
        Defeat,
    }

    public float BattleTimeRemaining => m_timer?.TimeRemaining ?? 0;

    public void Enter()
    {
        // Victory subscribes first, so a death that finds both teams wiped out wins the round.
        var victory = machine.Round.StageSettings.BattleTransitionCondition;
        Watch(
            conditionBuilder.CreateFromData<IRoundStateTransitionCondition>(victory, BattleUnitType.Enemy),
            BattleConditionResult.Victory
        );
        Watch(
            conditionBuilder.Create<TeamEliminatedTransitionCondition>(BattleUnitType.Ally),
            BattleConditionResult.Defeat
        );
        Watch(conditionBuilder.Create<TimeUpTransitionCondition>(), BattleConditionResult.Defeat);

        m_timer = conditionBuilder.Create<TimerStateBehaviorCondition>(machine.Round.Settings.Duration);
        m_timer.ProcessBehavior();
        unitManager.SetUnitsReadyToBattle(true, "");
        signalBus.Fire(new OnRoundStateStartedSignal(this));
    }

    public void Tick()
    {
        m_timer?.Tick();
        machine.Round.UpdateData(BattleTimeRemaining);
    }

    public void Exit()
    {
        DropConditions();
        m_timer?.EndBehavior();
        m_timer?.Dispose();
        m_timer = null;
        m_cheer?.Dispose();
        navigationService.Clear();
        gridService.ClearModifiers();
        signalBus.Fire(new OnRoundStateEndedSignal(this));
    }

    private void Watch(IRoundStateTransitionCondition condition, BattleConditionResult result)
    {
        condition.OnConditionMet = _ => Decide(result == BattleConditionResult.Victory);
        m_conditions.Add(condition);
    }

    private void Decide(bool isWon)
    {
        machine.Round.UpdateData(isWon);
        machine.Round.UpdateData(BattleTimeRemaining);
        m_timer?.PauseBehavior();
        DropConditions();
        if (isWon)
        {
            var celebrates = ShouldCelebrate();
            unitManager.SetUnitsReadyToBattle(false, celebrates ? CELEBRATION_ANIMATION_KEY : "");
            if (celebrates)
                RaiseFallenHeroes();
        }
        signalBus.Fire(new OnFightDecidedSignal(isWon));
        machine.NextStateAfterTime();
    }

    /// <summary>Whoever is still falling follows.</summary>
    private void RaiseFallenHeroes()
    {
        unitManager.Allies.ForEach(Raise);
        m_cheer = signalBus.Subscribe<OnBattleUnitDieSignal>(fall => Raise(fall.Unit));

        void Raise(BattleUnit unit)
        {
            if (unit is { UnitType: BattleUnitType.Ally, IsDead: true })
                unitManager.RaiseFallenHero(unit, CELEBRATION_ANIMATION_KEY);
        }
    }

    private bool ShouldCelebrate() =>
        settings.Get("", "can_celebrate_every_round", false)
        || machine.Round.Settings.RoundIndex == stageManager.CurrentStage.BattleRounds.Count;

    private void DropConditions()
    {
        m_conditions.ForEach(static condition => condition.Dispose());
        m_conditions.Clear();
    }
}
