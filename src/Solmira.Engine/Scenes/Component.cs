using System.Diagnostics.CodeAnalysis;

namespace Solmira.Engine.Scenes;

/// <summary>
/// A piece of a node's looks or behaviour. Its life: injected when its tree joins a scene, created when its node is
/// first active, enabled, started before its first update, and at last disabled and destroyed. What a callback throws
/// is logged, and the frame goes on.
/// </summary>
public abstract class Component
{
    private List<Routine>? m_routines;
    private List<IDisposable>? m_subscriptions;
    private Container? m_container;
    private bool m_isCreated;
    private bool m_isRunning;

    public Node Node { get; private set; } = null!;

    /// <summary>The component's own switch. A disabled one gets no updates and no pointer, but its routines go on.</summary>
    public bool Enabled
    {
        get;
        set
        {
            field = value;
            if (m_isCreated)
                Refresh();
        }
    } = true;

    public bool IsActiveAndEnabled => m_isRunning && !IsDestroyed;

    /// <summary>True from the moment that the component, its node or a parent is told to be destroyed.</summary>
    public bool IsDestroyed { get; private set; }

    internal bool IsStarted { get; private set; }

    private ComponentLoop Loop => Node.Scene!.Loop;

    /// <summary>
    /// Runs a routine up to its first wait, and then frame by frame. It ends when the node is deactivated or destroyed;
    /// on a node that is inactive already it does not start.
    /// </summary>
    public Routine StartRoutine(IEnumerator<Wait> steps)
    {
        var routine = new Routine(steps);
        if (IsDestroyed || !Node.IsActive)
        {
            routine.Stop();
            return routine;
        }
        m_routines ??= [];
        m_routines.RemoveAll(static known => known.IsDone);
        m_routines.Add(routine);
        Runtime.Current.Routines.Start(routine);
        return routine;
    }

    public void StopRoutine(IEnumerator<Wait> steps) => m_routines?.Find(routine => routine.Steps == steps)?.Stop();

    public void StopAllRoutines()
    {
        m_routines?.ForEach(static routine => routine.Stop());
        m_routines?.Clear();
    }

    /// <summary>Destroys this component alone; <see cref="Node.Destroy"/> takes the whole node.</summary>
    public void DestroyComponent()
    {
        MarkDestroyed();
        Node.RemoveComponent(this);
    }

    /// <summary>Subscribes to a signal until the component is destroyed, whether or not it is active meanwhile.</summary>
    protected void Listen<TSignal>(Action<TSignal> handler) => Keep(Signals().Subscribe(handler));

    /// <inheritdoc cref="Listen{TSignal}(Action{TSignal})"/>
    protected void Listen<TSignal>(Action handler) => Keep(Signals().Subscribe<TSignal>(handler));

    protected virtual void OnCreate() { }

    protected virtual void OnEnable() { }

    protected virtual void OnStart() { }

    protected internal virtual void OnFixedUpdate() { }

    protected internal virtual void OnUpdate() { }

    protected internal virtual void OnLateUpdate() { }

    protected virtual void OnDisable() { }

    /// <summary>Runs only for a component that was created.</summary>
    protected virtual void OnDestroy() { }

    /// <summary>The node's size has changed.</summary>
    protected internal virtual void OnRectChanged() { }

    /// <summary>A child was added, removed, reordered or switched on or off.</summary>
    protected internal virtual void OnChildrenChanged() { }

    /// <summary>The node or one of its children would like another size.</summary>
    protected internal virtual void OnLayoutInvalidated() { }

    protected internal virtual void OnFocusChanged(bool hasFocus) { }

    protected internal virtual void OnPauseChanged(bool isPaused) { }

    protected internal virtual void OnQuit() { }

    internal void Attach(Node node) =>
        Node = Node is null ? node : throw new InvalidOperationException($"This {GetType().Name} has a node already.");

    internal void InjectOnce(Container container, ReadOnlySpan<object?> arguments = default)
    {
        if (m_container is not null)
            return;
        m_container = container;
        container.Inject(this, arguments);
    }

    /// <summary>Brings the callbacks in line with the node's activity and the component's own switch.</summary>
    internal void Refresh()
    {
        if (IsDestroyed)
            return;
        if (!Node.IsActive)
            StopAllRoutines();
        else if (!m_isCreated)
        {
            m_isCreated = true;
            Log.Guard(this, static component => component.OnCreate());
        }
        if (!IsDestroyed)
            SetRunning(Node.IsActive && Enabled);
    }

    internal void Start()
    {
        IsStarted = true;
        Log.Guard(this, static component => component.OnStart());
    }

    internal void MarkDestroyed()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        StopAllRoutines();
        m_subscriptions?.ForEach(static subscription => subscription.Dispose());
        if (m_isCreated)
            Loop.DestroyLater(this);
    }

    internal void FinishDestruction()
    {
        SetRunning(false);
        Log.Guard(this, static component => component.OnDestroy());
    }

    private void SetRunning(bool running)
    {
        if (m_isRunning == running)
            return;
        m_isRunning = running;
        if (running)
        {
            Loop.Add(this);
            Log.Guard(this, static component => component.OnEnable());
        }
        else
        {
            Loop.Remove(this);
            Log.Guard(this, static component => component.OnDisable());
        }
    }

    private SignalBus Signals() =>
        m_container?.Resolve<SignalBus>()
        ?? throw new InvalidOperationException($"{GetType().Name} cannot listen before it is injected.");

    private void Keep(IDisposable subscription) => (m_subscriptions ??= []).Add(subscription);
}

public static class Liveness
{
    /// <summary>Neither null nor destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this Component? component) => component is { IsDestroyed: false };

    /// <summary>Neither null nor destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this Node? node) => node is { IsDestroyed: false };
}
