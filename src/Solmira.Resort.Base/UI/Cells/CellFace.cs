using Solmira.Common.UI.Tooltips;

namespace Solmira.Resort.UI.Cells;

/// <summary>The parts that all cells are made of. A screen with cells of its own shape puts one together itself.</summary>
internal sealed record CellFace(Node Root, Image Icon, Label Text)
{
    public const float USUAL_SIZE = 128;

    /// <summary>As wide as "x10,000" takes in the smallest letters, however small the cell.</summary>
    private const float SMALLEST_FULL_TAG = 112;

    public Image? Frame { get; init; }

    /// <summary>Holds the text, and goes when that is empty.</summary>
    public Image? Tag { get; init; }
    public Node? Checkmark { get; init; }
    public Image? EventIcon { get; init; }
    public TooltipGenericShower? Tooltip { get; init; }

    public float IconSize => Icon.Node.Find<LayoutItem>()?.Width ?? USUAL_SIZE;

    /// <summary>A picture, with or without a frame, over a tag. Holding it shows its tooltip.</summary>
    public static CellFace Tile(float size = USUAL_SIZE, bool isFramed = true)
    {
        var frame = Kit.Picture("kit/item-common", out var frameImage).Named("Frame").Fill();
        var picture = Kit.Stack(
                Kit.Icon(out var icon, size * (isFramed ? 0.72f : 0.94f)).Pinned(Anchor.Center, 0, size * 0.06f),
                Kit.Icon(out var eventIcon, size * 0.36f).Named("EventIcon").Pinned(Anchor.TopLeft, 12, -12).Hidden()
            )
            .Fill();
        var tag = Kit.Stack(Kit.Text(Theme.Small with { Size = Math.Clamp(size * 0.21f, 22, 32) }, out var text))
            .Named("Tag")
            .On("kit/tag")
            .Padded(Math.Clamp(size * 0.13f, 8, 16), 0)
            .Tall(Math.Clamp(size * 0.33f, 38, 50))
            .AtLeast(size * 0.6f)
            .AtMost(Math.Max(size * 1.2f, SMALLEST_FULL_TAG))
            .Pinned(Anchor.Bottom, 0, 20);
        var check = Kit.Icon("check", 46).Named("Checkmark").Pinned(Anchor.BottomRight, -size * 0.12f, 48).Hidden();
        var tooltip = new TooltipGenericShower { OverrideOffset = new Vector2(0, size / 2) };
        var root = Kit.Stack(Kit.Stack(isFramed ? [frame, picture] : [picture]).Sized(size, size * 1.03f), tag, check)
            .Named("Cell")
            .Padded(new Edges(Bottom: 14))
            .Solid()
            .With(tooltip);
        return new(root, icon, text)
        {
            Frame = isFramed ? frameImage : null,
            Tag = tag.Get<Image>(),
            Checkmark = check,
            EventIcon = eventIcon,
            Tooltip = tooltip,
        };
    }

    /// <summary>A small picture beside its number, for a button's face or a line of a card. The pointer passes through.</summary>
    public static CellFace Line(float size = 56) =>
        new(
            Kit.Row(Kit.Icon(out var icon, size), Kit.Text(Theme.Number with { Size = size * 0.64f }, out var text))
                .Named("Cell")
                .Gap(6),
            icon,
            text
        );

    public void Write(string text)
    {
        Text.Text = text;
        (Tag?.Node ?? Text.Node).SetActive(text.Length > 0);
        Text.Style = Text.Style with { Color = Color.White, IgnoresColorTags = false };
        Tag?.Sprite = Art.Get("kit/tag");
    }

    /// <summary>An amount that is asked for, white on a dark tag, or on a red one while the player has too few.</summary>
    public void WriteNeed(string text, bool isEnough)
    {
        Write(text);
        if (Tag is null)
            return;
        Text.Style = Text.Style with { IgnoresColorTags = true };
        if (!isEnough)
            Tag.Sprite = Art.Get("kit/tag-short");
    }

    public void Show(Sprite? icon, Grade grade = Grade.Common)
    {
        Icon.Sprite = icon;
        Icon.Node.SetActive(true);
        Frame?.Sprite = Theme.Piece("item", Enum.IsDefined(grade) ? grade : Grade.Common);
    }
}
