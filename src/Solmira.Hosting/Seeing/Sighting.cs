namespace Solmira.Hosting.Seeing;

/// <summary>What would become of a tap.</summary>
public enum Reach
{
    /// <summary>It would arrive.</summary>
    Tappable,

    /// <summary>It does not take the pointer.</summary>
    Plain,

    /// <summary>It is disabled, the pointer is filtered away from it, or it has only just come under the last click.</summary>
    Locked,

    /// <summary>Something else is drawn over it and takes the pointer first.</summary>
    Covered,
}

/// <summary>Something on the screen.</summary>
/// <param name="Text">Null for what is not a text.</param>
/// <param name="Point">Where to tap it, in pixels from the top left as in a screenshot.</param>
/// <param name="Obstacle">What takes the pointer in its place.</param>
public sealed record Sighting(Node Node, string? Text, Int2 Point, Reach Reach, Node? Obstacle = null)
{
    private const int NAMES_SHOWN = 3;

    /// <summary>Also true for a plain caption, such as "Tap to continue", where something else takes the tap.</summary>
    public bool CanBeTapped =>
        Reach == Reach.Tappable || (Reach == Reach.Plain && PointerTargets.Taker(Obstacle) is not null);

    /// <summary>One line: reach, position, text in quotes, and the end of the node's path.</summary>
    public override string ToString()
    {
        var path = string.Join('/', Node.Path.Split('/').TakeLast(NAMES_SHOWN));
        var text = Text is null ? "" : $"\"{Text}\" ";
        return $"{Reach.ToString().ToLowerInvariant(), -8} {$"{Point.X},{Point.Y}", -9} {text}[{path}]";
    }
}
