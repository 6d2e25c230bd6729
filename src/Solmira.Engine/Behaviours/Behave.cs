namespace Solmira.Engine.Behaviours;

/// <summary>The words that a tree is written in, as one nested expression; meant for <c>using static</c>.</summary>
public static class Behave
{
    /// <summary>Runs steps in order until one fails. Steps that answer at once share a tick.</summary>
    public static BehaviourTask Sequence(params BehaviourTask[] steps) => new OrderedTask(TaskResult.Success, steps);

    /// <summary>Tries options in order until one succeeds.</summary>
    public static BehaviourTask Selector(params BehaviourTask[] options) =>
        new OrderedTask(TaskResult.Failure, options);

    /// <summary>
    /// A selector that asks, on every tick, the guards of the <see cref="When"/> and <see cref="While"/> branches
    /// before the running option, and aborts it for the first that holds.
    /// </summary>
    public static BehaviourTask Priority(params BehaviourTask[] options) => new PriorityTask(options);

    /// <summary>Runs tasks side by side until one fails or all have succeeded.</summary>
    public static BehaviourTask Parallel(params BehaviourTask[] tasks) => new ParallelTask(tasks);

    /// <summary>Runs steps in order if the guard holds on entry.</summary>
    public static Branch When(BehaviourTask guard, params BehaviourTask[] steps) =>
        new(guard, Sequence(steps), keepsChecking: false);

    /// <summary>Runs steps in order, and fails as soon as the guard no longer holds.</summary>
    public static Branch While(BehaviourTask guard, params BehaviourTask[] steps) =>
        new(guard, Sequence(steps), keepsChecking: true);

    public static BehaviourTask Not(BehaviourTask task) =>
        new DecoratorTask(task, TaskResult.Failure, TaskResult.Success);

    /// <summary>Succeeds whether or not the task does.</summary>
    public static BehaviourTask Optional(BehaviourTask task) =>
        new DecoratorTask(task, TaskResult.Success, TaskResult.Success);

    /// <summary>Keeps running until it is aborted.</summary>
    public static BehaviourTask Hold() => new HoldTask();

    /// <summary>Keeps running for a span of game time.</summary>
    public static BehaviourTask Pause(float seconds) => new PauseTask(seconds);

    private sealed class PauseTask(float seconds) : BehaviourTask
    {
        private double m_end;

        protected override void OnStart() => m_end = Time.Now + seconds;

        protected override TaskResult OnUpdate() => Time.Now < m_end ? TaskResult.Running : TaskResult.Success;
    }

    private sealed class HoldTask : BehaviourTask
    {
        protected override TaskResult OnUpdate() => TaskResult.Running;
    }
}
