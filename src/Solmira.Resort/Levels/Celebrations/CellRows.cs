namespace Solmira.Resort.Levels.Celebrations;

/// <summary>Lays the cells of a grid in one row, or in two as soon as one would have to be scrolled.</summary>
/// <param name="largest">The scale of a row that has room for it.</param>
/// <param name="makeRoom">Is told whether there are two rows. Without it there is only ever one.</param>
internal sealed class CellRows(ScrollView view, float width, float largest, Action<bool>? makeRoom) : Component
{
    private const float SMALLEST = 0.72f;
    private const float SMALLEST_OF_TWO = 0.6f;

    /// <summary>How much larger one row may be than two.</summary>
    private const float GAIN_OF_ONE = 1.3f;
    private const int LONGEST_ROW = 6;
    private const float GAP = 12;

    /// <summary>Leaves room for the tags on the second row.</summary>
    private const float GAP_OF_TWO = 28;

    private int m_count = -1;

    protected override void OnLateUpdate()
    {
        var count = view.Content.Children.Count(static cell => cell.IsActiveSelf);
        if (count == m_count)
            return;
        m_count = count;
        var areTwo = makeRoom is not null && count > LONGEST_ROW;
        var grid = view.Content.Get<GridLayout>();
        (grid.Columns, grid.Gap) = areTwo ? ((count + 1) / 2, GAP_OF_TWO) : (Math.Max(1, count), GAP);
        makeRoom?.Invoke(areTwo);

        var fitting = width / Layout.Measure(view.Content).X;
        var scale = areTwo
            ? Math.Clamp(fitting, SMALLEST_OF_TWO, largest / GAIN_OF_ONE)
            : Math.Clamp(fitting, SMALLEST, largest);
        Node.Parent!.Get<ScaledLayout>().Scale = scale;
        Node.Wide(width / scale);
    }
}
