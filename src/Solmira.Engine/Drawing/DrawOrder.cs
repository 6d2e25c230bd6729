namespace Solmira.Engine.Drawing;

/// <summary>Orders two visuals of the same <see cref="SortKey"/> as the draw list does, without building the list.</summary>
internal static class DrawOrder
{
    public static bool IsInFront(Visual visual, Visual other)
    {
        var shared = visual.Node;
        while (shared is not null && !other.Node.IsWithin(shared))
            shared = shared.Parent;
        if (shared is null)
            return visual.Node.Scene == Runtime.Current.Scenes.Persistent;

        // Inside one sorting group, the members' own keys still count.
        var byKey = KeyBelow(shared, visual).CompareTo(KeyBelow(shared, other));
        return byKey == 0 ? BranchBelow(shared, visual.Node) > BranchBelow(shared, other.Node) : byKey > 0;
    }

    private static SortKey KeyBelow(Node ancestor, Visual visual)
    {
        var sorter = (SortedComponent?)visual.Node.FindInParents<Canvas>()?.Sorter ?? visual;
        for (var node = visual.Node; node != ancestor; node = node.Parent!)
            if (node.Find<SortingGroup>() is { Enabled: true } group && node.FindInParents<Canvas>() is null)
                sorter = group;
        return Runtime.Current.Get<Renderer>().KeyOf(sorter, isOnScreen: false);
    }

    private static int BranchBelow(Node ancestor, Node node) =>
        node == ancestor ? -1
        : node.Parent == ancestor ? node.SiblingIndex
        : BranchBelow(ancestor, node.Parent!);
}
