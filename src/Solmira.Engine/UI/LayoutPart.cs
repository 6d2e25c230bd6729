namespace Solmira.Engine.UI;

/// <summary>A component that takes part in layout, and asks for a new one when it or its surroundings change.</summary>
public abstract class LayoutPart : Component
{
    protected override void OnEnable() => Invalidate();

    protected internal override void OnLayoutInvalidated() => Invalidate();

    protected internal override void OnRectChanged() => Runtime.Current.Get<LayoutSystem>().NoteResized(Node);

    protected void Change<T>(ref T stored, T value)
    {
        if (EqualityComparer<T>.Default.Equals(stored, value))
            return;
        stored = value;
        Node?.InvalidateLayout();
    }

    protected void Invalidate() => Runtime.Current.Get<LayoutSystem>().Invalidate(Node);
}
