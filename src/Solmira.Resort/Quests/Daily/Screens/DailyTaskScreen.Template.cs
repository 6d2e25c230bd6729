/*
 * Lays out the reception screen and wires its nodes to the two components that run it. Template
 * builds the lobby, the timer, the empty notice and the tab row, and attaches the DailyTaskScreen;
 * Page builds the board, the bonus and the claim button, and attaches the DailyTaskTabContainer.
 * Nodes are caught in out variables as the tree is built and then handed to the component's
 * required fields, so pieces that Page needs must be created before it is called.
 */
using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Help;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Quests.Daily.Screens;

internal sealed partial class DailyTaskScreen
{
    /// <summary>
    /// Path prefix shared with the goal rows, which add their note sprites to it; it has to keep
    /// its trailing slash.
    /// </summary>
    public const string ART = "resort/places/reception/";

    /// <summary>
    /// Text key used twice, for the title of the screen and for its tab button.
    /// </summary>
    private const string TITLE = "tasks.screen_title";

    public static Node Template()
    {
        // Created before the lobby because Page passes the harvest on to the tab container and its
        // rows, while its node is placed further down, after the purses.
        var roof = Harvest.Template(out var harvest);
        // Control of the timer is split: the screen shows or hides the whole pill, while the
        // countdown inside goes to the tab container, which starts it with the task's end time.
        var timer = Kit.Pill(Kit.Caption("tasks.daily_tasks.timer"), ResortKit.Clock(out var countdown));
        // Arguments are evaluated from left to right, so the postcards and the host have to stay
        // ahead of the Page call that uses their out variables. Moving Page above them would not
        // compile.
        var lobby = Kit.Stack(
                Kit.Picture(ART + "lobby"),
                Kit.Picture(ART + "postcards").Anchored(Anchor.TopLeft, 202, 732).Out(out var postcards),
                ResortKit.Host("cappy", out var host, 450, facesLeft: true).Anchored(Anchor.BottomRight, 20, 215),
                Kit.Picture(ART + "desk").Anchored(Anchor.BottomRight, 76, 16),
                Page(host, postcards, harvest, countdown).Out(out DailyTaskTabContainer tab),
                Kit.Pill(Kit.Caption("tasks.daily_tasks.none")).Pinned(Anchor.Left, 640, -60).Out(out var empty),
                Kit.Row(DailyTaskScreenTabButton.Template(DailyTaskScreenTabType.DAILY_TASK, TITLE))
                    .Anchored(Anchor.TopLeft, 150, 128)
                    .Out(out var tabs),
                timer.Named("TimeLeft").Pinned(Anchor.BottomLeft, 640, 52),
                Kit.Picture(ART + "fern").Anchored(Anchor.BottomLeft, -30, 8),
                Kit.Picture(ART + "luggage").Anchored(Anchor.BottomRight, -44, 6)
            )
            .Named("Lobby");
        // The empty notice becomes m_defaultBackground, which the screen shows while no tab
        // container is active. The tab row holds one button here, so the screen hides it until a
        // second is added.
        return ResortKit
            .Place(
                Kit.Title(TITLE, ButtonStyle.Secondary),
                lobby,
                ResortKit.Purses(),
                roof,
                HelperButton.Template(HelperScreenType.daily_task),
                InternalLoadingView.Template(out var waiting)
            )
            .With(
                new DailyTaskScreen
                {
                    m_timerContainer = timer,
                    m_loadingView = waiting,
                    m_defaultBackground = empty,
                    m_tabsButtonsContainer = tabs,
                    m_dailyTab = tab,
                    ShouldShowWorld = true,
                }
            );
    }

