/*
 * Places items one after another along the axis, with gaps between them. Measuring and arranging
 * both start with MeasureLengths, which fills m_lengths in the order of Items. ShareOut then
 * overwrites those entries in place: it squeezes a row that is too long and gives flexible items
 * the spare room. It relies on fresh lengths, so MeasureLengths has to come first.
 */
namespace Solmira.Engine.UI;

/// <summary>A row from left to right, or a column from top to bottom.</summary>
public sealed class LinearLayout(Axis axis) : Layout
{
    private readonly List<float> m_lengths = [];

    public bool IsReversed
    {
        get;
        set => Change(ref field, value);
    }

    private bool IsRow => axis == Axis.Horizontal;
    /// <summary>
    /// Three items have two gaps; the lower bound keeps an empty layout from having a gap of minus
    /// one.
    /// </summary>
    private float Gaps => Gap * Math.Max(0, Items.Count - 1);

    internal override bool Grows(Axis along)
    {
        if (along != axis)
            return false;
        foreach (var child in Node.Children)
            if (child.IsActiveSelf && FlexOf(child) > 0)
                return true;
        return false;
    }

    protected override Vector2 MeasureItems(float availableWidth)
    {
        var length = MeasureLengths(availableWidth);
        if (IsRow && length > availableWidth)
            length = ShareOut(availableWidth);

        // Heights in a row are measured at the lengths just settled, because a squeezed item may
        // wrap and grow taller.
        var breadth = 0f;
        for (var i = 0; i < Items.Count; i++)
            breadth = MathF.Max(
                breadth,
                IsRow ? Measure(Items[i], m_lengths[i]).Y : Measure(Items[i], availableWidth).X
            );
        return IsRow ? new Vector2(length, breadth) : new Vector2(breadth, length);
    }

    protected override void ArrangeItems(Rect area)
    {
        var room = area.Size[(int)axis];
        MeasureLengths(area.Width);
        // Once a flexible item has taken the spare room, ShareOut returns the whole room and
        // Justify has nothing left to distribute.
        var offset = Justify.Offset(room - ShareOut(room));
        for (var step = 0; step < Items.Count; step++)
        {
            var i = IsReversed ? Items.Count - 1 - step : step;
            var (item, length) = (Items[i], m_lengths[i]);
            if (IsRow)
            {
                var cell = new Rect(area.Min.X + offset, area.Min.Y, length, area.Height);
                PlaceInCell(item, cell, Align.Stretch, AlignOf(item, Axis.Vertical, Align));
            }
            else
            {
                // Y points up, so a column counts down from the top: with the top at 100, an
                // offset of 10 and a length of 30, the cell spans 60 to 90.
                var cell = new Rect(area.Min.X, area.Max.Y - offset - length, area.Width, length);
                PlaceInCell(item, cell, AlignOf(item, Axis.Horizontal, Align), Align.Stretch);
            }
            offset += length + Gap;
        }
    }

    private static float FlexOf(Node item) => item.Find<LayoutItem>() is { IgnoreLayout: false } asked ? asked.Flex : 0;

    /// <summary>Notes each item's preferred length; returns the total at which every flexible share is large enough.</summary>
    private float MeasureLengths(float availableWidth)
    {
        m_lengths.Clear();
        float rigid = Gaps,
            shares = 0,
            perShare = 0;
        foreach (var item in Items)
        {
            var (length, flex) = (Measure(item, availableWidth)[(int)axis], FlexOf(item));
            m_lengths.Add(length);
            shares += flex;
            if (flex > 0)
                perShare = MathF.Max(perShare, length / flex);
            else
                rigid += length;
        }
        // Preferred lengths of 100 at flex 1 and 60 at flex 2 need 100 and 30 per share; the
        // larger counts, so with 50 of rigid length the total is 50 + 3 * 100 = 350.
        return rigid + shares * perShare;
    }

    /// <summary>Gives the flexible items what the others leave of the room; returns the length that is then used.</summary>
    private float ShareOut(float room)
    {
        float used = Gaps,
            shares = 0;
        for (var i = 0; i < Items.Count; i++)
        {
            shares += FlexOf(Items[i]);
            used += FlexOf(Items[i]) > 0 ? 0 : m_lengths[i];
        }
        // Only a row is squeezed; a column that is too long keeps its lengths and overflows.
        if (IsRow && used > room)
            used -= Squeeze(used - room);

        // A room of 300 with 60 used leaves 240, which flex 1 and flex 2 split into 80 and 160.
        // Without spare room, flexible items shrink to zero.
        var spare = shares > 0 ? MathF.Max(0, room - used) : 0;
        for (var i = 0; i < Items.Count; i++)
            if (FlexOf(Items[i]) is > 0 and var flex)
                m_lengths[i] = spare * flex / shares;
        return used + spare;
    }

    /// <summary>Narrows the widest items first, so that a long text wraps and a short one beside it stays whole.</summary>
    private float Squeeze(float excess)
    {
        var taken = 0f;
        while (excess - taken > 0.01f)
        {
            var (widest, count) = WidestBelow(float.PositiveInfinity);
            if (widest <= 0)
                break;
            // Stops at the next width down, or earlier if the excess runs out. For 200 and 100
            // with an excess of 120, the first pass narrows 200 to 100, and the second takes the
            // last 20 from both, leaving 90 each.
            var narrowed = MathF.Max(WidestBelow(widest).Length, widest - (excess - taken) / count);
            for (var i = 0; i < Items.Count; i++)
                if (CanSqueeze(Items[i]) && m_lengths[i] == widest)
                    m_lengths[i] = narrowed;
            // Rounding can swallow a tiny step, and the loop would then never end.
            if (narrowed == widest)
                break;
            taken += (widest - narrowed) * count;
        }
        return taken;
    }

    /// <summary>
    /// Yields zero for both values when nothing qualifies, which makes zero the floor for
    /// narrowing.
    /// </summary>
    private (float Length, int Count) WidestBelow(float limit)
    {
        (float Length, int Count) widest = default;
        for (var i = 0; i < Items.Count; i++)
            if (CanSqueeze(Items[i]) && m_lengths[i] < limit && m_lengths[i] >= widest.Length)
                widest = (m_lengths[i], m_lengths[i] == widest.Length ? widest.Count + 1 : 1);
        return widest;
    }

    /// <summary>
    /// Flexible items are left out because ShareOut counts none of their length as used and sets it
    /// afterwards.
    /// </summary>
    private static bool CanSqueeze(Node item) =>
        item.Find<LayoutItem>() is { Width: null, Flex: 0 } or null && item.Find<ILayoutElement>() is not null;
}
