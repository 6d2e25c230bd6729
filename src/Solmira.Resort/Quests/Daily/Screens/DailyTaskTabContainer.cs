/*
 * Fills the reception's page with one task: its goal rows, its bonus, the count of collected goals
 * and the countdown. SetDailyTask takes a new task and UpdateBeforeShow redraws the current one,
 * while a goal's progress signal refreshes just the visible rows and the counter. A click on the
 * bonus button is either refused with a reason or paid by ClaimBonus, which then fires a signal
 * that makes the screen refresh.
 */
using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.Quests.GoTo;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Quests.Daily.Screens;

/// <summary>The day's goals on the notice board, and their bonus on the desk.</summary>
internal sealed class DailyTaskTabContainer : DailyTaskScreenTabContainer
{
    /// <summary>
    /// Sets the height of the board in the template and the number of goals above which it scrolls.
    /// </summary>
    public const int ROWS_IN_VIEW = 5;

    /// <summary>More of them reach down to the postcards.</summary>
    private const int ROWS_ABOVE_POSTCARDS = 3;
    private const string TEXTS = "tasks.daily_tasks.";

    internal required Label m_description;
    internal required Label m_requiredGoalsText;
    internal required Button m_claimButton;
    internal required Countdown m_countdown;
    internal required ScrollView m_scrollRect;
    internal required Node m_goalsContainer;
    internal required Image m_mainRewardImage;
    internal required TooltipGenericShower m_mainRewardTooltip;
    internal required Node m_furtherRewards;
    internal required ItemRewardView[] m_dailyTaskRewardViews;
    internal required Node m_glow;
    internal required Node[] m_claimedMarks;
    internal required HostFigure m_host;
    internal required Node m_postcards;
    internal required Harvest m_harvest;

    [Inject]
    private readonly DailyTaskManager m_dailyTaskManager = null!;

    [Inject]
    private readonly GenericGoToFactory m_goToFactory = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    /// <summary>
    /// Rows are kept and reused. After tasks with 4, 6 and 3 goals there are six rows, three of
    /// them switched off.
    /// </summary>
    private readonly List<DailyTaskGoalItem> m_rows = [];

    public override DailyTaskScreenTabType TabType => DailyTaskScreenTabType.DAILY_TASK;
    public DailyTask? DailyTask { get; private set; }

    public void SetDailyTask(DailyTask task)
    {
        DailyTask = task;
        // Five goals fit and stay fixed; a sixth makes the board scroll. This and the return to
        // the start belong to a new task, so an ordinary redraw keeps the player's place.
        m_scrollRect.Interactable = task.Goals.Count > ROWS_IN_VIEW;
        m_scrollRect.ScrollToStart();
        UpdateBeforeShow();
    }

    public void ClearDailyTask()
    {
        DailyTask = null;
        // A long task may have hidden the postcards, and no goals cover them now.
        m_postcards.SetActive(true);
    }

    public void UpdateBeforeShow()
    {
        if (DailyTask is not { } task)
            return;
        SetGoals(task);
        SetRewards(task);
        UpdateRequiredTasks();
        // An endless task has no end to count to; the screen hides the timer for it.
        if (!task.IsInfinite)
            m_countdown.Run(task.GetEndTime());
    }

    protected override void OnCreate()
    {
        m_claimButton.Clicked += OnClaimButtonClick;
        Listen<OnDailyTaskGoalRewardClaimedSignal>(() => m_host.Cheer());
        Listen<OnDailyTaskGoalUpdatedSignal>(UpdateTaskGoals);
    }

    private void SetGoals(DailyTask task)
    {
        m_postcards.SetActive(task.Goals.Count <= ROWS_ABOVE_POSTCARDS);
        while (m_rows.Count < task.Goals.Count)
            m_rows.Add(m_goalsContainer.Spawn<DailyTaskGoalItem>(DailyTaskGoalItem.Template(m_harvest)));
        foreach (var (index, row) in m_rows.Index())
        {
            row.Node.SetActive(index < task.Goals.Count);
            // A row beyond the last goal keeps its former goal, which is why UpdateTaskGoals
            // passes over rows that are switched off.
            if (task.Goals.ElementAtOrDefault(index) is { } goal)
                row.SetGoal(goal, 0, 0, m_goToFactory.Create(goal));
        }
    }

