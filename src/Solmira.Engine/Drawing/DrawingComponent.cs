namespace Solmira.Engine.Drawing;

/// <summary>A component that shapes the draw list, which is rebuilt when one is switched or re-sorted.</summary>
public abstract class DrawingComponent : Component
{
    protected override void OnEnable() => InvalidateDrawList();

    protected override void OnDisable() => InvalidateDrawList();

    private protected void Resort<T>(ref T stored, T value)
    {
        if (Changes(ref stored, value))
            InvalidateDrawList();
    }

    /// <summary>Stores a value. True if that makes a difference to the draw list.</summary>
    private protected bool Changes<T>(ref T stored, T value)
    {
        var isNew = !EqualityComparer<T>.Default.Equals(stored, value);
        stored = value;
        return isNew && IsActiveAndEnabled;
    }

    private static void InvalidateDrawList() => Runtime.Current.Get<Renderer>().Invalidate();
}

/// <summary>Something with a place in the drawing order: first by layer, then by order, then as in the hierarchy.</summary>
public abstract class SortedComponent : DrawingComponent
{
    /// <summary>One of <see cref="Renderer.SortingLayers"/>.</summary>
    public string SortingLayer
    {
        get;
        set => Reorder(ref field, value);
    } = Renderer.DEFAULT_LAYER;

    public int SortingOrder
    {
        get;
        set => Reorder(ref field, value);
    }

    private void Reorder<T>(ref T stored, T value)
    {
        if (Changes(ref stored, value))
            Runtime.Current.Get<Renderer>().NoteResorted(this);
    }
}

/// <summary>Makes everything below its node sort as one; inside it the layers and orders count among themselves.</summary>
public sealed class SortingGroup : SortedComponent;
