namespace Solmira.Engine.Scenes;

/// <summary>Holds the one active scene and the objects that outlive it, and switches scenes between frames.</summary>
public sealed class SceneManager
{
    private readonly Dictionary<string, Action<Scene>> m_known = new(StringComparer.OrdinalIgnoreCase);
    private readonly ComponentLoop m_loop;
    private SceneLoad? m_pending;

    internal SceneManager(Runtime runtime)
    {
        m_loop = runtime.Components;
        Persistent = new Scene("Persistent", new Container(), this, m_loop);
        Persistent.Build(static _ => { });
        Active = new Scene("Empty", new Container(Persistent.Container), this, m_loop);
        Active.Build(static _ => { });
        runtime.EveryFrame(FramePhase.SceneSwitch, SwitchIfAsked);
        runtime.EveryFrame(FramePhase.Ticks, Tick);
    }

    /// <summary>Raised when a scene's container is built and its components are created, before they start.</summary>
    public event Action<Scene>? SceneLoaded;

    /// <summary>Raised just before the active scene is torn down for another.</summary>
    public event Action<Scene>? SceneUnloading;

    /// <summary>Raised when a switch has thrown. The old scene is gone by then, so a listener should load another.</summary>
    public event Action<SceneLoad>? LoadFailed;

    public Scene Active { get; private set; }

    /// <summary>Holds the nodes that are kept across loads. Its container is the project container.</summary>
    public Scene Persistent { get; }

    /// <summary>Changes whenever a node is added, moved in its tree, switched, given another layer or destroyed.</summary>
    public long HierarchyVersion { get; internal set; }

    /// <summary>Sets up the project container and the objects that last for the whole run.</summary>
    public void BuildProject(Action<Scene> compose) => Persistent.Build(compose);

    /// <param name="name">What <see cref="Load"/> knows the scene by.</param>
    /// <param name="compose">Installs the scene's services and adds its objects.</param>
    public void Register(string name, Action<Scene> compose) => m_known[name] = compose;

    public bool Has(string name) => m_known.ContainsKey(name);

    /// <summary>Replaces the active scene at the start of the next frame. A later request supersedes this one.</summary>
    public SceneLoad Load(string name, bool allowActivation = true)
    {
        var load = new SceneLoad(name) { AllowActivation = allowActivation };
        if (!Has(name))
        {
            load.Finish(new InvalidOperationException($"There is no scene \"{name}\"."));
            return load;
        }
        m_pending?.Finish(new OperationCanceledException($"\"{name}\" is loaded instead."));
        return m_pending = load;
    }

    /// <summary>The first component of a type in the active scene, or else among the kept objects.</summary>
    public T? Find<T>(bool includeInactive = false)
        where T : class =>
        Active.Root.FindInChildren<T>(includeInactive) ?? Persistent.Root.FindInChildren<T>(includeInactive);

    public List<T> FindAll<T>(bool includeInactive = false)
        where T : class
    {
        var found = Active.Root.FindAll<T>(includeInactive);
        Persistent.Root.Collect(found, includeInactive);
        return found;
    }

    public Node? FindByTag(string tag) => ActiveNodes().FirstOrDefault(node => node.Tag == tag);

    public Node? FindByName(string name) => ActiveNodes().FirstOrDefault(node => node.Name == name);

    internal void UnloadAll()
    {
        Active.Unload();
        Persistent.Unload();
    }

    private IEnumerable<Node> ActiveNodes() =>
        Active.Root.Descendants().Concat(Persistent.Root.Descendants()).Where(node => node.IsActive);

    private void Tick()
    {
        Persistent.Container.Tickables.Tick();
        Active.Container.Tickables.Tick();
    }

    private void SwitchIfAsked()
    {
        if (m_pending is not { AllowActivation: true } load)
            return;
        m_pending = null;
        try
        {
            SceneUnloading?.Invoke(Active);
            Active.Unload();
            Active = new Scene(load.Name, new Container(Persistent.Container), this, m_loop);
            Active.Build(m_known[load.Name]);
            SceneLoaded?.Invoke(Active);
            m_loop.StartNewComponents();
            load.Finish(null);
        }
        catch (Exception exception)
        {
            load.Finish(exception);
            LoadFailed?.Invoke(load);
            throw;
        }
    }
}

/// <summary>A scene switch that has been asked for.</summary>
public sealed class SceneLoad(string name)
{
    public string Name => name;

    /// <summary>The switch waits while this is false.</summary>
    public bool AllowActivation { get; set; }
    public bool IsDone { get; private set; }

    /// <summary>Why the load failed, if it did.</summary>
    public Exception? Error { get; private set; }

    internal void Finish(Exception? error) => (IsDone, Error) = (true, error);
}
