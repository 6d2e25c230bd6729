namespace Solmira.Engine.Scenes;

/// <summary>
/// An object of a scene: a place in a tree, with components that give it looks and behaviour. A new node is detached,
/// and its components get no callbacks; when its tree joins a scene they are injected, created and enabled at once.
/// </summary>
public sealed partial class Node(string name = "Node")
{
    public const string DEFAULT_LAYER = "Default";

    /// <summary>The pointer passes through the colliders of a node on this layer.</summary>
    public const string IGNORE_RAYCAST_LAYER = "Ignore Raycast";

    private readonly List<Node> m_children = [];
    private readonly List<Component> m_components = [];
    private int m_appearances;

    public string Name { get; set; } = name;
    public string? Tag { get; set; }

    /// <summary>The layer by which cameras and raycasters pick the node. Children do not inherit it.</summary>
    public string Layer
    {
        get;
        set
        {
            field = value;
            Scene?.MarkChanged();
        }
    } = DEFAULT_LAYER;

    /// <summary>The scene that the node's tree belongs to; null while it is detached.</summary>
    public Scene? Scene { get; private set; }
    public Node? Parent { get; private set; }
    public ListView<Node> Children => m_children;
    public ListView<Component> Components => m_components;

    /// <summary>The node's own switch, whatever its parents say.</summary>
    public bool IsActiveSelf { get; private set; } = true;

    /// <summary>Whether the node is in a scene, and it and all its parents are switched on.</summary>
    public bool IsActive { get; private set; }

    /// <summary>True from the call of <see cref="Destroy"/> on the node or a parent.</summary>
    public bool IsDestroyed { get; private set; }

