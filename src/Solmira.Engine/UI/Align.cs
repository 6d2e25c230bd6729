namespace Solmira.Engine.UI;

/// <summary>Where something lies in the room that it is given. The start is the left, or the top.</summary>
public enum Align
{
    Start,
    Center,
    End,
    Stretch,
}

/// <summary>A direction, numbered like the members of a <see cref="Vector2"/>.</summary>
public enum Axis
{
    Horizontal,
    Vertical,
}

internal static class AlignExtensions
{
    /// <summary>How much of the room left over comes before the aligned thing.</summary>
    public static float Offset(this Align align, float spare) =>
        align switch
        {
            Align.Start => 0,
            Align.End => spare,
            _ => spare / 2,
        };
}
