using Solmira.Hosting.Seeing;

namespace Solmira.Driving;

/// <summary>
/// What a step aims at: a visible text, a node's name, "x,y" in pixels from the top left, or the node or component
/// itself. Each converts by itself.
/// </summary>
public sealed class Target
{
    private readonly string m_wording;
    private readonly Func<Sight, Sighting?> m_find;

    private Target(string wording, Func<Sight, Sighting?> find) => (m_wording, m_find) = (wording, find);

    public static implicit operator Target(string text) =>
        text.Split(',') is [var left, var top] && IsCoordinate(left, out var x) && IsCoordinate(top, out var y)
            ? new Int2(x, y)
            : new Target($"\"{text}\"", sight => sight.Find(text));

    public static implicit operator Target(Int2 point) =>
        new(
            $"{point.X},{point.Y}",
            _ =>
                Sight.IsOnScreen(Sight.ToScreen(point))
                    ? new Sighting(Runtime.Current.Scenes.Active.Root, null, point, Reach.Tappable)
                    : null
        );

    public static implicit operator Target(Node node) => new($"[{node.Path}]", sight => sight.Examine(node));

    public static implicit operator Target(Component component) => component.Node;

    public Sighting? In(Sight sight) => m_find(sight);

    public override string ToString() => m_wording;

    // "1,000" is a number on the screen and not a place.
    private static bool IsCoordinate(string text, out int value) =>
        int.TryParse(text, out value) && text == value.ToString();
}
