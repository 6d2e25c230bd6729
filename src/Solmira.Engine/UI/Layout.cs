namespace Solmira.Engine.UI;

/// <summary>
/// Sizes and places the children of its node. It runs at the end of a frame in which something changed, or at once on
/// <see cref="Rebuild"/>. A child is moved only when its place changes, so a tween or a drag on it is left alone.
/// </summary>
public abstract class Layout : LayoutPart, ILayoutElement
{
    private readonly List<Node> m_items = [];
    private readonly Dictionary<Node, Vector2> m_places = [];
    private (float Width, Vector2 Size)? m_lastMeasure;
    private (float Width, Vector2 Size)? m_earlierMeasure;
    private Rect? m_arrangedRect;

    public Edges Padding
    {
        get;
        set => Change(ref field, value);
    }

    public float Gap
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Where the children lie across a row or column, or from side to side in a stack or grid.</summary>
    public Align Align
    {
        get;
        set => Change(ref field, value);
    } = Align.Center;

    /// <summary>Where the children lie along a row or column, or from top to bottom in a stack or grid.</summary>
    public Align Justify
    {
        get;
        set => Change(ref field, value);
    } = Align.Center;

    /// <summary>The children that are switched on and not left to their anchors.</summary>
    protected ListView<Node> Items => m_items;

    /// <summary>Lays out a node's tree and the layouts that hold it now, and puts every child back in its place.</summary>
    public static void Rebuild(Node node) => Runtime.Current.Get<LayoutSystem>().Rebuild(node);

    /// <summary>The size that a node would like when it may be <paramref name="availableWidth"/> wide.</summary>
    public static Vector2 Measure(Node node, float availableWidth = float.PositiveInfinity)
    {
        if (node.Find<LayoutItem>() is not { } item)
            return ContentSize(node, availableWidth) ?? node.Size;
        if (item is { Width: { } width, Height: { } height })
            return new Vector2(width, height);

        var limit = item.Width ?? MathF.Max(item.MinSize.X, MathF.Min(availableWidth, item.MaxSize.X));
        var size = Vector2.Max(item.MinSize, Vector2.Min(item.MaxSize, ContentSize(node, limit) ?? default));
        return new Vector2(item.Width ?? size.X, item.Height ?? size.Y);
    }

    public Vector2 PreferredSize(float availableWidth)
    {
        // An inactive tree is not told of changes, so nothing remembered about it can be trusted.
        if (!IsActiveAndEnabled)
            Forget();
        if (m_lastMeasure?.Width == availableWidth)
            return m_lastMeasure.Value.Size;
        if (m_earlierMeasure?.Width == availableWidth)
            return m_earlierMeasure.Value.Size;

        GatherItems();
        var size = MeasureItems(MathF.Max(0, availableWidth - Padding.Total.X)) + Padding.Total;
        (m_earlierMeasure, m_lastMeasure) = (m_lastMeasure, (availableWidth, size));
        return size;
    }

    internal static Layout? Of(Node? node) => node?.Find<Layout>() is { Enabled: true } layout ? layout : null;

    internal static bool IsPlacedByParent(Node node) => Of(node.Parent) is not null && !IsIgnored(node);

    internal void Forget() => (m_lastMeasure, m_earlierMeasure, m_arrangedRect) = (null, null, null);

    internal void ForgetPlaces() => m_places.Clear();

    internal void Arrange()
    {
        if (m_arrangedRect == Node.Rect)
            return;
        m_arrangedRect = Node.Rect;
        GatherItems();
        ArrangeItems(Padding.Shrink(Node.Rect));
        for (var i = 0; i < m_items.Count; i++)
            Of(m_items[i])?.Arrange();
    }

    /// <summary>Whether the layout has children that would use any room it is given along an axis.</summary>
    internal virtual bool Grows(Axis axis) => false;

    protected abstract Vector2 MeasureItems(float availableWidth);

    protected abstract void ArrangeItems(Rect area);

    // While it was switched off, a child may have come back from another layout.
    protected override void OnEnable()
    {
        ForgetPlaces();
        base.OnEnable();
    }

    protected internal override void OnChildrenChanged()
    {
        ForgetPlaces();
        Invalidate();
    }

    protected static float? FixedSize(Node item, Axis axis) => item.Find<LayoutItem>()?.Fixed(axis);

    /// <summary>How an item lies on an axis on which the layout would give it <paramref name="usual"/>.</summary>
    protected static Align AlignOf(Node item, Axis axis, Align usual)
    {
        var align = item.Find<LayoutItem>()?.Align ?? (Of(item)?.Grows(axis) == true ? Align.Stretch : usual);
        if (align != Align.Stretch || FixedSize(item, axis) is null)
            return align;
        return usual == Align.Stretch ? Align.Center : usual;
    }

    /// <summary>Places an item in a cell, at its preferred size unless it is stretched or has flexible parts that can give way.</summary>
    protected void PlaceInCell(Node item, Rect cell, Align horizontal, Align vertical)
    {
        var size = Measure(item, cell.Width);
        if (horizontal == Align.Stretch)
            size.X = cell.Width;
        if (vertical == Align.Stretch)
            size.Y = cell.Height;
        else if (Of(item)?.Grows(Axis.Vertical) == true && FixedSize(item, Axis.Vertical) is null)
            size.Y = MathF.Min(size.Y, cell.Height);
        var spare = cell.Size - size;
        Place(
            item,
            new Rect(cell.Min + new Vector2(horizontal.Offset(spare.X), spare.Y - vertical.Offset(spare.Y)), size)
        );
    }

    protected void Place(Node item, Rect place)
    {
        item.Size = place.Size;
        var anchored = place.At(item.Pivot) - (item.LocalPosition - item.AnchoredPosition);
        if (m_places.TryGetValue(item, out var last) && Vector2.DistanceSquared(last, anchored) < 1e-4f)
            return;
        m_places[item] = anchored;
        item.AnchoredPosition = anchored;
    }

    private static bool IsIgnored(Node node) => node.Find<LayoutItem>() is { IgnoreLayout: true };

    // A layout speaks for its node even when a picture behind it has a size of its own.
    private static Vector2? ContentSize(Node node, float availableWidth) =>
        (Of(node) ?? node.Find<ILayoutElement>())?.PreferredSize(availableWidth);

    private void GatherItems()
    {
        m_items.Clear();
        foreach (var child in Node.Children)
            if (child.IsActiveSelf && !IsIgnored(child))
                m_items.Add(child);
    }
}
