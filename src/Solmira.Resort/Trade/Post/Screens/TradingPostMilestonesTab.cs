using Solmira.Common.UI.Tooltips;
using Solmira.Resort.UI;
using static Solmira.Resort.Trade.Post.Screens.PostKit;

namespace Solmira.Resort.Trade.Post.Screens;

/// <summary>The sign under the board, which counts the deals to the next gift. It also begins the new day.</summary>
internal sealed class TradingPostMilestonesTab : Component
{
    internal required Node m_tabContainer;
    internal required Node m_milestonesContainer;
    internal required Node m_nextRewardContainer;
    internal required Countdown[] m_timers;
    internal required Label m_giftsText;
    internal required Label m_dealsText;
    internal required ProgressBar m_dealsBar;

    [Inject]
    private readonly TradeDealManager m_manager = null!;

    [Inject]
    private readonly TradeDealPersistence m_persistence = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    public required TooltipGenericShower TooltipGeneric { get; init; }

    public static Node Template()
    {
        var tooltip = new TooltipGenericShower { OverrideOffset = new Vector2(0, 70) };
        var dealCount = Kit.Row(Kit.Caption("screen.trading_post.deals"), Kit.Caption(out var deals)).Gap(8);
        var giftCount = Kit.Row(
                Kit.Text(Theme.Small, "screen.trading_post.gifts"),
                Kit.Text(Theme.Small, out var gifts)
            )
            .Gap(6)
            .On("kit/tag")
            .Padded(14, 0)
            .Tall(40);
        var progress = Kit.Stack(
                Kit.Column(
                        Kit.Row(
                            Kit.Text(Theme.Subheading, "screen.trading_post.next_gift"),
                            Kit.Spacer(),
                            Kit.Row(
                                    ResortKit.Clock(out var timeLeft, Theme.Note),
                                    Kit.Text(Theme.Note, "screen.trading_post.time_left")
                                )
                                .Gap(6)
                        ),
                        Kit.Bar(ButtonStyle.Primary, out var bar, 44, dealCount)
                    )
                    .Gap(6)
                    .Wide(500)
                    .Pinned(Anchor.Center, -71, 2),
                Kit.Stack(Prop("gift"), giftCount.Pinned(Anchor.Bottom, 0, 8))
                    .Named("Gift")
                    .Solid()
                    .With(tooltip)
                    .Pinned(Anchor.Right, -88, 16)
            )
            .Fill();
        var tomorrow = Kit.Row(
            Kit.Icon("check", 60),
            Kit.Text(Theme.Subheading, "screen.trading_post.more_gifts"),
            ResortKit.Clock(out var timeToWait, Theme.Heading)
        );
        return Kit.Stack(Kit.Stack(Prop("slate"), progress, tomorrow.Pinned(Anchor.Center, 0, 4)).Out(out var sign))
            .Named("Milestones")
            .With(
                new TradingPostMilestonesTab
                {
                    TooltipGeneric = tooltip,
                    m_tabContainer = sign,
                    m_milestonesContainer = progress,
                    m_nextRewardContainer = tomorrow,
                    m_timers = [timeLeft, timeToWait],
                    m_giftsText = gifts,
                    m_dealsText = deals,
                    m_dealsBar = bar,
                }
            );
    }

    public void UpdateMilestones()
    {
        var (deals, goal) = (m_persistence.CurrentMilestonesDeals, m_manager.MilestonesDealsGoal);
        m_giftsText.Text = $"{m_persistence.CurrentGifts}/{m_manager.MaxMilestonesGifts}";
        m_dealsText.Text = $"{deals}/{goal}";
        m_dealsBar.Value = goal > 0 ? MathX.Clamp01((float)deals / goal) : 0;
    }

    public void CheckIfIsMilestonesCompleted()
    {
        SetMilestonesTabContainer(m_manager.LevelHasMilestones);
        SetMilestonesContainer(!m_persistence.IsMilestonesCompleted);
        UpdateMilestones();
    }

    public void SetMilestonesTabContainer(bool isActive) => m_tabContainer.SetActive(isActive);

    /// <summary>Shows the progress, or else the wait for tomorrow's gifts.</summary>
    public void SetMilestonesContainer(bool isEnabled)
    {
        m_milestonesContainer.SetActive(isEnabled);
        m_nextRewardContainer.SetActive(!isEnabled);
    }

    protected override void OnUpdate()
    {
        if (m_timeManager.UtcNow > m_persistence.TimeToResetMilestone)
        {
            m_manager.ClearOutdatedMilestones();
            m_manager.UpdateCurrentDispensaryMilestone();
            m_manager.UpdateCurrentDispensaryMilestoneReward(nextMilestone: false);
            UpdateMilestones();
        }
        foreach (var timer in m_timers)
            timer.Show(m_persistence.TimeToResetMilestone - m_timeManager.UtcNow);
    }
}
