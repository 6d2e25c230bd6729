namespace Solmira.Engine.Scenes;

/// <summary>A tree of nodes and the container that serves them. Both end together when the scene is unloaded.</summary>
public sealed class Scene
{
    private readonly SceneManager m_manager;

    internal Scene(string name, Container container, SceneManager manager, ComponentLoop loop)
    {
        (Name, Container, m_manager, Loop) = (name, container, manager, loop);
        Root = Node.RootOf(this);
        container.BindInstance(this);
    }

    public string Name { get; }
    public Container Container { get; }

    /// <summary>The parent of the scene's top-level nodes.</summary>
    public Node Root { get; }

    /// <summary>How many frames a second are enough for the scene. A window that its display paces follows that instead.</summary>
    public double? TargetFrameRate { get; set; }

    public QualityLevel Quality { get; set; } = QualityLevel.High;

    /// <summary>While true, nodes that join wait for their injection until all installers have run.</summary>
    internal bool IsBuilding { get; private set; }
    internal ComponentLoop Loop { get; }

    public Scene Install(params ReadOnlySpan<IInstaller> installers)
    {
        Container.Install(installers);
        return this;
    }

    public Scene Add(params ReadOnlySpan<Node> nodes)
    {
        Root.Add(nodes);
        return this;
    }

    /// <summary>Installers first; then injection, eager services, component creation and the initialisables.</summary>
    internal void Build(Action<Scene> compose)
    {
        IsBuilding = true;
        compose(this);
        Root.InjectTree(Container);
        Container.CreateEagerServices();
        Root.InjectTree(Container);
        IsBuilding = false;
        Root.ActivateChildren();
        Container.InitializeServices();
    }

    internal void Unload()
    {
        Root.Destroy();
        Loop.FinishDestruction();
        Container.Dispose();
        MarkChanged();
    }

    internal void MarkChanged() => m_manager.HierarchyVersion++;
}

/// <summary>How much decoration a scene shows. Texts and all that a player acts on are the same at every level.</summary>
public enum QualityLevel
{
    Low,
    Medium,
    High,
}
