namespace Solmira.Engine.Behaviours;

/// <summary>A task made of other tasks.</summary>
public abstract class CompositeTask : BehaviourTask
{
    private protected CompositeTask(params BehaviourTask[] children) => Children = children;

    private protected BehaviourTask[] Children { get; }

    internal override void Attach(BehaviourTree tree)
    {
        base.Attach(tree);
        foreach (var child in Children)
            child.Attach(tree);
    }

    internal override void Abort()
    {
        if (!IsRunning)
            return;
        AbortChildren();
        base.Abort();
    }

    private protected void AbortChildren()
    {
        foreach (var child in Children)
            child.Abort();
    }
}

/// <summary>Runs its children in order for as long as they give one answer: success for a sequence, failure for a selector.</summary>
internal class OrderedTask(TaskResult goOnAfter, BehaviourTask[] children) : CompositeTask(children)
{
    protected int Current { get; set; }

    protected override void OnStart() => Current = 0;

    protected override TaskResult OnUpdate()
    {
        for (; Current < Children.Length && IsRunning; Current++)
        {
            var result = Children[Current].Tick();
            if (result != goOnAfter)
                return result;
        }
        return goOnAfter;
    }
}

/// <summary>A selector that leaves its running child as soon as the guard of an earlier branch holds.</summary>
internal sealed class PriorityTask(BehaviourTask[] children) : OrderedTask(TaskResult.Failure, children)
{
    protected override TaskResult OnUpdate()
    {
        if (Current > 0 && Children[Current] is not Branch { IsInterruptible: false })
            YieldToEarlierBranch();
        return base.OnUpdate();
    }

    private void YieldToEarlierBranch()
    {
        for (var i = 0; i < Current; i++)
        {
            if (Children[i] is Branch branch && branch.TryAdmit())
            {
                Children[Current].Abort();
                Current = i;
            }
        }
    }
}

/// <summary>Ticks its children side by side; fails with the first that fails and succeeds when all have.</summary>
internal sealed class ParallelTask(BehaviourTask[] children) : CompositeTask(children)
{
    private bool m_isFirstTick;

    protected override void OnStart() => m_isFirstTick = true;

    protected override TaskResult OnUpdate()
    {
        var outcome = TaskResult.Success;
        foreach (var child in Children)
        {
            var result = m_isFirstTick || child.IsRunning ? child.Tick() : TaskResult.Success;
            if (result == TaskResult.Failure)
                return result;
            if (result == TaskResult.Running)
                outcome = result;
        }
        m_isFirstTick = false;
        return outcome;
    }

    protected override void OnEnd() => AbortChildren();
}

/// <summary>Ticks one child and translates its answer.</summary>
internal sealed class DecoratorTask(BehaviourTask child, TaskResult onSuccess, TaskResult onFailure)
    : CompositeTask(child)
{
    protected override TaskResult OnUpdate() =>
        Children[0].Tick() switch
        {
            TaskResult.Success => onSuccess,
            TaskResult.Failure => onFailure,
            _ => TaskResult.Running,
        };
}
