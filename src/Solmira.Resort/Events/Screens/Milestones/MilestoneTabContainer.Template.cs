using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Events.Screens.Milestones;

internal sealed partial class MilestoneTabContainer
{
    /// <summary>From the bottom of the strip up to the middle of the bar.</summary>
    public const float BAR_LEVEL = 68;

    private const float BAR_HEIGHT = 44;

    public static Node Template()
    {
        var cards = new CellList<MilestoneView>(MilestoneView.Template);
        var back = Kit.IconButton(ButtonStyle.Secondary, "info", out var help, 76).Named("ToRules").Hidden();
        var bar = Kit.Bar(ButtonStyle.Primary, out var slider, BAR_HEIGHT).AtLeast();
        var strip = Kit.Row(
                EventScreenHelpView.Template(out var rules, back),
                Kit.Row(
                        bar.Anchored(Anchor.BottomLeft, 0, BAR_LEVEL - BAR_HEIGHT / 2),
                        TokenCounter.Template(out var progress).Pinned(Anchor.BottomLeft, -92, BAR_LEVEL)
                    )
                    .Named("Prizes")
                    .Gap(0)
                    .Stretched()
                    .With(cards)
            )
            .Gap(0)
            .Padded(new Edges(Right: 20))
            .Justified(Align.Start);
        return Kit.Screen(
                Kit.Scroll(Axis.Horizontal, out var scroll, strip, hasScrollbar: false).Named("Strip").Fill(),
                back.Pinned(Anchor.TopLeft, 340, 84),
                TokenCounter.Template(out var upperProgress).Pinned(Anchor.Top, 340, 92),
                EventScreenRewardPreview.Template(out var preview).Anchored(Anchor.TopRight, -40, -226)
            )
            .Named("Milestones")
            .Hidden()
            .With(
                new MilestoneTabContainer
                {
                    m_milestoneItemContainer = cards,
                    m_progress = progress,
                    m_upperProgress = upperProgress,
                    m_progressSlider = slider,
                    m_eventScreenRewardPreview = preview,
                    m_scrollRect = scroll,
                    m_eventScreenHelpView = rules,
                    m_helpButton = help,
                }
            );
    }
}
