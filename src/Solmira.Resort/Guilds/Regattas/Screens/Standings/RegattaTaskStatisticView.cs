namespace Solmira.Resort.Guilds.Regattas.Screens.Standings;

/// <summary>One of the player's tasks in the logbook, and how it went.</summary>
internal sealed class RegattaTaskStatisticView : Component
{
    internal required Image m_taskIcon;
    internal required Label m_taskDescription;
    internal required Label m_progressionText;
    internal required Image m_statusIcon;
    internal required Node m_statusTextContainer;
    internal required Label m_statusText;
    internal required Node m_reward;
    internal required Label m_rewardAmountText;

    [Inject]
    private readonly Container m_container = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    public static Node Template()
    {
        var tag = Kit.Plate(
            Color.White,
            Kit.Icon(out var statusIcon, 30),
            Kit.Text(Theme.Small with { Size = 20 }, out var status)
        );
        return Kit.Row(
                Kit.Icon(out var icon, 80),
                Kit.Column(
                        Kit.Text(Theme.Subheading, out var description).LeftAligned().Sized(436, 38).Shrinking(),
                        Kit.Row(tag.Gap(6).Padded(12, 3), Kit.Text(Theme.Subheading, out var progression))
                    )
                    .Gap(0)
                    .Aligned(Align.Start),
                Kit.Stack(RegattaArt.Points(out var points, Theme.Subheading).Out(out var reward)).Flex()
            )
            .Named("Task")
            .Gap(Theme.SMALL_GAP)
            .Sized(RegattaStatisticsTabContainer.PAGE_WIDTH, 89)
            .With(
                new RegattaTaskStatisticView
                {
                    m_taskIcon = icon,
                    m_taskDescription = description,
                    m_progressionText = progression,
                    m_statusIcon = statusIcon,
                    m_statusTextContainer = tag,
                    m_statusText = status,
                    m_reward = reward,
                    m_rewardAmountText = points,
                }
            );
    }

    public void SetTask(PersistedRegattaTask regattaTask, RegattaTasksData taskData)
    {
        var goal = taskData.CreateGoal(m_container, regattaTask.GoalQuantity);
        (m_taskDescription.Text, m_taskIcon.Sprite) = (goal.Description, goal.IconGoal);
        m_progressionText.Text =
            regattaTask.CurrentGoalProgress < regattaTask.GoalQuantity
                ? RegattaArt.Progress(regattaTask.CurrentGoalProgress, regattaTask.GoalQuantity)
                : $"<color=#01b436>{m_i18N.Get("button.done")}</color>";
        var (icon, colors) = regattaTask.TaskStatus switch
        {
            RegattaTaskStatus.Completed => ("check", Theme.Primary),
            RegattaTaskStatus.Expired => ("clock", Theme.Danger),
            RegattaTaskStatus.Discarded => ("cross", Theme.Stone),
            _ => ("play", Theme.Secondary),
        };
        m_statusIcon.Sprite = Art.Get($"icons/{icon}");
        m_statusTextContainer.Tinted(colors.Shade);
        m_statusText.Text = m_i18N.Get($"screen.regatta.status.{regattaTask.TaskStatus}");
        m_rewardAmountText.Text = $"{regattaTask.Score:N0}";
        m_reward.SetActive(regattaTask.TaskStatus is RegattaTaskStatus.Completed or RegattaTaskStatus.InProgress);
    }
}
