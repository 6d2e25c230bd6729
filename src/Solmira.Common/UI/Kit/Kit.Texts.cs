namespace Solmira.Common.UI;

public static partial class Kit
{
    private const float READING_WIDTH = 780;

    /// <summary>A text that code fills. Body styles wrap; bold ones stay on one line and shrink when room is short.</summary>
    public static Node Text(TextStyle style, out Label label)
    {
        var wraps = style.Weight == FontWeight.SemiBold;
        label = new Label
        {
            Style = style,
            Wrap = wraps,
            ShrinkToFit = !wraps,
        };
        return new Node("Text").With(label).AtMost(wraps ? READING_WIDTH : float.PositiveInfinity);
    }

    public static Node Text(TextStyle style, string key, out Label label) =>
        Text(style, out label).With(new I18NText(key));

    public static Node Text(TextStyle style, string key) => Text(style, key, out _);

    /// <summary>A text that is the same in every language, such as "x2".</summary>
    public static Node Verbatim(TextStyle style, string text) => Text(style, out _).Saying(text);

    /// <summary>A text that a player wrote, in which tags mean nothing.</summary>
    public static Node PlayerText(TextStyle style, out Label label) =>
        Text(style, out label).Set<Label>(made => made.Literal = true);

    public static Node Heading(string key) => Text(Theme.Heading, key);

    public static Node Heading(out Label label) => Text(Theme.Heading, out label);

    public static Node Body(string key) => Text(Theme.Body, key);

    public static Node Body(out Label label) => Text(Theme.Body, out label);

    public static Node Caption(string key) => Text(Theme.Caption, key);

    public static Node Caption(out Label label) => Text(Theme.Caption, out label);

    public static Node Number(out Label label) => Text(Theme.Number, out label);

    /// <summary>
    /// A title on a ribbon: gold for what has been won, red for danger, and blue for all else. As the first child of a
    /// dialog, it lies across the frame.
    /// </summary>
    public static Node Title(out Label label, ButtonStyle style = ButtonStyle.Secondary) =>
        Stack(Text(Theme.Title, out label))
            .Named("Title")
            .With(new Image { Sprite = Theme.Piece("ribbon", style) }, new Ribbon())
            .Padded(new Edges(84, 0, 84, 26))
            .Tall(116)
            .AtLeast(472);

    public static Node Title(string key, ButtonStyle style = ButtonStyle.Secondary) =>
        Title(out var label, style).Localized(label, key);

    private static Node Localized(this Node piece, Label label, string key)
    {
        label.Node.With(new I18NText(key));
        return piece;
    }

    private sealed class Ribbon : Component;
}
