using Solmira.Resort.UI;

namespace Solmira.Resort.Events.Screens;

/// <summary>The place that an event and its result share: a fair with a banner, a big wheel and a prize booth.</summary>
internal static class Fairground
{
    /// <param name="banner">The picture over the gate.</param>
    /// <param name="inscription">What is written on the banner, below the ribbon.</param>
    /// <param name="things">What stands on the lawn, anchored.</param>
    public static Node Template(out Image banner, Node inscription, params ReadOnlySpan<Node> things) =>
        Kit.Stack([
            Kit.Picture(EventAssets.ART + "fairground"),
            Kit.Icon(EventAssets.ART + "wheel", 400).Pinned(Anchor.TopLeft, 1570, -290).Spinning(40),
            Kit.Stack(Kit.Picture(out banner).Fill(), inscription.AtMost(480).Pinned(Anchor.Center, 0, -24))
                .Named("Banner")
                .Sized(960, 240)
                .Anchored(Anchor.Top, 0, 40),
            .. things,
        ]);

    /// <summary>Its keeper looks over the awning.</summary>
    /// <param name="wares">Fills the room between the posts.</param>
    /// <param name="onAwning">Anchored or pinned to the booth, and in front of it.</param>
    public static Node Booth(Node wares, params ReadOnlySpan<Node> onAwning) =>
        Kit.Stack([
                ResortKit.Host("starling", out _, 380).Pinned(Anchor.TopLeft, 190, 116),
                Kit.Picture(EventAssets.ART + "booth"),
                wares.Fill(new Edges(64, 50, 64, 38)),
                Kit.Picture(EventAssets.ART + "booth-front"),
                .. onAwning,
            ])
            .Named("Booth")
            .Anchored(Anchor.Bottom, 0, 10);
}
