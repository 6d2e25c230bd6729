using Corvane.Models.Entities;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels;

namespace Solmira.Resort.Guilds.Regattas.Screens.Standings;

/// <summary>A member's line in the logbook. The player's own is marked.</summary>
internal sealed class RegattaGuildStatisticsView : Component
{
    internal required Label m_playerLevelText;
    internal required Label m_playerNameText;
    internal required Label m_scoreText;
    internal required Label m_discardedAmountText;
    internal required Label m_tasksProgressionText;
    internal required Node m_highlight;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    public static Node Template() =>
        Kit.Stack(
                Kit.Plate(Theme.Reward.Light).Fill().Out(out var highlight),
                Columns(
                    Kit.Row(
                            LevelSign.Template(out var level, 58),
                            Kit.PlayerText(Theme.Subheading, out var name).LeftAligned().Sized(200, 40).Shrinking()
                        )
                        .Gap(8),
                    Kit.Text(Theme.Subheading, out var tasks),
                    Kit.Text(Theme.Subheading, out var discarded),
                    Kit.Text(Theme.Subheading, out var score)
                )
            )
            .Named("Member")
            .Tall(68)
            .With(
                new RegattaGuildStatisticsView
                {
                    m_playerLevelText = level,
                    m_playerNameText = name,
                    m_scoreText = score,
                    m_discardedAmountText = discarded,
                    m_tasksProgressionText = tasks,
                    m_highlight = highlight,
                }
            );

    /// <summary>Lines up a row with the page's others.</summary>
    public static Node Columns(Node who, Node tasks, Node discarded, Node points) =>
        Kit.Row(who.Flex(), tasks.Wide(90), discarded.Wide(130), points.Wide(130))
            .Gap(0)
            .Padded(8, 0)
            .Wide(RegattaStatisticsTabContainer.PAGE_WIDTH);

    public static int ClosedTasks(RegattaPlayer player) => player.CompletedTasks.Count + player.DiscardedTaskCount;

    public void SetPlayer(GuildMember member, RegattaPlayer player, int taskLimit)
    {
        m_playerLevelText.Text = $"{m_levelUpManager.ShownLevel(member.PlayerLevel)}";
        m_playerNameText.Text = member.Nickname;
        m_highlight.SetActive(member.PlayerId == LocalPlayer.Id);
        m_scoreText.Text = $"{player.CurrentScore:N0}";
        m_discardedAmountText.Text = $"{player.DiscardedTaskCount}";
        m_tasksProgressionText.Text = $"{ClosedTasks(player)}/{taskLimit}";
    }
}
