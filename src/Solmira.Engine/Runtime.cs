using System.Collections.Concurrent;
using System.Globalization;

namespace Solmira.Engine;

/// <summary>
/// One running game: its host, its frame loop and all state that would otherwise be static. Facades such as
/// <see cref="Time"/> and <see cref="Log"/> speak to the runtime that is current on their thread, so several games can
/// live in one process without seeing each other.
/// </summary>
public sealed class Runtime : IDisposable
{
    [ThreadStatic]
    private static Runtime? s_current;
    private static int s_slotCount;

    private readonly List<Action>[] m_phases = [.. Enum.GetValues<FramePhase>().Select(_ => new List<Action>())];
    private readonly ConcurrentQueue<Action> m_posted = new();
    private readonly List<Task> m_tracked = [];
    private readonly List<IDisposable> m_owned = [];
    private object?[] m_slots = new object?[64];
    private bool m_disposed;

    public Runtime(HostServices? host = null)
    {
        Host = host ?? new HostServices();
        ScreenSize = Host.ScreenSize;
        LogHandler = Host.WriteLog;
        Random = new Random(Host.Seed);
        MakeCurrent();
        Components = new ComponentLoop(this);
        Routines = new RoutineRunner(this);
        Scenes = new SceneManager(this);
    }

    /// <summary>Raised for every line that is logged, whatever the <see cref="LogHandler"/> made of it.</summary>
    public event Action<LogEntry>? Logged;
    public event Action<bool>? FocusChanged;
    public event Action<bool>? PauseChanged;
    public event Action? LowMemory;
    public event Action? Quitting;

    public static Runtime Current => s_current ?? throw new InvalidOperationException("No game runs on this thread.");

    public HostServices Host { get; }
    public SceneManager Scenes { get; }

    /// <summary>Receives every line that is logged: the host's writer, until the game puts its own in front.</summary>
    public Action<LogEntry> LogHandler { get; set; }

    /// <summary>The drawing surface's size in pixels; the host keeps it up to date.</summary>
    public Vector2 ScreenSize { get; set; }

    public bool HasFocus { get; private set; } = true;
    public bool IsPaused { get; private set; }

    /// <summary>Set by <see cref="RequestQuit"/>. The host answers by disposing of the runtime.</summary>
    public bool IsQuitRequested { get; private set; }

    /// <summary>Whether <see cref="Hurry"/> was called in the last frame.</summary>
    public bool IsInAHurry { get; private set; }

    internal FrameTime FrameTime { get; } = new();
    internal Random Random { get; }
    internal ComponentLoop Components { get; }
    internal RoutineRunner Routines { get; }

    /// <summary>Makes this the game that the static facades on the calling thread speak to.</summary>
    public void MakeCurrent()
    {
        s_current = this;
        if (!ReferenceEquals(CultureInfo.CurrentCulture, CultureInfo.InvariantCulture))
            CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
    }

    /// <summary>This game's one <typeparamref name="T"/>, made on first use and disposed of with the game.</summary>
    public T Get<T>()
        where T : class, new()
    {
        var index = Slot<T>.Index;
        if (index < m_slots.Length && m_slots[index] is T known)
            return known;

        var made = new T();
        if (index >= m_slots.Length)
            Array.Resize(ref m_slots, index * 2);
        m_slots[index] = made;
        if (made is IFrameSystem system)
            EveryFrame(system.Phase, system.RunFrame);
        if (made is IDisposable disposable)
            m_owned.Add(disposable);
        return made;
    }

    public void EveryFrame(FramePhase phase, Action action) => m_phases[(int)phase].Add(action);

    /// <summary>Runs one frame, <paramref name="realSeconds"/> after the last.</summary>
    public void Step(double realSeconds)
    {
        MakeCurrent();
        (Host.Clock as ManualClock)?.Advance(realSeconds);
        FrameTime.Advance(realSeconds);
        IsInAHurry = false;
        for (var waiting = m_posted.Count; waiting > 0 && m_posted.TryDequeue(out var action); waiting--)
            Log.Guard(action);
        foreach (var phase in m_phases)
            for (var i = 0; i < phase.Count; i++)
                Log.Guard(phase[i]);
    }

    /// <summary>Tells the host that the player is waiting for the next frame's work, so it need not wait for the display.</summary>
    public void Hurry() => IsInAHurry = true;

    /// <summary>Runs an action on the game's thread at the start of the next frame. Safe to call from any thread.</summary>
    public void Post(Action action) => m_posted.Enqueue(action);

    /// <summary>Marks work on another thread, such as a request, that a windowless host waits for between frames.</summary>
    public TTask Track<TTask>(TTask task)
        where TTask : Task
    {
        m_tracked.RemoveAll(static tracked => tracked.IsCompleted);
        m_tracked.Add(task);
        return task;
    }

    /// <summary>Blocks until all tracked work has ended, however it ended; false if it is still running after the timeout.</summary>
    public bool WaitForTrackedWork(TimeSpan timeout)
    {
        if (m_tracked.Count == 0)
            return true;
        if (Task.WaitAny([Task.WhenAll(m_tracked)], timeout) < 0)
            return false;
        m_tracked.Clear();
        return true;
    }

    public void SetFocus(bool hasFocus)
    {
        if (HasFocus == hasFocus)
            return;
        HasFocus = hasFocus;
        Notify(component => component.OnFocusChanged(hasFocus), () => FocusChanged?.Invoke(hasFocus));
    }

    public void SetPaused(bool isPaused)
    {
        if (IsPaused == isPaused)
            return;
        IsPaused = isPaused;
        Notify(component => component.OnPauseChanged(isPaused), () => PauseChanged?.Invoke(isPaused));
    }

    public void ReportLowMemory() => Log.Guard(() => LowMemory?.Invoke());

    public void RequestQuit() => IsQuitRequested = true;

    /// <summary>Quits: raises <see cref="Quitting"/>, tells the components, unloads everything and waits for the storage.</summary>
    public void Dispose()
    {
        if (m_disposed)
            return;
        m_disposed = true;
        Notify(component => component.OnQuit(), () => Quitting?.Invoke());
        Scenes.UnloadAll();
        while (m_owned.Count > 0)
        {
            var last = m_owned[^1];
            m_owned.RemoveAt(m_owned.Count - 1);
            Log.Guard(last.Dispose);
        }
        s_current = null;
    }

    internal void Write(LogEntry entry)
    {
        LogHandler(entry);
        Logged?.Invoke(entry);
    }

    private void Notify(Action<Component> hook, Action raiseEvent)
    {
        MakeCurrent();
        Log.Guard(raiseEvent);
        foreach (var component in Scenes.FindAll<Component>(includeInactive: false))
            if (component.IsActiveAndEnabled)
                Log.Guard(() => hook(component));
    }

    private static class Slot<T>
    {
        public static readonly int Index = Interlocked.Increment(ref s_slotCount);
    }
}
