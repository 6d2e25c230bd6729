namespace Solmira.Engine.Scenes;

// Searches go depth first: a node's own components, then each child's tree in sibling order. They match by class or
// interface. What has been destroyed has left its tree, but a dying node still finds its own parts.
public sealed partial class Node
{
    /// <summary>The node's first component of a type, or null.</summary>
    public T? Find<T>()
        where T : class
    {
        foreach (var component in m_components)
            if (component is T match)
                return match;
        return null;
    }

    /// <summary>The node's first component of a type, which must be there.</summary>
    public T Get<T>()
        where T : class => Find<T>() ?? throw new InvalidOperationException($"\"{Path}\" has no {typeof(T).Name}.");

    public T GetOrAdd<T>()
        where T : Component, new() => Find<T>() ?? AddComponent(new T());

    /// <summary>The nearest component of a type on this node or above it.</summary>
    public T? FindInParents<T>()
        where T : class => Find<T>() ?? Parent?.FindInParents<T>();

    /// <summary>The first component of a type on this node or below it.</summary>
    public T? FindInChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (Find<T>() is { } own)
            return own;
        foreach (var child in m_children)
            if ((includeInactive || child.IsActiveSelf) && child.FindInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    /// <summary>Every component of a type on this node or below it.</summary>
    public List<T> FindAll<T>(bool includeInactive = false)
        where T : class
    {
        List<T> found = [];
        Collect(found, includeInactive);
        return found;
    }

    /// <summary>Appends what <see cref="FindAll{T}"/> finds to a list that the caller reuses.</summary>
    public void Collect<T>(List<T> found, bool includeInactive = false)
        where T : class
    {
        foreach (var component in m_components)
            if (component is T match && !component.IsDestroyed)
                found.Add(match);
        foreach (var child in m_children)
            if (includeInactive || child.IsActiveSelf)
                child.Collect(found, includeInactive);
    }

    /// <summary>The first node of that name below this one, active or not.</summary>
    public Node? FindChild(string childName) => Descendants().FirstOrDefault(node => node.Name == childName);

    public IEnumerable<Node> Descendants()
    {
        foreach (var child in m_children)
        {
            yield return child;
            foreach (var descendant in child.Descendants())
                yield return descendant;
        }
    }
}
