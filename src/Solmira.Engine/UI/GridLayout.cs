/*
 * Measuring and arranging both get the cell size and column count for a width from Plan, and turn
 * counts into lengths with Span, so the two agree. The base class gathers Items and takes off the
 * padding before it calls either.
 */
namespace Solmira.Engine.UI;

/// <summary>Equal cells, filled row by row from the top left. A last row that is not full follows <see cref="Layout.Align"/>.</summary>
public sealed class GridLayout : Layout
{
    /// <summary>Cells to a row; 0 takes as many as fit.</summary>
    public int Columns
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Null makes the cells as large as the largest child.</summary>
    public Vector2? CellSize
    {
        get;
        set => Change(ref field, value);
    }

    protected override Vector2 MeasureItems(float availableWidth)
    {
        if (Items.Count == 0)
            return default;
        var (cell, columns) = Plan(availableWidth);
        return new Vector2(Span(cell.X, Math.Min(columns, Items.Count)), Span(cell.Y, Rows(columns)));
    }

    protected override void ArrangeItems(Rect area)
    {
        var (cell, columns) = Plan(area.Width);
        // Comes after the columns are chosen, so the cells fill the width exactly, even over a set
        // CellSize.
        if (Align == Align.Stretch)
            cell.X = WidthOfOne(area.Width, columns);
        var top = area.Max.Y - Justify.Offset(area.Height - Span(cell.Y, Rows(columns)));
        for (var i = 0; i < Items.Count; i++)
        {
            var (row, column) = Math.DivRem(i, columns);
            // With 7 items in 3 columns the last row counts 7 - 6 = 1, and Align shifts that one
            // cell. Stretched rows count as full, so the last starts at the left.
            var inRow = Align == Align.Stretch ? columns : Math.Min(columns, Items.Count - row * columns);
            var left = area.Min.X + Align.Offset(area.Width - Span(cell.X, inRow));
            PlaceInCell(
                Items[i],
                new Rect(left + column * (cell.X + Gap), top - Span(cell.Y, row + 1), cell.X, cell.Y),
                AlignOf(Items[i], Axis.Horizontal, Align.Stretch),
                AlignOf(Items[i], Axis.Vertical, Align.Stretch)
            );
        }
    }

    private (Vector2 Cell, int Columns) Plan(float width)
    {
        var cell = CellSize ?? default;
        if (CellSize is null)
            foreach (var item in Items)
                cell = Vector2.Max(cell, Measure(item, WidthOfOne(width, Math.Max(1, Columns))));
        if (Columns > 0)
            return (cell, Columns);
        // The 0.01 keeps rounding from losing a column that just fits: width 320, cells of 100 and
        // a gap of 10 give 330.01 / 110, so 3. An unbounded width puts all items in one row.
        var fitting = float.IsFinite(width) ? (int)((width + Gap + 0.01f) / MathF.Max(1, cell.X + Gap)) : Items.Count;
        return (cell, Math.Max(1, fitting));
    }

    /// <summary>
    /// Division rounded up: 7 items in 3 columns give 9 / 3 = 3 rows.
    /// </summary>
    private int Rows(int columns) => (Items.Count + columns - 1) / columns;

    /// <summary>
    /// There is one gap fewer than cells: 3 cells of 100 with a gap of 10 span 320.
    /// </summary>
    private float Span(float cell, int count) => count * (cell + Gap) - Gap;

    private float WidthOfOne(float width, int columns) => MathF.Max(0, (width + Gap) / columns - Gap);
}
