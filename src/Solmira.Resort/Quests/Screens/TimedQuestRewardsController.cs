using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Quests.Screens;

/// <summary>The tray of a timed quest's extra rewards, under the time left to win them.</summary>
internal sealed class TimedQuestRewardsController : Component
{
    internal required Image m_background;
    internal required Image m_plusSignBackground;
    internal required Label m_headerText;
    internal required RewardList m_rewards;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private Quest? m_quest;
    private TimerStatus m_status;

    /// <summary>It has changed while the quest was on the screen.</summary>
    public event Action? StatusChanged;

    public bool IsTooLate => m_quest is { IsTimedQuest: true } && m_status == TimerStatus.Expired;

    public static Node Template(out TimedQuestRewardsController controller) =>
        Kit.Row(
                Kit.Stack(Kit.Picture("kit/disc", out var disc).Fill(), Kit.Icon("plus", 40)).Sized(56),
                Tray(
                    Kit.Row(Kit.Icon("clock", 38), Kit.Text(Theme.Small, out var header)).Gap(6),
                    Color.White,
                    out var background,
                    out var rewards
                )
            )
            .Named("TimedRewards")
            .Gap(8)
            .With(
                controller = new TimedQuestRewardsController
                {
                    m_background = background,
                    m_plusSignBackground = disc,
                    m_headerText = header,
                    m_rewards = rewards,
                }
            );

    /// <summary>A heading over a row of rewards.</summary>
    public static Node Tray(Node heading, Color color, out Image background, out RewardList rewards) =>
        Kit.Column(heading.Tall(38), ResortKit.Rewards(out rewards, 108).Gap(10))
            .On(QuestAssets.ART + "tray")
            .Tinted(color)
            .Out(out background)
            .Gap(2)
            .Padded(new Edges(22, 10, 22, 22))
            .AtLeast(220);

    public void SetQuestStatus(Quest quest)
    {
        (m_quest, m_status) = (quest, StatusOf(quest));
        var (swatch, key) = m_status switch
        {
            TimerStatus.Done => (Theme.Primary, "timed_quest.done"),
            TimerStatus.Expired => (Theme.Stone, "timed_quest.expired"),
            _ => (Theme.Secondary, "timed_quest.ongoing"),
        };
        m_background.Color = m_plusSignBackground.Color = swatch.Shade;
        m_headerText.Text = m_i18N.Get(key);
        m_rewards.Show(quest.ExtraRewards);
        foreach (var reward in m_rewards.Shown)
            reward.SetClaimable(m_status != TimerStatus.Expired);
    }

    protected override void OnUpdate()
    {
        if (m_quest is null)
            return;
        if (StatusOf(m_quest) != m_status)
        {
            SetQuestStatus(m_quest);
            StatusChanged?.Invoke();
        }
        if (m_status == TimerStatus.OnGoing)
            m_headerText.Text = (m_quest.TimeLimit - m_timeManager.UtcNow).FormatTimeWithZeros();
    }

    private TimerStatus StatusOf(Quest quest) => quest.TimerStatusAt(m_timeManager.UtcNow);
}
