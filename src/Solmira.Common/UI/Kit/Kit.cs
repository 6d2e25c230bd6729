using Solmira.Common.UI.Raycasting;

namespace Solmira.Common.UI;

/// <summary>
/// The styled pieces from which templates are built. Each call makes a fresh tree; sizes come from layout, and
/// <see cref="Placement"/> has the words to adjust them. A text is given by its key, or handed out for code to fill.
/// </summary>
public static partial class Kit
{
    /// <summary>A root canvas that covers the window and takes the pointer.</summary>
    public static Node Canvas(string sortingLayer, int order, params ReadOnlySpan<Node> children) =>
        new Node("Canvas")
            .With(new Canvas { SortingLayer = sortingLayer, SortingOrder = order }, new FennickGraphicRaycaster())
            .Add(children);

    /// <summary>Covers its parent. Children are centred unless they are anchored.</summary>
    public static Node Screen(params ReadOnlySpan<Node> children) => Stack(children).Named("Screen").Fill();

    public static Node Row(params ReadOnlySpan<Node> children) => Line(Axis.Horizontal, "Row", children);

    public static Node Column(params ReadOnlySpan<Node> children) => Line(Axis.Vertical, "Column", children);

    /// <summary>Children over one another, the last in front.</summary>
    public static Node Stack(params ReadOnlySpan<Node> children) =>
        new Node("Stack").With(new StackLayout()).Add(children);

    /// <summary>Cells as large as the largest child; 0 columns takes as many as fit.</summary>
    public static Node Grid(int columns, params ReadOnlySpan<Node> children) =>
        new Node("Grid")
            .With(
                new GridLayout
                {
                    Columns = columns,
                    Gap = Theme.GAP,
                    Justify = Align.Start,
                }
            )
            .Add(children);

    /// <summary>Takes up the room left in a row or column, which then stretches across its own parent.</summary>
    public static Node Spacer() => new Node("Spacer").Flex();

    public static Node Space(float size) => new Node("Space").Sized(size);

    /// <summary>A window on content that may be longer than the room that <c>Flex</c>, <c>Tall</c> or <c>AtMost</c> gives it.</summary>
    public static Node Scroll(
        Axis axis,
        out ScrollView view,
        Node content,
        bool hasScrollbar = true,
        Color? thumbColor = null
    )
    {
        var isVertical = axis == Axis.Vertical;
        var node = new Node("Scroll").Stretched().Add(content);
        var scrollbar = hasScrollbar ? node.Spawn<Scrollbar>(ScrollTrack(axis, thumbColor ?? Theme.Wood.Base)) : null;
        view = new ScrollView(axis, content) { Scrollbar = scrollbar };
        if (hasScrollbar)
            view.Padding = isVertical ? Edges.Symmetric(24, 0) : new Edges(Bottom: 24);
        if (isVertical)
            content.Find<Layout>()?.Justify = Align.Start;
        return node.With(view, new PointerArea(), new Mask());
    }

    private static Node ScrollTrack(Axis axis, Color thumbColor)
    {
        var thumb = Plate(thumbColor).Named("Thumb").Fill();
        var track = Plate(Theme.Ink.WithAlpha(0.2f))
            .Named("Scrollbar")
            .With(new PointerArea(), new Scrollbar(axis, thumb))
            .Add(thumb)
            .Hidden();
        return axis == Axis.Vertical ? track.Wide(14).Docked(Anchor.Right) : track.Tall(14).Docked(Anchor.Bottom);
    }

    private static Node Line(Axis axis, string name, ReadOnlySpan<Node> children) =>
        new Node(name).With(new LinearLayout(axis) { Gap = Theme.GAP }).Add(children);
}
