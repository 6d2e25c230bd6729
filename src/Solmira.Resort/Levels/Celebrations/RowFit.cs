namespace Solmira.Resort.Levels.Celebrations;

/// <summary>Makes a row's cells smaller, as far as they can still be read, before the row has to scroll.</summary>
internal sealed class RowFit(ScrollView row, float width) : Component
{
    public const float LARGEST = 0.79f;
    private const float SMALLEST = 0.72f;

    protected override void OnLateUpdate()
    {
        var holder = Node.Parent!.Get<ScaledLayout>();
        var scale = Math.Clamp(width / Layout.Measure(row.Content).X, SMALLEST, LARGEST);
        if (scale == holder.Scale)
            return;
        holder.Scale = scale;
        Node.Wide(width / scale);
    }
}
