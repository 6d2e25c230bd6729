namespace Solmira.Engine.Drawing;

/// <summary>A component that shapes the draw list, which is rebuilt when one is switched or re-sorted.</summary>
public abstract class DrawingComponent : Component
{
    protected override void OnEnable() => InvalidateDrawList();

    protected override void OnDisable() => InvalidateDrawList();

    private protected void Resort<T>(ref T stored, T value)
    {
        if (EqualityComparer<T>.Default.Equals(stored, value))
            return;
        stored = value;
        if (IsActiveAndEnabled)
            InvalidateDrawList();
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
        set => Resort(ref field, value);
    } = Renderer.DEFAULT_LAYER;

    public int SortingOrder
    {
        get;
        set => Resort(ref field, value);
    }
}

/// <summary>Makes everything below its node sort as one; inside it the layers and orders count among themselves.</summary>
public sealed class SortingGroup : SortedComponent;
