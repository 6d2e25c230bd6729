using Corvane.Models.Entities;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Guilds.Regattas.Screens.Standings;

/// <summary>The logbook: the guild's members on the left page, and the player's own tasks on the right.</summary>
internal sealed class RegattaStatisticsTabContainer : RegattaScreenTabContainer
{
    public const float PAGE_WIDTH = 640;

    internal required CellList<RegattaGuildStatisticsView> m_guildMemberViews;
    internal required CellList<RegattaTaskStatisticView> m_regattaTaskStatsViews;
    internal required Label m_playerTasksProgression;
    internal required Label m_guildName;
    internal required Label m_guildScore;
    internal required Label m_guildDiscarded;
    internal required Label m_guildClosed;
    internal required Node m_historyEmpty;

    public static Node Template(out RegattaStatisticsTabContainer tab)
    {
        var members = new CellList<RegattaGuildStatisticsView>(RegattaGuildStatisticsView.Template);
        var history = new CellList<RegattaTaskStatisticView>(RegattaTaskStatisticView.Template);
        var crew = Page(
            members,
            Kit.Row(
                Kit.Icon("resort/icons/guild-banner", 72),
                Kit.PlayerText(Theme.Heading, out var name).LeftAligned().Sized(540, 56).Shrinking()
            ),
            RegattaGuildStatisticsView.Columns(Kit.Spacer(), Head("tasks"), Head("discarded"), Head("points")),
            RegattaGuildStatisticsView.Columns(
                Kit.Text(Theme.Subheading, "screen.regatta.column.total").LeftAligned(),
                Kit.Text(Theme.Subheading, out var closed),
                Kit.Text(Theme.Subheading, out var discarded),
                RegattaArt.Points(out var score, Theme.Subheading)
            )
        );
        var own = Page(
            history,
            Kit.Row(Kit.Heading("screen.regatta.your_tasks"), Kit.Heading(out var progression)).Tall(72)
        );
        var book = Kit.Stack(
            RegattaArt.Picture("logbook"),
            crew.Named("Crew").Anchored(Anchor.TopLeft, 70, 50),
            own.Named("History").Anchored(Anchor.TopRight, 70, 50),
            Kit.Body("screen.regatta.history_empty").Wide(500).Pinned(Anchor.Right, -390, 0).Out(out var empty)
        );
        return Kit.Screen(book, InternalLoadingView.Template(out var waiting))
            .Named("StatisticsTab")
            .With(
                tab = new RegattaStatisticsTabContainer
                {
                    m_guildMemberViews = members,
                    m_regattaTaskStatsViews = history,
                    m_playerTasksProgression = progression,
                    m_guildName = name,
                    m_guildScore = score,
                    m_guildDiscarded = discarded,
                    m_guildClosed = closed,
                    m_historyEmpty = empty,
                    InternalLoadingView = waiting,
                }
            );

        static Node Head(string column) => Kit.Text(Theme.Note with { Size = 22 }, $"screen.regatta.column.{column}");
    }

    /// <summary>Newest first, without those whose row is gone.</summary>
    public void SetPlayerTasksHistory()
    {
        m_historyEmpty.SetActive(m_persistence.PersistedRegattaTasks is []);
        var known =
            from task in m_persistence.PersistedRegattaTasks.Reverse()
            let data = m_regattaManager.GetRegattaTasksDataByID(task.TaskDataID)
            where data is not null
            select (task, data);
        m_regattaTaskStatsViews.Show(known, (row, entry) => row.SetTask(entry.task, entry.data));
    }

    protected override void Load()
    {
        m_playerTasksProgression.Text = TasksProgression;
        SetPlayerTasksHistory();
        m_endPoints.RequestGetAllRegattaPlayersByGuild(
            answer =>
            {
                var players = answer.RegattaPlayers;
                OnGetRegattaGuildPlayer(players);
                LookUpNewcomers(
                    [LocalPlayer.Id, .. players.Select(player => player.PlayerId)],
                    () => OnGetRegattaGuildPlayer(players)
                );
            },
            Screen.HandleRequestError,
            RegattaScreenTabType.STATISTICS
        );
    }

    private static Node Page(Component rows, params ReadOnlySpan<Node> head) =>
        Kit.Column([
                .. head,
                Kit.Scroll(Axis.Vertical, out _, Kit.Column().Gap(4).With(rows), hasScrollbar: false).Flex(),
            ])
            .Gap(6)
            .Sized(PAGE_WIDTH, 640);

    private void OnGetRegattaGuildPlayer(List<RegattaPlayer> players)
    {
        var guild = m_guildManager.PlayerGuild;
        var crew = (guild?.GuildMembers ?? []).ConvertAll(member =>
            (Member: member, Player: players.Find(player => player.PlayerId == member.PlayerId) ?? new())
        );
        m_guildMemberViews.Show(
            crew,
            (row, one) => row.SetPlayer(one.Member, one.Player, m_regattaManager.PlayerTaskLimit)
        );
        m_guildName.Text = guild?.Name ?? "";
        m_guildScore.Text = $"{crew.Sum(one => one.Player.CurrentScore):N0}";
        m_guildDiscarded.Text = $"{crew.Sum(one => one.Player.DiscardedTaskCount)}";
        m_guildClosed.Text = $"{crew.Sum(one => RegattaGuildStatisticsView.ClosedTasks(one.Player))}";
    }
}
