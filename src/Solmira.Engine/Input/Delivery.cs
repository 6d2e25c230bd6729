namespace Solmira.Engine.Input;

/// <summary>Finds the handlers of pointer events and calls them.</summary>
internal static class Delivery
{
    /// <summary>The nearest node, from <paramref name="start"/> upwards, with an enabled handler of a kind.</summary>
    public static Node? Nearest<THandler>(Node? start)
    {
        for (var node = start; node is not null; node = node.Parent)
            foreach (var component in node.Components)
                if (component is THandler && component.IsActiveAndEnabled)
                    return node;
        return null;
    }

    public static void Send<THandler>(Node? node, PointerEvent pointer, Action<THandler, PointerEvent> call)
    {
        for (var i = 0; node is not null && i < node.Components.Count; i++)
            if (node.Components[i] is THandler handler and Component { IsActiveAndEnabled: true })
                Log.Guard((handler, pointer, call), static sent => sent.call(sent.handler, sent.pointer));
    }
}
