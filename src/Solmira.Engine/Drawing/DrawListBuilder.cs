using System.Runtime.InteropServices;

namespace Solmira.Engine.Drawing;

/// <summary>
/// Works out how visuals are shown: all of them, back to front, by walking down the scenes, or a single one by walking
/// up from it.
/// </summary>
internal sealed class DrawListBuilder(Renderer renderer)
{
    // Up to so many moved entries are quicker to walk to their places than the list is to sort.
    private const int FEW = 16;

    private static readonly Comparison<DrawEntry> s_backToFront = (a, b) =>
        a.Order == b.Order ? a.Sequence - b.Sequence : a.Order.CompareTo(b.Order);

    private int m_resorted;

    public List<DrawEntry> Entries { get; } = [];

    public static bool SortsAlone(Visual visual) =>
        visual.Node.FindInParents<Canvas>() is null && visual.Node.FindInParents<SortingGroup>() is null;

    public void NoteResorted(Visual visual)
    {
        visual.IsResorted = true;
        m_resorted++;
    }

    /// <summary>Moves the visuals that have been given another layer or order since the list was last read.</summary>
    public void Reorder()
    {
        if (m_resorted == 0)
            return;
        var entries = CollectionsMarshal.AsSpan(Entries);
        foreach (ref var entry in entries)
            if (entry.Visual.IsResorted)
            {
                entry.Visual.IsResorted = false;
                entry = entry with { Order = renderer.KeyOf(entry.Visual, isOnScreen: false) };
            }

        if (m_resorted > FEW)
            entries.Sort(s_backToFront);
        else
            for (var i = 1; i < entries.Length; i++)
            for (var at = i; at > 0 && s_backToFront(entries[at - 1], entries[at]) > 0; at--)
                (entries[at - 1], entries[at]) = (entries[at], entries[at - 1]);
        m_resorted = 0;
    }

    public void Rebuild(SceneManager scenes)
    {
        m_resorted = 0;
        Entries.Clear();
        Visit(scenes.Active.Root, default);
        if (scenes.Persistent != scenes.Active)
            Visit(scenes.Persistent.Root, default);
        CollectionsMarshal.AsSpan(Entries).Sort(s_backToFront);
    }

    public DrawEntry? EntryOf(Visual visual)
    {
        var context = default(DrawEntry);
        SortingGroup? group = null;
        if (!visual.IsActiveAndEnabled || !Descend(visual.Node, ref context, ref group, out _))
            return null;
        if (!Complete(visual, ref context))
            return null;
        return group is null ? context : context with { Order = renderer.KeyOf(group, isOnScreen: false) };
    }

    /// <summary>A mask cuts what lies below its node, and not the node's own visuals.</summary>
    private static void Apply(Mask? mask, ref DrawEntry context)
    {
        if (mask is null)
            return;
        mask.Outer = context.Mask;
        context = context with { Mask = mask };
    }

    /// <summary>Enters every node from the root down to this one.</summary>
    private bool Descend(Node node, ref DrawEntry context, ref SortingGroup? outermost, out Mask? mask)
    {
        mask = null;
        if (node.Parent is { } parent && !Descend(parent, ref context, ref outermost, out mask))
            return false;
        Apply(mask, ref context);
        var isShown = Enter(node, ref context, out var group, out mask);
        outermost ??= group;
        return isShown;
    }

    /// <param name="context">What the node inherits: an entry that lacks only its visual.</param>
    private void Visit(Node node, DrawEntry context)
    {
        if (!Enter(node, ref context, out var group, out var mask))
            return;

        var start = Entries.Count;
        foreach (var component in node.Components)
        {
            var entry = context;
            if (component is not Visual { IsActiveAndEnabled: true } visual || !Complete(visual, ref entry))
                continue;
            visual.IsResorted = false;
            Entries.Add(entry with { Sequence = Entries.Count });
        }

        Apply(mask, ref context);
        foreach (var child in node.Children)
            Visit(child, context);
        if (group is not null)
            SortAsOne(start, renderer.KeyOf(group, isOnScreen: false));
    }

    /// <summary>False if nothing on or below the node is shown.</summary>
    private bool Enter(Node node, ref DrawEntry context, out SortingGroup? group, out Mask? mask)
    {
        (group, mask) = (null, null);
        if (!node.IsActive)
            return false;

        foreach (var component in node.Components)
            switch (component)
            {
                case Canvas canvas when !canvas.Enabled || !Enter(canvas, ref context):
                    return false;
                case CanvasGroup { IsActiveAndEnabled: true } fade:
                    fade.Outer = context.Group;
                    context = context with { Group = fade };
                    break;
                case Mask { IsActiveAndEnabled: true } found:
                    mask = found;
                    break;
                case SortingGroup { IsActiveAndEnabled: true } found when context.Canvas is null:
                    group = found;
                    break;
            }
        return true;
    }

    /// <summary>False for a world canvas that no camera shows.</summary>
    private bool Enter(Canvas canvas, ref DrawEntry context)
    {
        if (context.Canvas is null)
        {
            var isOnScreen = canvas.Space == CanvasSpace.Screen;
            var camera = isOnScreen ? null : renderer.CameraFor(canvas.Node);
            context = context with { Canvas = canvas, Camera = camera, Order = renderer.KeyOf(canvas, isOnScreen) };
            return isOnScreen || camera is not null;
        }
        if (canvas.OverrideSorting)
            context = context with { Order = renderer.KeyOf(canvas, context.Order.IsOnScreen), Mask = null };
        context = context with { Canvas = canvas };
        return true;
    }

    /// <summary>False for a visual of the world that no camera shows.</summary>
    private bool Complete(Visual visual, ref DrawEntry entry)
    {
        entry = entry with { Visual = visual };
        if (entry.Canvas is not null)
            return true;
        entry = entry with
        {
            Camera = renderer.CameraFor(visual.Node),
            Order = renderer.KeyOf(visual, isOnScreen: false),
        };
        return entry.Camera is not null;
    }

    private void SortAsOne(int start, SortKey order)
    {
        var members = CollectionsMarshal.AsSpan(Entries)[start..];
        members.Sort(s_backToFront);
        for (var i = 0; i < members.Length; i++)
            members[i] = members[i] with { Order = order, Sequence = start + i };
    }
}