    /// <summary>
    /// The host, postcards, harvest and countdown live outside the page's own nodes but are
    /// controlled by its container, hence the parameters.
    /// </summary>
    private static Node Page(HostFigure host, Node postcards, Harvest harvest, Countdown countdown)
    {
        // Starts empty; the container spawns goal rows into it. Without a gap, five rows take
        // exactly 5 × 132 = 660 of the board's height.
        var rows = Kit.Column().Gap(0);
        // One object in two places: attached to the prize picture, and given to the container,
        // which sets the item it describes.
        var tooltip = new TooltipGenericShower { OverrideOffset = new Vector2(0, 90) };
        // Three amounts for up to three item rewards. The first has its own pill and the other two
        // share one, so the container can hide both by switching off a single node.
        var amounts = new ItemRewardView[3];
        // The board is 132 × 5 + 26 = 686 high, so a change to the row height or to ROWS_IN_VIEW
        // resizes it as well. The two ticks, one by the prize and one on the button, go into
        // m_claimedMarks together and are switched as one.
        return Kit.Stack(
                Kit.Scroll(Axis.Vertical, out var scroll, rows, thumbColor: Theme.Paper.Base)
                    .Named("Board")
                    .Sized(1004, DailyTaskGoalItem.HEIGHT * DailyTaskTabContainer.ROWS_IN_VIEW + 26)
                    .Anchored(Anchor.TopLeft, 138, 246),
                Kit.Bubble(
                        Kit.Heading("tasks.daily_tasks.bonus_reward_title"),
                        Kit.Body(out var description).Sized(400, 44).Shrinking(),
                        Kit.BubbleArrow()
                    )
                    .Gap(0)
                    .Pinned(Anchor.TopRight, -362, -284),
                Kit.Stack(
                        Kit.Picture("resort/places/levels/sunburst")
                            .Sized(380)
                            .Spinning(14)
                            .Pinned(Anchor.Center)
                            .Out(out var glow),
                        Kit.Picture(ART + "cushion").Pinned(Anchor.Bottom, 0, 4),
                        Kit.Icon(out var prize, 190).Named("Bonus").Solid().With(tooltip),
                        Tick(84).Pinned(Anchor.TopRight, -20, -30).Out(out var claimed),
                        Kit.Row(
                                Amount(ResortKit.RewardLine(out amounts[0], 46)),
                                Amount(
                                        ResortKit.RewardLine(out amounts[1], 46),
                                        ResortKit.RewardLine(out amounts[2], 46)
                                    )
                                    .Out(out var furtherRewards)
                            )
                            .Gap(8)
                            .Pinned(Anchor.Bottom, 0, -40)
                    )
                    .Anchored(Anchor.BottomRight, 410, 304),
                Kit.Row(
                        Kit.Text(Theme.Number, out var counter).Named("Collected").Wide(170),
                        Kit.Button(ButtonStyle.Stone, "button.claim", out var claim)
                            .Named("ClaimBonus")
                            .Add(Tick(64).Pinned(Anchor.TopRight, 12, -18).Out(out var taken))
                    )
                    .Gap(0)
                    .Pinned(Anchor.BottomRight, -352, 126)
            )
            .Named("Today")
            .Fill()
            .With(
                new DailyTaskTabContainer
                {
                    m_description = description,
                    m_requiredGoalsText = counter,
                    m_claimButton = claim,
                    m_countdown = countdown,
                    m_scrollRect = scroll,
                    m_goalsContainer = rows,
                    m_mainRewardImage = prize,
                    m_mainRewardTooltip = tooltip,
                    m_furtherRewards = furtherRewards,
                    m_dailyTaskRewardViews = amounts,
                    m_glow = glow,
                    m_claimedMarks = [claimed, taken],
                    m_host = host,
                    m_postcards = postcards,
                    m_harvest = harvest,
                }
            );

        static Node Tick(float size) => Kit.Icon("resort/places/daily/tick", size);

        // Puts one or more reward lines into a single pill.
        static Node Amount(params ReadOnlySpan<Node> rewards) => Kit.Pill(rewards).Padded(18, 0);
    }
}
