namespace Solmira.Engine.Behaviours;

/// <summary>A task that asks a question. It is started anew for every answer.</summary>
public abstract class ConditionalTask : BehaviourTask
{
    protected abstract bool Holds();

    protected sealed override TaskResult OnUpdate() => Holds() ? TaskResult.Success : TaskResult.Failure;
}
