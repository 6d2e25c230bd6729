using Solmira.Resort.UI;

namespace Solmira.Resort.Economy.MissingItems;

/// <summary>Starling's handcart, from which a few things are sold at one price in gems.</summary>
internal sealed record Cart(Label Greeting, Button BuyButton, Label PriceText, Button CloseButton)
{
    public const float WARE_SIZE = 150;

    /// <param name="texts">What the keys of the title and the subtitle begin with.</param>
    /// <param name="wares">The row on the counter.</param>
    public static Node Template(string texts, Node wares, out Cart cart)
    {
        var place = Kit.Stack(
            Kit.Picture("resort/places/cart/cart"),
            // Many words rise over the awning rather than cover the wares.
            Kit.Stack(
                    Kit.Bubble(
                            Kit.Text(Theme.Heading with { Size = 28 }, $"{texts}.subtitle")
                                .Wrapped()
                                .AtMost(770)
                                .Out(out Label greeting),
                            Kit.BubbleArrow(Anchor.Left)
                        )
                        .Anchored(Anchor.Bottom)
                )
                .Pinned(Anchor.Center, 150, 64),
            Kit.Scroll(Axis.Horizontal, out _, wares.Padded(12)).AtMost(800).Pinned(Anchor.Center, 150, -50),
            ResortKit.Host("starling", out _, 560).Pinned(Anchor.Center, -500, -150),
            Kit.MainButton(
                    ButtonStyle.Reward,
                    out var buy,
                    Kit.Text(Theme.Title, "word.buy"),
                    Kit.Icon("gem", 76),
                    Kit.Text(Theme.Huge, out var price)
                )
                .Named("Buy")
                .Pinned(Anchor.Center, 150, -284)
        );
        var screen = ResortKit.Place(Kit.Title($"{texts}.title"), place, ResortKit.Purses());
        screen.Out(out UIScreenCloseButton close);
        cart = new Cart(greeting, buy, price, close.Node.Get<Button>());
        return screen;
    }

    /// <summary>Gems have no price in gems.</summary>
    public void ShowPrice(bool isShown) => PriceText.Node.SetActive(isShown);
}
