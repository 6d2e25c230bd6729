namespace Solmira.Common.Core.Wiring;

/// <summary>Makes objects through the scene's container, and tells those that come after the end of loading about it.</summary>
public sealed class TavishInstantiator(Container container, AssetService assetService, ILoadingManager loadingManager)
{
    private readonly TavishFactory m_check = new(loadingManager);

    public T Create<T>(params ReadOnlySpan<object?> arguments) => (T)Create(typeof(T), arguments);

    public object Create(Type type, params ReadOnlySpan<object?> arguments) =>
        m_check.CheckForIOnLoadComplete(container.Create(type, arguments));

    public T AddComponent<T>(Node node, T component, params ReadOnlySpan<object?> arguments)
        where T : Component => m_check.CheckForIOnLoadComplete(container.AddComponent(node, component, arguments));

    public Node Instantiate(Node tree, Node? parent = null) =>
        m_check.CheckForIOnLoadComplete(container.Instantiate(tree, parent));

    public T Instantiate<T>(Node tree, Node? parent = null, params ReadOnlySpan<object?> arguments)
        where T : class => m_check.CheckForIOnLoadComplete(container.Instantiate<T>(tree, parent, arguments));

    /// <returns>Null if there is no template at the path.</returns>
    public Node? Instantiate(string templatePath, Node? parent = null) =>
        assetService.GetTemplate(templatePath) is { } template ? Instantiate(template(), parent) : null;

    /// <returns>Null if there is no template at the path.</returns>
    public T? Instantiate<T>(string templatePath, Node? parent = null, params ReadOnlySpan<object?> arguments)
        where T : class =>
        assetService.GetTemplate(templatePath) is { } template ? Instantiate<T>(template(), parent, arguments) : null;
}
