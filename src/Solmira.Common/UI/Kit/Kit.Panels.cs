using Solmira.Common.UI.Raycasting;

namespace Solmira.Common.UI;

public static partial class Kit
{
    private const float RIBBON_OVERHANG = 48;

    /// <summary>A column in a wooden frame. Put a <c>Title</c> first and a <c>CloseButton</c> anywhere.</summary>
    public static Node Dialog(params ReadOnlySpan<Node> children) => Dialog(out _, children);

    /// <summary>A dialog that hands out its frame, to be fitted to a title of another size.</summary>
    public static Node Dialog(out Node frame, params ReadOnlySpan<Node> children)
    {
        var hasTitle = children is [var first, ..] && first.Find<Ribbon>() is not null;
        var overhang = hasTitle ? RIBBON_OVERHANG : 0;
        foreach (var child in children)
            if (child.AnchorMin.Y == 1)
                child.AnchoredPosition -= new Vector2(0, overhang);
        frame = Sliced("kit/dialog").Named("Frame").Solid().Fill(new Edges(Top: overhang));
        return Column([frame, .. children])
            .Named("Dialog")
            .Padded(new Edges(56, hasTitle ? 0 : 60, 56, 80))
            .Justified(Align.Start)
            .AlignedSelf(Align.Center)
            .AtLeast(640);
    }

    /// <summary>A column on dark blue, for text in the outlined and "on dark" styles.</summary>
    public static Node Panel(params ReadOnlySpan<Node> children) =>
        Column(children).Named("Panel").On("kit/panel").Solid().Padded(new Edges(28, 24, 28, 30));

    /// <summary>A column on a darker patch of a dialog's paper, as wide as the dialog.</summary>
    public static Node Inset(params ReadOnlySpan<Node> children) =>
        Column(children).Named("Inset").On("kit/inset").Padded(20).Stretched();

    /// <summary>A row on a raised sheet of paper: one entry of a list.</summary>
    public static Node Entry(params ReadOnlySpan<Node> children) =>
        Row(children).Named("Entry").On("kit/paper").Padded(new Edges(24, 14, 24, 22)).Stretched();

    /// <summary>A column in a white speech bubble.</summary>
    public static Node Bubble(params ReadOnlySpan<Node> children) =>
        Column(children).Named("Bubble").On("kit/bubble").Padded(new Edges(28, 18, 28, 26)).Gap(4);

    /// <summary>The point of a bubble, on its bottom, top, left or right edge.</summary>
    public static Node BubbleArrow(Anchor edge = Anchor.Bottom) =>
        Picture("kit/bubble-arrow").Named("Arrow").OnEdge(edge);

    /// <summary>Moves a bubble's arrow to an edge, some way right or up from the edge's middle.</summary>
    internal static Node OnEdge(this Node arrow, Anchor edge, float along = 0)
    {
        arrow.LocalRotation = edge switch
        {
            Anchor.Right => 90,
            Anchor.Top => 180,
            Anchor.Left => 270,
            _ => 0,
        };
        var outwards = MathX.Direction(arrow.LocalRotation - 90) * 11;
        var shift = edge is Anchor.Top or Anchor.Bottom ? new Vector2(along, 0) : new Vector2(0, along);
        return arrow.Pinned(edge, outwards.X + shift.X, outwards.Y + shift.Y);
    }

    /// <summary>A row on a plain patch of colour with round corners.</summary>
    public static Node Plate(Color color, params ReadOnlySpan<Node> children) =>
        Row(children).Named("Plate").On("kit/rounded").Tinted(color).Padded(children.IsEmpty ? 0 : 12);

    /// <summary>A row on a dark capsule.</summary>
    public static Node Pill(params ReadOnlySpan<Node> children) =>
        Row(children).Named("Pill").On("kit/pill").Padded(26, 0).Gap(Theme.SMALL_GAP).AtLeast(height: 68);

    /// <summary>An amount on a capsule with its icon on the left end; more, such as a plus button, follows the amount.</summary>
    public static Node Counter(string icon, out Label amount, params ReadOnlySpan<Node> after) =>
        Counter(icon, out _, out amount, after);

    public static Node Counter(string icon, out Node picture, out Label amount, params ReadOnlySpan<Node> after) =>
        Row([
                Sliced("kit/pill").Fill(new Edges(20, 8, 0, 8)),
                Icon(icon, 84).Out(out picture),
                Number(out amount).Flex(),
                .. after,
            ])
            .Named("Counter")
            .Padded(new Edges(Right: after.IsEmpty ? 28 : 0))
            .Gap(Theme.SMALL_GAP)
            .AtLeast(220)
            .AlignedSelf(Align.Center);

    /// <summary>A short text on a small dark tag.</summary>
    public static Node Tag(out Label label) => Tag(Text(Theme.Small, out label));

    public static Node Tag(string key) => Tag(Text(Theme.Small, key));

    public static Node Tag(Node text) => Stack(text).Named("Tag").On("kit/tag").Padded(14, 0).Tall(40).AtLeast(92);

    /// <summary>A count on the top right corner of its parent. It is gone while a lesson keeps the pointer away.</summary>
    public static Node Badge(out Label count) =>
        Stack(Text(Theme.Small with { Outline = null }, out count))
            .Named("Badge")
            .On("kit/badge")
            .Padded(new Edges(12, 0, 12, 2))
            .Tall(44)
            .AtLeast(44)
            .With(new CanvasGroup(), new HiddenWhileLocked())
            .Pinned(Anchor.TopRight, -10, -10);

    /// <summary>A badge for what is worth a look some time. Red ones are for what can be done or collected now.</summary>
    public static Node NewsBadge(out Label count) =>
        Badge(out count).Set<Image>(static image => image.Sprite = Art.Get("kit/badge-news"));

    /// <summary>The badge of something new that is not counted.</summary>
    public static Node Alert() => Badge(out _).Saying("!");

    /// <summary>A picture on a disc with a rim, for a corner of what it says something about.</summary>
    public static Node Sign(Node icon, float size = 58, Color? ground = null) =>
        Stack(Picture("kit/disc").Tinted(ground ?? Color.White).Fill(3), Picture("kit/ring").Fill(), icon).Sized(size);

    /// <summary>A bar as wide as its column unless it is given a width. Children, such as a text, lie on top of it.</summary>
    public static Node Bar(ButtonStyle style, out ProgressBar bar, float height = 36, params ReadOnlySpan<Node> over)
    {
        var scale = height / 36;
        Image trail = new() { Sprite = Art.Get("kit/bar-trail"), SpriteScale = scale };
        Image fill = new() { Sprite = Theme.Piece("bar", style), SpriteScale = scale };
        var groove = new Node("Groove")
            .Fill(4 * scale)
            .Add(new Node("Trail").With(trail).Fill(), new Node("Fill").With(fill).Fill());
        bar = new ProgressBar { Fill = fill, Trail = trail };
        return Stack([groove, .. over])
            .Named("Bar")
            .With(new Image { Sprite = Art.Get("kit/bar-track"), SpriteScale = scale }, bar)
            .Tall(height)
            .AtLeast(4 * height)
            .Stretched();
    }
}
