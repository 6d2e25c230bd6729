/*
 * Drives component callbacks through four frame phases. Component calls Add when it starts running
 * and Remove when it stops; Add queues it for OnStart and puts it into the lists for the update
 * hooks that its type overrides. Updates, late updates and each fixed step go through Run, which
 * starts queued components before it calls the hooks. Destroyed components wait in m_doomed for
 * the destruction phase and can stay in the update lists until then, so the hooks check
 * IsDestroyed.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Solmira.Engine.Scenes;

/// <summary>Starts, updates and destroys components. One that overrides no update costs nothing per frame.</summary>
internal sealed class ComponentLoop
{
    /// <summary>
    /// Shared by all games in the process, which may run on different threads, hence the concurrent
    /// dictionary.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, Hooks> s_hooks = new();

    private readonly CallbackList<Component> m_fixedUpdates = new();
    private readonly CallbackList<Component> m_updates = new();
    private readonly CallbackList<Component> m_lateUpdates = new();
    private readonly Queue<Component> m_unstarted = new();
    private readonly Queue<Component> m_doomed = new();
    private readonly Stack<List<Component>> m_spareLists = new();
    private readonly FrameTime m_time;

    public ComponentLoop(Runtime runtime)
    {
        m_time = runtime.FrameTime;
        runtime.EveryFrame(FramePhase.FixedSteps, RunFixedSteps);
        runtime.EveryFrame(FramePhase.Updates, RunUpdates);
        runtime.EveryFrame(FramePhase.LateUpdates, RunLateUpdates);
        runtime.EveryFrame(FramePhase.Destruction, FinishDestruction);
    }

    public void Add(Component component)
    {
        var hooks = HooksOf(component);
        // A component switched off before its start is queued again when switched back on, so it
        // can be in the queue twice; StartNewComponents skips entries that no longer apply.
        if (!component.IsStarted)
            m_unstarted.Enqueue(component);
        if (hooks.Fixed)
            m_fixedUpdates.Add(component);
        if (hooks.Update)
            m_updates.Add(component);
        if (hooks.Late)
            m_lateUpdates.Add(component);
    }

    public void Remove(Component component)
    {
        m_fixedUpdates.Remove(component);
        m_updates.Remove(component);
        m_lateUpdates.Remove(component);
    }

    public void DestroyLater(Component component) => m_doomed.Enqueue(component);

    public void FinishDestruction()
    {
        // Draining until empty also finishes components that an OnDisable or OnDestroy destroys in
        // turn.
        while (m_doomed.TryDequeue(out var component))
            component.FinishDestruction();
    }

    public void StartNewComponents()
    {
        while (m_unstarted.TryDequeue(out var component))
            if (component is { IsStarted: false, IsActiveAndEnabled: true })
                component.Start();
    }

    public List<Component> RentList() => m_spareLists.TryPop(out var list) ? list : [];

    public void ReturnList(List<Component> list)
    {
        // Clearing gives the next renter an empty list. Whoever returns a list must let go of it,
        // as the next RentList hands it out again.
        list.Clear();
        m_spareLists.Push(list);
    }

    private void RunFixedSteps()
    {
        StartNewComponents();
        while (m_time.NextFixedStep())
            Run(
                m_fixedUpdates,
                static component =>
                {
                    if (!component.IsDestroyed)
                        component.OnFixedUpdate();
                }
            );
    }

    private void RunUpdates() =>
        Run(
            m_updates,
            static component =>
            {
                if (!component.IsDestroyed)
                    component.OnUpdate();
            }
        );

    private void RunLateUpdates() =>
        Run(
            m_lateUpdates,
            static component =>
            {
                if (!component.IsDestroyed)
                    component.OnLateUpdate();
            }
        );

    private void Run(CallbackList<Component> components, Action<Component> hook)
    {
        StartNewComponents();
        components.ForEach(hook);
    }

    private static Hooks HooksOf(Component component) =>
        s_hooks.GetOrAdd(
            component.GetType(),
            static type => new Hooks(
                Overrides(type, nameof(Component.OnFixedUpdate)),
                Overrides(type, nameof(Component.OnUpdate)),
                Overrides(type, nameof(Component.OnLateUpdate))
            )
        );

    /// <summary>
    /// GetMethod finds the most derived version, so an override inherited from a class in between
    /// counts too. The result is not null because Component itself declares the three hooks.
    /// </summary>
    private static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, Type.EmptyTypes)!.DeclaringType
        != typeof(Component);

    private sealed record Hooks(bool Fixed, bool Update, bool Late);
}
