/*
 * Builds the tooltip's node tree and hands the labels, tip, bubble and arrow to the screen object,
 * which fills and places them at each showing. Bubble and arrow are children of the tip, so moving
 * or tweening that one node carries both. The canvas group lets the pointer through, so the bubble
 * does not come between the mouse and the element.
 */
namespace Solmira.Common.UI.Tooltips;

internal sealed partial class TooltipGenericScreen
{
    /// <summary>
    /// Both the arrow's distance from the tip and the gap that BubbleAt leaves before the bubble's
    /// near edge.
    /// </summary>
    private const float ARROW_HEIGHT = 22;
    private const float TEXT_WIDTH = 460;
    private const float WIDE_TEXT = 720;

    public static Node Template() =>
        Kit.Screen(
                new Node("Tip")
                    .Pinned(Anchor.Center)
                    .Add(
                        Kit.Bubble(
                                Kit.Heading(out var title),
                                Kit.Text(Theme.Note, out var description).AtMost(TEXT_WIDTH)
                            )
                            .AtLeast(240)
                            .Pinned(Anchor.Center)
                            .Out(out var bubble),
                        new Node("Arrow").Pinned(Anchor.Center).Add(Kit.BubbleArrow()).Out(out var arrow)
                    )
                    .Out(out var tip)
            )
            .With(
                new Canvas { SortingLayer = SortingLayers.TOOLTIP },
                new CanvasGroup { BlocksPointer = false },
                new TooltipGenericScreen
                {
                    m_titleText = title,
                    m_descriptionText = description,
                    m_screenContainer = tip,
                    m_bubble = bubble,
                    m_arrow = arrow,
                    ShouldShowWorld = true,
                    PlayOpenScreenSoundAutomatically = false,
                }
            );
}