    private void SetRewards(DailyTask task)
    {
        // Rewards of other kinds are not pictured here, though ClaimBonus pays the whole list.
        var items = task.TaskRewards.OfType<ItemReward>().ToList();
        foreach (var (index, view) in m_dailyTaskRewardViews.Index())
            view.Construct(items.ElementAtOrDefault(index));

        m_furtherRewards.SetActive(items.Count > 1);

        // The big picture stands for the first reward, of which only the amount is left.
        m_dailyTaskRewardViews[0].Icon.Node.SetActive(false);
        // The task's own picture comes first. Null removes the picture of the previous task and
        // lets the first item's sprite fill in at the end.
        m_mainRewardImage.Sprite = string.IsNullOrEmpty(task.Resource)
            ? null
            : m_assetService.GetResourceSprite(task.Resource);
        // Cleared ahead of the early return, so a task without item rewards does not keep the
        // previous task's tooltip.
        m_mainRewardTooltip.ClearTooltip();
        if (items is not [var first, ..])
            return;
        var item = m_itemManager.GetItem(first.ItemId);
        m_mainRewardTooltip.SetInfo(item);
        m_mainRewardImage.Sprite ??= m_assetService.GetItemSprite(item);
    }

    // One goal's reward may advance another.
    private void UpdateTaskGoals()
    {
        // Nothing is lost by skipping a hidden page, because UpdateBeforeShow redraws it all.
        if (!Node.IsActive)
            return;
        foreach (var row in m_rows.Where(row => row.Node.IsActiveSelf))
            row.UpdateGoals();
        UpdateRequiredTasks();
    }

    private void UpdateRequiredTasks()
    {
        if (DailyTask is not { } task)
            return;
        var collected = m_dailyTaskManager.GetCollectGoalsAmount(task.Key);
        var isClaimable = task.CanCollectRewards(collected);
        m_requiredGoalsText.Text = $"<size=84><color=#67fa76>{collected}</size></color>/{task.RequiredTasks}";
        m_description.Text = m_i18N.Get(
            TEXTS
                + (
                    task.HasCollectedRewards ? "bonus_reward_claimed"
                    : isClaimable ? "bonus_reward_ready"
                    : "bonus_reward_description"
                ),
            task.RequiredTasks
        );
        // The look changes but the button is not disabled: a click that comes too early is
        // answered with the reason.
        m_claimButton.Dress(isClaimable ? ButtonStyle.Primary : ButtonStyle.Stone);
        m_glow.SetActive(isClaimable);
        foreach (var mark in m_claimedMarks)
            mark.SetActive(task.HasCollectedRewards);
    }

    private void OnClaimButtonClick()
    {
        if (DailyTask is not { } task)
            return;
        // With 5 goals required and 3 collected, missing is 2 and the refusal names that number.
        // At zero or below the pattern fails and the next check follows.
        if (task.RequiredTasks - m_dailyTaskManager.GetCollectGoalsAmount(task.Key) is > 0 and var missing)
            m_announcer.Refuse(TEXTS + "floating_text.cant_claim", missing);
        else if (task.HasCollectedRewards)
            m_announcer.Refuse(TEXTS + "floating_text.already_claimed");
        else
            ClaimBonus(task);
    }

    private void ClaimBonus(DailyTask task)
    {
        // Set before the rewards are paid, so another click finds the bonus already claimed.
        task.HasCollectedRewards = true;
        m_rewardService.ForceClaim(task.TaskRewards, task.ClaimerInfo);
        m_harvest.Celebrate(task.TaskRewards, m_mainRewardImage.Node.Position);
        m_host.Cheer();
        // Fired last, when the flag is set, so the screen's refresh draws the claimed text and
        // both ticks.
        m_signalBus.Fire(new OnDailyTaskRewardClaimedSignal(task));
    }
}
