namespace Solmira.Engine.UI;

/// <summary>
/// What a node asks of the layout that holds it. Where no layout places it, the node takes its preferred size by
/// itself, on each axis that its anchors do not stretch.
/// </summary>
public sealed class LayoutItem : LayoutPart
{
    /// <summary>A fixed width, which is neither stretched nor squeezed.</summary>
    public float? Width
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>A fixed height, which is not stretched.</summary>
    public float? Height
    {
        get;
        set => Change(ref field, value);
    }

    public Vector2 MinSize
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Limits the size that the node asks for; stretching and <see cref="Flex"/> may still give it more.</summary>
    public Vector2 MaxSize
    {
        get;
        set => Change(ref field, value);
    } = new(float.PositiveInfinity);

    /// <summary>The node's share of the room that the others leave along a row or column.</summary>
    public float Flex
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Overrides the layout's <see cref="Layout.Align"/> for this node.</summary>
    public Align? Align
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Leaves the node to its anchors.</summary>
    public bool IgnoreLayout
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Leaves the size to the anchors even while they meet, as they do in an empty bar.</summary>
    public bool IsSizedByAnchors { get; set; }

    internal float? Fixed(Axis axis) => axis == Axis.Horizontal ? Width : Height;
}
