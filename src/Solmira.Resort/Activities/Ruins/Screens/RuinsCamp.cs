using Solmira.Resort.UI;

namespace Solmira.Resort.Activities.Ruins.Screens;

/// <summary>The professor's tent, where tools are bought and tablets kept.</summary>
internal static class RuinsCamp
{
    /// <summary>The wares stand on the table, and he says a word about them.</summary>
    public static Node Tent(Node title, Node speech, Node wares) =>
        ResortKit.Place(
            title,
            Kit.Stack(
                    Kit.Picture(RuinsKit.ART + "camp"),
                    ResortKit.Host("quill", out _, 430).Pinned(Anchor.BottomLeft, 290, 262),
                    Kit.Bubble(speech.Wide(300), Kit.BubbleArrow()).Pinned(Anchor.TopLeft, 300, -380),
                    wares
                )
                .Named("Tent"),
            ResortKit.Purses()
        );
}
