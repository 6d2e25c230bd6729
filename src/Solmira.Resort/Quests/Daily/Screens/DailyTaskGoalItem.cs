/*
 * Builds and drives one goal row on the notice board. Template lays out the nodes and attaches the
 * component, SetGoal fills in the goal and its reward views, and UpdateGoalProgression picks
 * between three looks: still open, ready to claim, or done. The tab container refreshes visible
 * rows through UpdateGoals when a goal's progress changes. A claim goes from the button through
 * the task manager to the reward service, after which the row redraws itself.
 */
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.Quests.GoTo;
using Solmira.Resort.Quests.Screens;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Quests.Daily.Screens;

/// <summary>A note on the reception's board: a goal with its bar, and the rewards that are claimed there.</summary>
internal sealed class DailyTaskGoalItem : GoalItemBase
{
    public const float HEIGHT = 132;

    private const float BUTTON_WIDTH = 156;

    /// <summary>At which the longest task fits, so that all are written alike.</summary>
    private const float TEXT_SIZE = 25;

    internal required Image m_paper;
    internal required Node m_completedIcon;
    internal required ProgressBar m_progressSlider;
    internal required Button m_claimButton;
    internal required ItemRewardView[] m_rewardViews;
    internal required Harvest m_harvest;

    [Inject]
    private readonly DailyTaskManager m_dailyTaskManager = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    /// <summary>
    /// A goal without rewards is not claimable even when completed, so it goes straight from open
    /// to done.
    /// </summary>
    public bool IsClaimable =>
        m_goal is { IsCompleted: true, Rewards: not [] }
        && !m_dailyTaskManager.IsGoalCollected(Task.Key, m_goal.GoalKey);

    /// <summary>
    /// The cast throws for a goal whose parent quest is not a daily task, so such goals must not be
    /// given to this row.
    /// </summary>
    private DailyTask Task => (DailyTask)m_goal.ParentQuest;
    private DailyTaskScreen Screen => m_screenManager.GetScreen<DailyTaskScreen>();

    public static Node Template(Harvest harvest)
    {
        var face = new GoalFace(iconSize: 92);
        // Two views set the limit of rewards a row can show; SetGoal loops over this array.
        var rewards = new ItemRewardView[2];
        face.Description.Style = face.Description.Style with { Size = TEXT_SIZE };
        // The go-to button, the claim button and the tick share one stack of fixed width, so
        // switching between them does not shift the rest of the row. The out variables are filled
        // while the layout is built, which is why the component is attached last.
        return Kit.Row(
                face.IconContainer,
                Kit.Column(
                        face.Description.Node.Tall(44).Shrinking().Stretched(),
                        Kit.Bar(ButtonStyle.Primary, out var bar, 38, face.Progress.Node).Stretched()
                    )
                    .Gap(2)
                    .Flex(),
                Kit.Row(ResortKit.Reward(out rewards[0], 82, false), ResortKit.Reward(out rewards[1], 82, false))
                    .Gap(14)
                    .Wide(178),
                Kit.Stack(
                        face.GoToButton.Node,
                        Kit.SmallButton(ButtonStyle.Primary, "button.claim", out var claim)
                            .Named("Claim")
                            .Sized(BUTTON_WIDTH, 88)
                            .Add(
                                Kit.Icon("effects/glint", 44).Pinned(Anchor.TopRight, 8, 8).Pulsing(0.4f, 0.5f),
                                Kit.Icon("effects/glint", 32).Pinned(Anchor.BottomLeft, -6, 0).Pulsing(0.4f, 0.7f)
                            ),
                        Kit.Icon("resort/places/daily/tick", 84).Named("Done").Out(out var done)
                    )
                    .Wide(BUTTON_WIDTH)
            )
            .Named("Task")
            .On(DailyTaskScreen.ART + "note")
            .Out(out Image paper)
            .Gap(10)
            .Padded(new Edges(34, 6, 26, 10))
            .Sized(956, HEIGHT)
            .With(
                new DailyTaskGoalItem
                {
                    Face = face,
                    m_paper = paper,
                    m_completedIcon = done,
                    m_progressSlider = bar,
                    m_claimButton = claim,
                    m_rewardViews = rewards,
                    m_harvest = harvest,
                }
            );
    }

    public override void SetGoal(GoalBase goal, int goalIndex, int goalQuantity, IGoTo? goalGoTo)
    {
        base.SetGoal(goal, goalIndex, goalQuantity, goalGoTo);
        // Other kinds of reward are left out of the picture but are still paid, since the claim
        // passes the goal's whole list. With three shown kinds, the third has no view; with one,
        // the second view is given null.
        var shown = goal.Rewards.FindAll(reward => reward is ItemReward or ExperienceReward);
        foreach (var (index, view) in m_rewardViews.Index())
            view.Construct(shown.ElementAtOrDefault(index));
    }

    public void UpdateGoals() => UpdateGoalProgression();

    protected override void OnCreate()
    {
        base.OnCreate();
        m_claimButton.Clicked += OnClaimButtonClick;
    }

    protected override void UpdateGoalProgression()
    {
        // Completed but not claimable covers both a collected goal and one that had nothing to
        // claim. The three SetActive calls below therefore leave exactly one node on: go-to for an
        // open goal, claim for a ready one, the tick for a done one.
        var isDone = m_goal.IsCompleted && !IsClaimable;
        GoToButton.Node.SetActive(!m_goal.IsCompleted);
        m_claimButton.Node.SetActive(IsClaimable);
        m_completedIcon.SetActive(isDone);
        m_paper.Sprite = Art.Get(
            DailyTaskScreen.ART
                + (
                    isDone ? "note-done"
                    : IsClaimable ? "note-ready"
                    : "note"
                )
        );
        m_progressSlider.Jump(m_goal.Progress);
        Face.Progress.Text = m_goal.IsCompleted
            ? $"<color=#79530C> {m_i18N.Get("button.done")} </color>"
            : ProgressText;
    }

    protected override void ShowHelpDialog()
    {
        // The callback brings the screen back after it is hidden here for the dialog.
        PlayHelpDialog(() => Screen.Show());
        Screen.Hide();
    }

    protected override void OnGoToButtonClick()
    {
        // Unlike the help dialog, this leaves no callback to reopen the screen.
        Screen.Hide();
        base.OnGoToButtonClick();
    }

    private void OnClaimButtonClick()
    {
        // Tested again at the click, because the goal's state may have changed since the button
        // was drawn.
        if (!IsClaimable)
            return;
        // The manager is told first, before the rewards are granted, as a reward may itself
        // advance another goal and set off a redraw of the rows.
        m_dailyTaskManager.ClaimGoalRewards(m_goal);
        m_rewardService.ForceClaim(m_goal.Rewards, Task.ClaimerInfo);
        // Uses the button's position, so it runs before the redraw below hides the button.
        m_harvest.Celebrate(m_goal.Rewards, m_claimButton.Node.Position);
        UpdateGoalProgression();
        // The tick is switched on by the redraw, so the bump has to follow it.
        m_completedIcon.Bump();
    }
}
