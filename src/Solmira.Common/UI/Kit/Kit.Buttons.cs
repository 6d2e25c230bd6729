using Solmira.Common.Core.Audio;
using Solmira.Common.UI.Raycasting;

namespace Solmira.Common.UI;

public static partial class Kit
{
    private const float BUTTON_HEIGHT = 104;

    private static readonly AudioEvent s_click = new("play_ui_click");

    public static Node Button(ButtonStyle style, string key, out Button button) =>
        Button(style, out button, Text(Theme.Number, key)).Named(key);

    public static Node Button(ButtonStyle style, out Button button, out Label label) =>
        Button(style, out button, Number(out label));

    /// <summary>A button with any row on its face, such as an icon and a price.</summary>
    public static Node Button(ButtonStyle style, out Button button, params ReadOnlySpan<Node> content) =>
        Row(content).Gap(Theme.SMALL_GAP).AsButton(style, out button, scale: 1, side: 36).AtLeast(240, BUTTON_HEIGHT);

    /// <summary>The one large action of a screen.</summary>
    public static Node MainButton(ButtonStyle style, string key, out Button button) =>
        MainButton(style, out button, Text(Theme.Huge, key)).Named(key);

    public static Node MainButton(ButtonStyle style, out Button button, params ReadOnlySpan<Node> content) =>
        Row(content).Gap(Theme.SMALL_GAP).AsButton(style, out button, scale: 1.3f, side: 36).AtLeast(320, 144);

    public static Node SmallButton(ButtonStyle style, string key, out Button button) =>
        SmallButton(style, out button, Caption(key)).Named(key);

    public static Node SmallButton(ButtonStyle style, out Button button, params ReadOnlySpan<Node> content) =>
        Row(content).Gap(Theme.SMALL_GAP).AsButton(style, out button, scale: 0.8f, side: 32).AtLeast(160, 84);

    public static Node IconButton(ButtonStyle style, string icon, out Button button, float size = BUTTON_HEIGHT) =>
        Stack(Icon(icon, size * 0.62f))
            .AsButton(style, out button, MathF.Min(1, size / BUTTON_HEIGHT), side: 0)
            .Named(icon)
            .Sized(size, size * 1.06f);

    /// <summary>A menu entry: a picture above a word.</summary>
    public static Node TileButton(ButtonStyle style, Node picture, string key, out Button button) =>
        Column(picture, Caption(key))
            .Gap(-6)
            .Justified(Align.End)
            .AsButton(style, out button, scale: 1.1f, side: 12)
            .Named(key)
            .Tall(148)
            .AtLeast(156);

    /// <summary>The red cross on the top right corner of its parent.</summary>
    public static Node CloseButton(out Button button) =>
        Tappable(out button, Picture("kit/close"))
            .Named("Close")
            .With(new PaleWhileLocked())
            .Pinned(Anchor.TopRight, -20, -22);

    /// <summary>
    /// For a button that each click turns to something else, such as the next in a row: the second half of a double click
    /// is then no answer.
    /// </summary>
    public static Node AskingAnew(this Node button)
    {
        button.Get<Button>().Clicked += button.AppearAnew;
        return button;
    }

    /// <summary>What a button is heard by that is not built here.</summary>
    public static SoundClickButton ClickSound() => new(s_click);

    /// <summary>Makes a button of anything: a card, a picture, an entry. It swells under the pointer.</summary>
    public static Node Tappable(out Button button, Node content) =>
        Stack(content.Stretched())
            .Named(content.Name)
            .With(new PointerArea(), button = new Button(), new PressScale(content), ClickSound());

    /// <summary>Has the whole card take clicks for whichever of its buttons it shows.</summary>
    public static Node ClickedAsAWhole(this Node card, params Button[] buttons) =>
        card.With(new PointerArea(), new WholeCard(buttons));

    // The padding centres the content on the face, above the lip and the shadow.
    private static Node AsButton(this Node node, ButtonStyle style, out Button button, float scale, float side)
    {
        var faces = Theme.Faces(style);
        var image = new Image
        {
            Sprite = faces.Normal,
            SpriteScale = scale,
            IsPointerTarget = true,
        };
        var face = new ButtonFace(faces, 8 * scale);
        return node.Named("Button")
            .With(image, button = new Button(), face, new GreyWhileLocked(face), ClickSound())
            .Padded(new Edges(side * scale, 4 * scale, side * scale, 22 * scale));
    }
}
