using System.Runtime.InteropServices;

namespace Solmira.Engine.Drawing;

/// <summary>Walks the scenes and puts their visuals in order, back to front.</summary>
internal sealed class DrawListBuilder(Renderer renderer)
{
    private static readonly Comparison<DrawEntry> s_backToFront = (a, b) =>
        a.Order == b.Order ? a.Sequence - b.Sequence : a.Order.CompareTo(b.Order);

    public List<DrawEntry> Entries { get; } = [];
    public List<DrawEntry> PointerTargets { get; } = [];

    public void Rebuild(SceneManager scenes)
    {
        Entries.Clear();
        PointerTargets.Clear();
        Visit(scenes.Active.Root, default);
        if (scenes.Persistent != scenes.Active)
            Visit(scenes.Persistent.Root, default);
        CollectionsMarshal.AsSpan(Entries).Sort(s_backToFront);
        for (var i = 0; i < Entries.Count; i++)
        {
            Entries[i].Visual.DrawIndex = i;
            if (Entries[i].Visual.IsPointerTarget)
                PointerTargets.Add(Entries[i]);
        }
    }

    /// <param name="context">What the node inherits: an entry that lacks only its visual.</param>
    private void Visit(Node node, DrawEntry context)
    {
        if (!node.IsActive)
            return;

        SortingGroup? group = null;
        Mask? mask = null;
        foreach (var component in node.Components)
            switch (component)
            {
                case Canvas canvas when !canvas.Enabled || !Enter(canvas, ref context):
                    return;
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

        var start = Entries.Count;
        foreach (var component in node.Components)
            if (component is Visual { IsActiveAndEnabled: true } visual)
                Add(visual, context);

        if (mask is not null)
        {
            mask.Outer = context.Mask;
            context = context with { Mask = mask };
        }
        foreach (var child in node.Children)
            Visit(child, context);
        if (group is not null)
            SortAsOne(start, renderer.KeyOf(group, isOnScreen: false));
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

    private void Add(Visual visual, DrawEntry context)
    {
        if (context.Canvas is null)
        {
            if (renderer.CameraFor(visual.Node) is not { } camera)
                return;
            context = context with { Camera = camera, Order = renderer.KeyOf(visual, isOnScreen: false) };
        }
        Entries.Add(context with { Visual = visual, Sequence = Entries.Count });
    }

    private void SortAsOne(int start, SortKey order)
    {
        var members = CollectionsMarshal.AsSpan(Entries)[start..];
        members.Sort(s_backToFront);
        for (var i = 0; i < members.Length; i++)
            members[i] = members[i] with { Order = order, Sequence = start + i };
    }
}