    /// <summary>The node's place among its parent's children. Later siblings are drawn in front.</summary>
    public int SiblingIndex
    {
        get => Parent?.m_children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null || !Parent.m_children.Remove(this))
                return;
            Parent.m_children.Insert(Math.Clamp(value, 0, Parent.m_children.Count), this);
            Parent.ChildrenChanged();
        }
    }

    /// <summary>Changes whenever the node, or one that it lies in, appears or has something new to ask.</summary>
    internal int Appearances => m_appearances + (Parent?.Appearances ?? 0);

    public string Path => Parent?.Parent is null ? Name : $"{Parent.Path}/{Name}";

    /// <summary>Adds components and returns the node.</summary>
    public Node With(params ReadOnlySpan<Component> components)
    {
        foreach (var component in components)
            AddComponent(component);
        return this;
    }

    public T AddComponent<T>(T component)
        where T : Component
    {
        component.Attach(this);
        m_components.Add(component);
        if (Scene is { IsBuilding: false })
        {
            component.InjectOnce(Scene.Container);
            component.Refresh();
        }
        return component;
    }

    /// <summary>Appends children and returns the node.</summary>
    public Node Add(params ReadOnlySpan<Node> children)
    {
        foreach (var child in children)
            child.SetParent(this);
        return this;
    }

    /// <summary>Appends a fresh tree and returns its <typeparamref name="T"/>: <c>list.Spawn&lt;Card&gt;(Card.Template())</c>.</summary>
    public T Spawn<T>(Node tree)
        where T : class
    {
        tree.SetParent(this);
        return tree.FindInChildren<T>(includeInactive: true)
            ?? throw new InvalidOperationException($"\"{tree.Name}\" holds no {typeof(T).Name}.");
    }

    /// <param name="parent">The new parent; null is the top level of the active scene.</param>
    /// <param name="keepWorldPose">Whether the node stays where it is seen, instead of keeping its local values.</param>
    public void SetParent(Node? parent, bool keepWorldPose = false)
    {
        parent ??= Runtime.Current.Scenes.Active.Root;
        if (parent == Parent || IsDestroyed)
            return;
        if (parent.IsWithin(this))
            throw new InvalidOperationException($"\"{Name}\" cannot become its own descendant.");

        var pose = keepWorldPose ? CapturePose() : (WorldPose?)null;
        Parent?.RemoveChild(this);
        Parent = parent;
        parent.m_children.Add(this);
        RefreshRect();
        if (pose is { } kept)
            RestorePose(kept);

        if (parent.IsDestroyed)
            Destroy();
        else if (parent.Scene is { } scene)
            Join(scene);
        else if (Scene is { IsBuilding: false })
            RefreshActivity(this);
        parent.ChildrenChanged();
    }

    public void SetActive(bool active)
    {
        if (IsActiveSelf == active)
            return;
        IsActiveSelf = active;
        if (Scene is { IsBuilding: false })
            RefreshActivity(this);
        Parent?.ChildrenChanged();
    }

    /// <summary>
    /// For a node that stays while what it asks changes: a click that was meant for what it said before is no answer.
    /// </summary>
    public void AppearAnew() => m_appearances++;

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    /// <summary>Moves the node out of its scene, so that it outlives scene loads.</summary>
    public Node KeepAcrossScenes()
    {
        SetParent(Runtime.Current.Scenes.Persistent.Root);
        return this;
    }

    /// <summary>Whether the node is <paramref name="ancestor"/> or lies below it.</summary>
    public bool IsWithin(Node ancestor) => this == ancestor || Parent?.IsWithin(ancestor) == true;

    /// <summary>
    /// Takes the node out of its parent's children and out of searches at once. Its components are disabled and
    /// destroyed at the end of the frame, so whatever is running on them can finish.
    /// </summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        MarkDestroyed();
        Parent?.RemoveChild(this);
    }

    public void DestroyChildren()
    {
        // A destroyed node keeps its children, which are destroyed already.
        while (!IsDestroyed && m_children.Count > 0)
            m_children[^1].Destroy();
    }

    public override string ToString() => Path;

    internal static Node RootOf(Scene scene) => new(scene.Name) { Scene = scene, IsActive = true };

    internal void RemoveComponent(Component component) => m_components.Remove(component);

    /// <summary>Injects the components of the tree that have not been injected yet.</summary>
    internal void InjectTree(Container container, ReadOnlySpan<object?> arguments = default)
    {
        for (var i = 0; i < m_components.Count; i++)
            m_components[i].InjectOnce(container, arguments);
        for (var i = 0; i < m_children.Count; i++)
            m_children[i].InjectTree(container, arguments);
    }

    /// <summary>Wakes the trees that were added while the scene was being built.</summary>
    internal void ActivateChildren() => RefreshActivity([.. m_children]);

    /// <summary>Settles which nodes of the trees are active, and only then runs the callbacks, parents first.</summary>
    private void RefreshActivity(params ReadOnlySpan<Node> trees)
    {
        var affected = Scene!.Loop.RentList();
        foreach (var tree in trees)
            tree.UpdateActivity(affected);
        foreach (var component in affected)
            component.Refresh();
        Scene.Loop.ReturnList(affected);
    }

    private void UpdateActivity(List<Component> affected)
    {
        var active = IsActiveSelf && !IsDestroyed && Parent is { IsActive: true };
        if (active == IsActive)
            return;
        IsActive = active;
        if (active)
            AppearAnew();
        affected.AddRange(m_components);
        foreach (var child in m_children)
            child.UpdateActivity(affected);
    }

    private void Join(Scene scene)
    {
        var isNew = Scene != scene;
        if (isNew)
            SetScene(scene);
        if (scene.IsBuilding)
            return;
        if (isNew)
            InjectTree(scene.Container);
        RefreshActivity(this);
    }

    private void SetScene(Scene scene)
    {
        Scene = scene;
        foreach (var child in m_children)
            child.SetScene(scene);
    }

    private void MarkDestroyed()
    {
        IsDestroyed = true;
        IsActive = false;
        foreach (var component in m_components)
            component.MarkDestroyed();
        foreach (var child in m_children)
            child.MarkDestroyed();
    }

    private void RemoveChild(Node child)
    {
        m_children.RemoveAt(m_children.LastIndexOf(child));
        ChildrenChanged();
    }

    private void ChildrenChanged()
    {
        Scene?.MarkChanged();
        Notify(static component => component.OnChildrenChanged());
    }

    private void Notify(Action<Component> hook)
    {
        for (var i = 0; i < m_components.Count; i++)
            if (m_components[i].IsActiveAndEnabled)
                Log.Guard(m_components[i], hook);
    }
}
