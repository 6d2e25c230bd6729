namespace Solmira.Campaign.Battle.Rounds;

/// <summary>Walks one round through its five states and announces the result. What follows is up to the listener.</summary>
internal sealed class RoundStateMachine : StateMachine
{
    private const string ROUND_TRANSITION_TIME = "round_transition_time";
    private const float DEFAULT_TRANSITION_TIME = 2;

    [Inject]
    private readonly Container m_container = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    private readonly LinkedList<IState> m_states = [];
    private Routine? m_transition;

    /// <summary>Null until a stage's first round starts.</summary>
    public RoundSharedInfo? RoundSharedInfo { get; private set; }

    /// <summary>The record, for those that run only during a stage.</summary>
    public RoundSharedInfo Round => RoundSharedInfo ?? throw new InvalidOperationException("No round has started.");

    public void StartMachine(BattleStageData stageSettings, BattleRound roundSettings)
    {
        var kept = RoundSharedInfo ?? new RoundSharedInfo();
        RoundSharedInfo = kept.CreateNewData(
            stageSettings,
            roundSettings,
            kept.Teams,
            kept.CurrentMana,
            kept.SpentMana,
            kept.EarnedMana,
            kept.UnitsInfo,
            kept.RetryCount,
            isPlayerWon: false,
            battleTime: 0
        );
        ChangeState(m_states.First!.Value);
    }

    public void NextState()
    {
        var next = m_states.Find(CurrentState!)?.Next?.Value;
        ChangeState(next);
        if (next is null)
            m_signalBus.Fire(new OnRoundResultSignal(Round.TakeRoundDataSnapshot()));
    }

    /// <summary>Moves on after a pause in game time. Asking again meanwhile changes nothing.</summary>
    public void NextStateAfterTime() =>
        m_transition ??= StartRoutine(Transition(m_settings.Get("", ROUND_TRANSITION_TIME, DEFAULT_TRANSITION_TIME)));

    /// <summary>Calls off a pending transition; the current state stays.</summary>
    public void EndMachine()
    {
        m_transition?.Stop();
        m_transition = null;
    }

    public void Reset() => RoundSharedInfo = null;

    protected override void OnCreate()
    {
        m_states.AddLast(m_container.Create<InitializeState>());
        m_states.AddLast(m_container.Create<InterstitialViewState>());
        m_states.AddLast(m_container.Create<PreparationState>());
        m_states.AddLast(m_container.Create<BattleState>());
        m_states.AddLast(m_container.Create<ResultState>());
    }

    private IEnumerator<Wait> Transition(float delay)
    {
        yield return Wait.Seconds(delay);
        m_transition = null;
        NextState();
    }
}
