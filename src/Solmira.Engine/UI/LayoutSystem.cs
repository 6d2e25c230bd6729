/*
 * Nodes whose layout is stale wait in a queue as roots, found by climbing for as long as a parent
 * places the node. Once a frame each root that still qualifies is fitted to its content and
 * arranged; Rebuild does the same at once for one node, and for the anchored nodes below it. While
 * a root runs, m_current holds it, so that resizes caused by layout do not queue it again.
 */
using Solmira.Engine.Drawing;

namespace Solmira.Engine.UI;

/// <summary>Remembers which trees need layout and runs it for them once a frame.</summary>
internal sealed class LayoutSystem : IFrameSystem
{
    private readonly Queue<Node> m_waiting = new();
    private readonly HashSet<Node> m_queued = [];
    private Node? m_current;

    public FramePhase Phase => FramePhase.Layout;

    public void RunFrame()
    {
        while (m_waiting.TryDequeue(out var node))
        {
            // Taken out before it runs, so that an invalidation raised by the run itself can queue
            // the node again.
            m_queued.Remove(node);
            if (node.IsActive && !Layout.IsPlacedByParent(node))
                Run(node);
        }
    }

    public void Invalidate(Node node)
    {
        var root = ForgetUpwards(node);
        if (m_queued.Add(root))
            m_waiting.Enqueue(root);
    }

    /// <summary>A resize calls for layout unless layout caused it.</summary>
    public void NoteResized(Node node)
    {
        // During a run, the root and the nodes placed by a parent change size because of it; an
        // anchored node that stretches along still needs a run of its own.
        if (m_current is null || (node != m_current && !Layout.IsPlacedByParent(node)))
            Invalidate(node);
    }

    public void Rebuild(Node node)
    {
        ForgetDownwards(node);
        Run(ForgetUpwards(node));
        RunAnchoredBelow(node);
    }

    private static Node ForgetUpwards(Node node)
    {
        Layout.Of(node)?.Forget();
        return Layout.IsPlacedByParent(node) ? ForgetUpwards(node.Parent!) : node;
    }

    private static void ForgetDownwards(Node node)
    {
        Layout.Of(node)?.Forget();
        Layout.Of(node)?.ForgetPlaces();
        foreach (var child in node.Children)
            ForgetDownwards(child);
    }

    private static void FitToContent(Node node)
    {
        var stretched = node.AnchorMax - node.AnchorMin;
        if (stretched is { X: not 0, Y: not 0 } || !SizesItself(node))
            return;
        // A stretched width is given by the anchors, so the content is measured at that width to
        // find its height.
        var size = Layout.Measure(node, stretched.X == 0 ? float.PositiveInfinity : node.Size.X);
        node.SizeDelta = new Vector2(
            stretched.X == 0 ? size.X : node.SizeDelta.X,
            stretched.Y == 0 ? size.Y : node.SizeDelta.Y
        );
    }

    private static bool SizesItself(Node node) =>
        node.Find<LayoutPart>() is not null
        && node.Find<LayoutItem>() is not { IsSizedByAnchors: true }
        && !(node.Find<Canvas>() is { Space: CanvasSpace.Screen } canvas && canvas.Root == canvas);

    private void RunAnchoredBelow(Node node)
    {
        foreach (var child in node.Children)
        {
            if (!child.IsActiveSelf)
                continue;
            if (!Layout.IsPlacedByParent(child))
                Run(child);
            RunAnchoredBelow(child);
        }
    }

    private void Run(Node root)
    {
        // Restored afterwards rather than cleared, so that a run started inside another leaves the
        // outer one marked.
        var outer = m_current;
        m_current = root;
        try
        {
            FitToContent(root);
            Layout.Of(root)?.Arrange();
        }
        finally
        {
            m_current = outer;
        }
    }
}
