namespace Solmira.Engine.UI;

/// <summary>Lays its children over one another, the last in front, and is as large as the largest.</summary>
public sealed class StackLayout : Layout
{
    protected override Vector2 MeasureItems(float availableWidth)
    {
        var size = Vector2.Zero;
        foreach (var item in Items)
            size = Vector2.Max(size, Measure(item, availableWidth));
        return size;
    }

    protected override void ArrangeItems(Rect area)
    {
        foreach (var item in Items)
            PlaceInCell(item, area, AlignOf(item, Axis.Horizontal, Align), AlignOf(item, Axis.Vertical, Justify));
    }
}
