namespace Solmira.Engine.Behaviours;

/// <summary>Steps behind a guard, which is a task that answers at once.</summary>
public sealed class Branch : CompositeTask
{
    private readonly bool m_keepsChecking;
    private bool m_isAdmitted;

    internal Branch(BehaviourTask guard, BehaviourTask body, bool keepsChecking)
        : base(guard, body) => m_keepsChecking = keepsChecking;

    internal bool IsInterruptible { get; private set; } = true;

    private BehaviourTask Guard => Children[0];

    private BehaviourTask Body => Children[1];

    /// <summary>Once entered, does not give way to its siblings. A priority further out can still abort it.</summary>
    public Branch Uninterrupted()
    {
        IsInterruptible = false;
        return this;
    }

    /// <summary>Asks the guard; a yes is good for the next tick.</summary>
    internal bool TryAdmit() => m_isAdmitted = Guard.Tick() == TaskResult.Success;

    internal override void Abort()
    {
        m_isAdmitted = false;
        base.Abort();
    }

    protected override TaskResult OnUpdate()
    {
        var mayRun = m_isAdmitted || (Body.IsRunning && !m_keepsChecking) || TryAdmit();
        m_isAdmitted = false;
        return mayRun ? Body.Tick() : TaskResult.Failure;
    }

    protected override void OnEnd() => AbortChildren();
}
