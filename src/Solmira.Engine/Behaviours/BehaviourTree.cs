namespace Solmira.Engine.Behaviours;

/// <summary>
/// Ticks a tree of tasks once a frame, from the top again whenever it has finished. Disabling it, also from one of its
/// own tasks, aborts whatever is running. It decides nothing while game time is stopped.
/// </summary>
public sealed class BehaviourTree(BehaviourTask root) : Component
{
    private bool m_isAttached;

    protected internal override void OnUpdate()
    {
        if (!m_isAttached)
        {
            m_isAttached = true;
            root.Attach(this);
        }
        if (Time.Scale > 0)
            root.Tick();
    }

    protected override void OnDisable() => root.Abort();
}
