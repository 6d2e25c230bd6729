namespace Solmira.Campaign.Battle.Rounds;

/// <summary>A state of a <see cref="StateMachine"/>. It cannot ask for its successor while it is entered or left.</summary>
internal interface IState
{
    void Enter();

    void Tick();

    void FixedTick() { }

    void Exit();
}

/// <summary>Holds one current state and gives it the frames and the fixed steps.</summary>
internal class StateMachine : Component
{
    private IState? m_previousState;
    private bool m_inTransition;

    public IState? CurrentState { get; private set; }

    /// <summary>Does nothing for the current state, or while another change is under way.</summary>
    public void ChangeState(IState? newState)
    {
        if (newState == CurrentState || m_inTransition)
            return;

        m_inTransition = true;
        try
        {
            CurrentState?.Exit();
            m_previousState = CurrentState ?? m_previousState;
            CurrentState = newState;
            newState?.Enter();
        }
        finally
        {
            m_inTransition = false;
        }
    }

    public void RevertState()
    {
        if (m_previousState is not null)
            ChangeState(m_previousState);
    }

    protected override void OnUpdate() => CurrentState?.Tick();

    protected override void OnFixedUpdate() => CurrentState?.FixedTick();
}
