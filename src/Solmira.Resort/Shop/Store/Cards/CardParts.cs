using Solmira.Common.UI.Tooltips;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Shop.Store.Cards;

/// <summary>A ware on its stand, with its name above and its price below. The whole stand is the button.</summary>
/// <param name="Amounts">The figures below the ware. What is added comes before its quantity.</param>
internal sealed record CardParts(
    Node Face,
    Label Name,
    ItemRewardView Ware,
    Node Amounts,
    PriceTag Price,
    Countdown Timer
)
{
    /// <summary>The only thing of the card that takes the pointer.</summary>
    public Node Target { get; } = new Node("Target").Fill().Solid();

    /// <summary>Shown while the first-purchase bonus doubles the ware.</summary>
    public Node Bonus { get; } =
        Kit.Stack(
                Kit.Plate(Theme.Danger.Base, Kit.Text(Theme.Small, "screen.iap.bonus"))
                    .Padded(14, 4)
                    .Pinned(Anchor.Top, 58, -98)
            )
            .Named("Bonus")
            .Fill()
            .Hidden();

    /// <param name="stand">The colour of its picture.</param>
    /// <param name="wareX">How far from the middle the ware stands.</param>
    public static CardParts Make(string stand, ButtonStyle style, float wareX = 0)
    {
        var tooltip = new TooltipGenericShower { Stance = TooltipStance.Beside };
        var ware = Kit.Stack(
            Kit.Icon(out var icon, 208).With(tooltip).Pinned(Anchor.Center, 0, 42),
            Kit.Row(Kit.Text(Theme.Title, out var quantity))
                .Gap(Theme.SMALL_GAP)
                .Reversed()
                .Pinned(Anchor.Center, 0, -90)
                .Out(out Node amounts)
        );
        var price = PriceTag.Make(style);
        var face = Kit.Stack(
            Kit.Picture($"{StoreAssets.ART}stand-{stand}").Out(out Image picture),
            Kit.Text(Theme.Subheading, out var name).Wide(picture.Sprite!.Size.X - 60).Pinned(Anchor.Top, 0, -58),
            ItemRewardView
                .Template(new CellFace(ware, icon, quantity) { Tooltip = tooltip })
                .Pinned(Anchor.Center, wareX, 0)
                .Out(out ItemRewardView view),
            price.Node.Anchored(Anchor.Bottom, 0, 14),
            ResortKit.Countdown(out var timer, 220).Pinned(Anchor.Bottom, 0, 66).Hidden()
        );
        return new(face, name, view, amounts, price, timer);
    }

    /// <param name="over">Lies on the stand, and may take the pointer itself.</param>
    public Node Assemble(IAPScreenItemBase card, params ReadOnlySpan<Node> over) =>
        Kit.Stack(Target, Face.Add([Bonus, .. over]))
            .AlignedSelf(Align.End)
            .With(new Button(), new PressScale(Face), Kit.ClickSound(), card);
}

/// <summary>Looks like a button, and lets the pointer through to its card.</summary>
internal sealed record PriceTag(Node Node, Image Icon, Label Text)
{
    public static PriceTag Make(ButtonStyle style) =>
        new(
            Kit.Row(Kit.Icon(out var icon, 54).Hidden(), Kit.Number(out var text))
                .Named("Price")
                .With(new Image { Sprite = Theme.Faces(style).Normal })
                .Gap(Theme.SMALL_GAP)
                .Padded(new Edges(16, 4, 16, 22))
                .Sized(220, 96),
            icon,
            text
        );

    /// <summary>A figure that holds no longer.</summary>
    public static Node StruckOut(out Label figure, float size) =>
        Kit.Stack(
            Kit.Text(Theme.Subheading with { Size = size }, out figure),
            new Node("Stroke").With(new Image { Color = Theme.Danger.Base }).Tall(3).Stretched()
        );

    public void Show(string text, Sprite? icon = null)
    {
        (Text.Text, Icon.Sprite) = (text, icon);
        Icon.Node.SetActive(icon is not null);
    }

    public void Dress(ButtonStyle style) => Node.Get<Image>().Sprite = Theme.Faces(style).Normal;
}
