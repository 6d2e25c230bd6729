namespace Solmira.Engine.Behaviours;

/// <summary>A step of a behaviour tree: started each time the tree enters it, then ticked while it is running.</summary>
public abstract class BehaviourTask
{
    public bool IsRunning { get; private set; }

    protected BehaviourTree Tree { get; private set; } = null!;

    protected Node Node => Tree.Node;

    internal virtual void Attach(BehaviourTree tree)
    {
        Tree = tree;
        OnAttach();
    }

    internal TaskResult Tick()
    {
        if (!IsRunning)
        {
            IsRunning = true;
            OnStart();
        }

        // Either hook may switch the tree off, which aborts this very task.
        var result = IsRunning ? OnUpdate() : TaskResult.Failure;
        if (!IsRunning)
            return TaskResult.Failure;
        if (result != TaskResult.Running)
            End();
        return result;
    }

    internal virtual void Abort()
    {
        if (IsRunning)
            End();
    }

    /// <summary>Called once, before the tree's first tick: the place to look up components.</summary>
    protected virtual void OnAttach() { }

    protected virtual void OnStart() { }

    protected abstract TaskResult OnUpdate();

    /// <summary>Called once for each start, whether the task finished or was aborted.</summary>
    protected virtual void OnEnd() { }

    private void End()
    {
        IsRunning = false;
        OnEnd();
    }
}
