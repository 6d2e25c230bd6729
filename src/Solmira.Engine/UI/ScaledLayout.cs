namespace Solmira.Engine.UI;

/// <summary>Shows its child larger or smaller than it was designed, and smaller still if the room is short.</summary>
public sealed class ScaledLayout(float scale) : Layout
{
    public float Scale
    {
        get;
        set => Change(ref field, value);
    } = scale;

    protected override Vector2 MeasureItems(float availableWidth)
    {
        var size = Items.Count == 0 ? default : Measure(Items[0]) * Scale;
        return size.X > availableWidth ? size * (availableWidth / size.X) : size;
    }

    protected override void ArrangeItems(Rect area)
    {
        foreach (var item in Items)
        {
            var size = Measure(item);
            var room = area.Size / Vector2.Max(size, Vector2.One);
            item.LocalScale = new Vector2(MathF.Min(Scale, MathF.Min(room.X, room.Y)));
            Place(item, Rect.Around(area.Center, size));
        }
    }
}
