namespace Solmira.Engine.Drawing;

// What a text field needs. Indices count the characters of Text; places are in the node's space.
public sealed partial class Label
{
    /// <summary>The caret before a character, or after the last: a rectangle as high as the line and of no width.</summary>
    public Rect CaretAt(int index)
    {
        var letters = Placed().Letters;
        var at = 0;
        while (at < letters.Length - 1 && letters[at].Index < index)
            at++;
        var box = letters[at].Box;
        return box with { Size = new Vector2(0, box.Height) };
    }

    /// <summary>The caret position nearest to a point, on the nearest line.</summary>
    public int IndexAt(Vector2 localPoint)
    {
        var nearest = (Down: float.MaxValue, Across: float.MaxValue, Index: 0);
        foreach (ref readonly var letter in Placed().Letters)
        {
            var box = letter.Box;
            var candidate = (MathF.Abs(box.Center.Y - localPoint.Y), MathF.Abs(box.Min.X - localPoint.X), letter.Index);
            if (candidate.CompareTo(nearest) < 0)
                nearest = candidate;
        }
        return nearest.Index;
    }
}
