using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Help;

namespace Solmira.Resort.Trade.Dealer.Screens;

/// <summary>The wagon that the dealer's three screens share, so that each covers the one below it exactly.</summary>
internal static class WagonKit
{
    public const string ART = "resort/places/wagon/";

    /// <summary>The part of the hatch that is left of the host.</summary>
    public static readonly Vector2 StallSize = new(1120, 600);

    /// <param name="inside">What is seen through the hatch, behind the host.</param>
    /// <param name="front">What is pinned to the wagon, before its counter.</param>
    public static Node Wagon(
        Node title,
        Node inside,
        out HostFigure host,
        out Harvest harvest,
        params ReadOnlySpan<Node> front
    ) =>
        ResortKit.Place(
            title,
            Kit.Stack([
                    inside,
                    ResortKit.Host("zuzu", out host, 440, facesLeft: true).Pinned(Anchor.Center, 570, -170),
                    Kit.Picture(ART + "wagon"),
                    .. front,
                ])
                .Named("Wagon"),
            ResortKit.Purses(),
            Harvest.Template(out harvest),
            HelperButton.Template(HelperScreenType.dope_market)
        );

    /// <summary>A green button with a price in coins.</summary>
    public static Node CoinPrice(out Button button, out Label price) =>
        Kit.Button(ButtonStyle.Primary, out button, Kit.Icon("coin", 50), Kit.Number(out price))
            .Named("Buy")
            .Padded(new Edges(18, 4, 22, 20))
            .AtLeast(200, 92);

    extension(Node node)
    {
        public Node InStall() => node.Sized(StallSize.X, StallSize.Y).Pinned(Anchor.Center, -215, -40);

        public Node AboveHost() => node.Pinned(Anchor.Center, 570, 150);

        /// <summary>On the painted side, between the wheels.</summary>
        public Node OnSideboard() => node.Pinned(Anchor.Center, 0, -432);
    }
}
