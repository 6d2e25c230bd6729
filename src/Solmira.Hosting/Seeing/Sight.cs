using System.Text.RegularExpressions;

namespace Solmira.Hosting.Seeing;

/// <summary>A look at the current game's screen, good for one frame: what a player could read and tap there.</summary>
public sealed class Sight
{
    private readonly SceneManager m_scenes = Runtime.Current.Scenes;
    private readonly List<DrawEntry> m_drawn =
    [
        .. Runtime.Current.Get<Renderer>().DrawList.Where(entry => entry.IsShown && entry.Visual is not PointerArea),
    ];

    /// <summary>Every text that is drawn, back to front.</summary>
    public IEnumerable<Sighting> Texts => TextsThat(_ => true);

    /// <summary>Everything that the pointer can get at.</summary>
    public IEnumerable<Sighting> Controls =>
        PointerTargets.All().Select(target => new Sighting(target.Node, null, ToPixel(target.Point), ReachOf(target)));

    /// <summary>What has a shape in the world but leaves the pointer to a node above it, as the things on a map do.</summary>
    public IEnumerable<Sighting> Things =>
        from collider in m_scenes.FindAll<Collider>()
        let middle = Canvas.WorldToScreen(collider.Node, collider.Bounds.Center)
        where IsOnScreen(middle) && PointerTargets.Taker(collider.Node) != collider.Node
        select new Sighting(collider.Node, null, ToPixel(middle), Reach.Plain);

    /// <summary>The game's screen point, Y up, for a pixel of a picture.</summary>
    public static Vector2 ToScreen(Int2 pixel) => new(pixel.X, Runtime.Current.ScreenSize.Y - pixel.Y);

    public static bool IsOnScreen(Vector2 point) => new Rect(Vector2.Zero, Runtime.Current.ScreenSize).Contains(point);

    /// <summary>
    /// The best match for a whole text or a node's name ("Ancestor/Name" narrows it), and failing those for words of a
    /// text. Of several, the easiest to tap wins, and then the first.
    /// </summary>
    public Sighting? Find(string wanted)
    {
        var names = wanted.Split('/');
        var named = m_scenes
            .Active.Root.Descendants()
            .Concat(m_scenes.Persistent.Root.Descendants())
            .Where(node => node.IsActive && IsNamed(node, names));
        return Best(
                TextsThat(text => text.Equals(wanted, StringComparison.OrdinalIgnoreCase)).Concat(named.Select(Examine))
            ) ?? Best(TextsThat(text => ContainsWords(text, wanted)));
    }

    /// <summary>Null if nothing of the node is on the screen.</summary>
    public Sighting? Examine(Node node) =>
        node.IsActive && MiddleOf(node) is { } middle ? Examine(node, null, middle) : null;

    /// <summary>The texts, then the controls, one a line.</summary>
    public override string ToString() => string.Join('\n', Texts.Concat(Controls));

    private IEnumerable<Sighting> TextsThat(Func<string, bool> matches) =>
        from entry in m_drawn
        let text = (entry.Visual as Label)?.PlainText.ReplaceLineEndings(" ").Trim()
        where !string.IsNullOrEmpty(text) && matches(text)
        select Examine(entry.Visual.Node, text, entry.ScreenRect.Center);

    private Sighting Examine(Node node, string? text, Vector2 middle)
    {
        if (PointerTargets.PointOn(node) is { } point && PointerTargets.Taker(HitAt(point)) is { } taker)
            return new Sighting(node, text, ToPixel(point), ReachOf(new PointerTarget(taker, point)));

        var hit = HitAt(middle);
        var reach =
            hit is not null && IsDrawnOver(hit, node) ? Reach.Covered
            : PointerTargets.Taker(node) is not null ? Reach.Locked
            : Reach.Plain;
        return new Sighting(node, text, ToPixel(middle), reach, hit);
    }

    private Vector2? MiddleOf(Node node)
    {
        var shape = node.Find<Collider>()?.Bounds ?? node.Find<PointerArea>()?.Bounds;
        if (shape is { } bounds && Canvas.WorldToScreen(node, bounds.Center) is var middle && IsOnScreen(middle))
            return middle;

        var areas = m_drawn.Where(entry => entry.Visual.Node.IsWithin(node)).Select(entry => entry.ScreenRect).ToList();
        if (areas.Count > 0)
            return areas.Aggregate((all, area) => all.Union(area)).Center;
        return null;
    }

    private bool IsDrawnOver(Node hit, Node node) =>
        m_drawn.FindLastIndex(entry => entry.Visual.Node == hit)
        > m_drawn.FindLastIndex(entry => entry.Visual.Node.IsWithin(node));

    private static Sighting? Best(IEnumerable<Sighting?> found) => found.OfType<Sighting>().MinBy(one => one.Reach);

    private static Node? HitAt(Vector2 point) => Pointer.NodesAt(point).FirstOrDefault();

    private static Reach ReachOf(PointerTarget target) =>
        target.IsUsable && !Runtime.Current.Get<InputSystem>().WouldStray(target.Point) ? Reach.Tappable : Reach.Locked;

    private static Int2 ToPixel(Vector2 point) =>
        new((int)MathF.Round(point.X), (int)MathF.Round(Runtime.Current.ScreenSize.Y - point.Y));

    private static bool IsNamed(Node node, ReadOnlySpan<string> names)
    {
        if (node.Name != names[^1])
            return false;
        for (var above = node.Parent; above is not null && names.Length > 1; above = above.Parent)
            if (IsNamed(above, names[..^1]))
                return true;
        return names.Length == 1;
    }

    private static bool ContainsWords(string text, string words) =>
        text.Contains(words, StringComparison.OrdinalIgnoreCase)
        && Regex.IsMatch(text, $@"(?<!\w){Regex.Escape(words)}(?!\w)", RegexOptions.IgnoreCase);
}
