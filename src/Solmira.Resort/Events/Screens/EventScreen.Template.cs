using Solmira.Resort.Events.Screens.Leaderboards;
using Solmira.Resort.Events.Screens.Milestones;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Help;

namespace Solmira.Resort.Events.Screens;

internal sealed partial class EventScreen
{
    public static Node Template()
    {
        var buttons = new CellList<EventScreenModuleTabButton>(EventScreenModuleTabButton.Template);
        var tabs = Kit.Stack(MilestoneTabContainer.Template(), LeaderboardTabContainer.Template());
        var signs = Kit.Row().Named("Tabs").Gap(18).Aligned(Align.End).Tall(88).With(buttons);
        var booth = Fairground.Booth(tabs, signs.Anchored(Anchor.TopLeft, 456, -86));
        var inscription = Kit.Column(Kit.Text(Theme.Title, out var season), Clock(out var time)).Gap(0);
        var fair = Fairground.Template(
            out var banner,
            inscription,
            booth,
            Announcement(out var emblem, out var description).Out(out var announcement)
        );
        return ResortKit
            .Place(Kit.Title(out var name), fair, HelperButton.Template(HelperScreenType.event_screen))
            .With(
                new EventScreen
                {
                    m_tabContainers = booth,
                    m_tabButtons = buttons,
                    m_timeRemainingText = time,
                    m_eventNameText = name,
                    m_seasonText = season,
                    m_upperBannerImage = banner,
                    m_announcement = announcement,
                    m_descriptionText = description,
                    m_emblemImage = emblem,
                    ShouldShowWorld = true,
                }
            );
    }

    public static Node Clock(out Label time) =>
        Kit.Row(Kit.Icon("clock", 52), Kit.Caption(out time))
            .Named("TimeLeft")
            .On("kit/tag")
            .Padded(new Edges(Right: 22))
            .Gap(6)
            .Tall(46);

    /// <summary>An event without prizes has no booth: the keeper tells of it on the lawn.</summary>
    private static Node Announcement(out Image emblem, out Label description) =>
        Kit.Screen(
                ResortKit.Host("starling", out _, 520).Pinned(Anchor.Center, -440, -220),
                Kit.Icon("effects/rays", 520).Tinted(Theme.Reward.Light).Pinned(Anchor.Center, 0, 30).Spinning(24),
                Kit.Icon(out emblem, 280).Pinned(Anchor.Center, 0, 30).Pulsing(1.06f, 1),
                Kit.Bubble(Kit.Text(Theme.Body with { Size = 36 }, out description), Kit.BubbleArrow(Anchor.Left))
                    .Wide(760)
                    .Pinned(Anchor.Center, 170, -250)
            )
            .Named("Announcement");
}
