namespace Solmira.Common.UI;

public static partial class Kit
{
    private const float ICON_SIZE = 64;

    /// <summary>One of art/icons by its name, or any picture by its full key, fitted into a square.</summary>
    public static Node Icon(string name, float size = ICON_SIZE) => Icon(name, out _, size);

    public static Node Icon(string name, out Image image, float size = ICON_SIZE) =>
        Picture(name.Contains('/') ? name : $"icons/{name}", out image).Sized(size);

    /// <summary>A square for a picture that code sets; empty until then.</summary>
    public static Node Icon(out Image image, float size = ICON_SIZE) => Picture(out image).Named("Icon").Sized(size);

    /// <summary>At its own size unless it is given another, into which it is fitted.</summary>
    public static Node Picture(string art) => Picture(art, out _);

    public static Node Picture(string art, out Image image)
    {
        image = new Image { Sprite = Art.Get(art), Mode = ImageMode.Fit };
        return new Node(art[(art.LastIndexOf('/') + 1)..]).With(image, new LayoutItem());
    }

    public static Node Picture(out Image image) =>
        new Node("Picture").With(image = new Image { Mode = ImageMode.Fit }, new LayoutItem());

    /// <summary>Covers its parent, cropped as needed, and stops the pointer.</summary>
    public static Node Backdrop(string art) =>
        new Node("Backdrop")
            .With(
                new Image
                {
                    Sprite = Art.Get(art),
                    Mode = ImageMode.Cover,
                    IsPointerTarget = true,
                }
            )
            .Fill(-2); // Snapping the picture to whole pixels must not bare an edge of the window.

    /// <summary>Darkens and shields all that lies behind a dialog.</summary>
    public static Node Scrim() =>
        new Node("Scrim").With(new Image { Color = Theme.Scrim, IsPointerTarget = true }).Fill();

    /// <summary>A scrim that can be clicked.</summary>
    public static Node Scrim(out Button button) => Scrim().With(button = new Button());

    /// <summary>A soft line across a column.</summary>
    public static Node Divider() => Plate(Theme.Ink.WithAlpha(0.15f)).Named("Divider").Tall(4).Stretched();

    /// <summary>A white outline just outside its parent, to mark it as chosen.</summary>
    public static Node Highlight() => Sliced("kit/highlight").Named("Highlight").Fill(-12);

    /// <summary>A window with round corners and an ink rim, which cuts off what reaches out of it.</summary>
    public static Node Framed(params ReadOnlySpan<Node> children) =>
        Stack(Stack(children).With(new Mask { CornerRadius = 22 }).Stretched(), Sliced("kit/frame").Fill(-3))
            .Named("Framed");

    /// <summary>A portrait in a ring.</summary>
    public static Node Avatar(out Image portrait, float size = 104) =>
        Stack(
                Picture("kit/disc").Tinted(Theme.Secondary.Light).Fill(size * 0.06f),
                Stack(Picture(out portrait).Fill()).With(new Mask { CornerRadius = size }).Fill(size * 0.06f),
                Picture("kit/ring").Fill()
            )
            .Named("Avatar")
            .Sized(size);

    /// <summary>A skill's picture in its round golden frame.</summary>
    public static Node Skill(ButtonStyle style, out Image icon, float size = 112) =>
        Stack(Icon(out icon, size * 0.64f))
            .Named("Skill")
            .With(new Image { Sprite = Theme.Piece("skill", style), Mode = ImageMode.Fit })
            .Sized(size);

    /// <summary>A row of stars, or of other marks, of which the first <see cref="MarkRow.Value"/> are lit.</summary>
    public static Node Marks(int count, out MarkRow marks, float size = 56) =>
        Row([.. Enumerable.Range(0, count).Select(place => Icon(out _, size).Named($"Mark {place + 1}"))])
            .Named("Marks")
            .Gap(0)
            .With(marks = new MarkRow());

    /// <summary>A picture in a frame of its grade, with an amount on a tag below.</summary>
    public static Node Item(out ItemSlot slot) => ItemSlot.Template().Out(out slot);

    /// <summary>A hero's card, 168x216; ornaments reach a little beyond that.</summary>
    public static Node Card(out CardFace card) => CardFace.Template().Out(out card);

    private static Node Sliced(string art) =>
        new Node(art[(art.LastIndexOf('/') + 1)..]).With(new Image { Sprite = Art.Get(art) });
}
