using Solmira.Resort.Quests.Goals;
using Solmira.Resort.Quests.GoTo;
using Solmira.Resort.Quests.Hud;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Quests.Screens;

/// <summary>A line of the quest screen's sheet.</summary>
internal sealed class GoalItem : GoalItemBase
{
    internal required Node m_upDivider;
    internal required Node m_downDivider;
    internal required Node m_progressTag;
    internal required Node m_completeGoalIcon;

    [Inject]
    private readonly HUDQuests m_hudQuests = null!;

    [Inject]
    private readonly EventOutline m_eventOutline = null!;

    public static Node Template()
    {
        var face = new GoalFace();
        return Kit.Row(
                face.IconContainer,
                face.Description.Node.AtMost(height: 120).Shrinking().Flex(),
                Kit.Tag(face.Progress.Node).Out(out var tag),
                face.GoToButton.Node,
                Kit.Icon("resort/places/daily/tick", 88).Named("Done").Out(out var done),
                Kit.Divider().Docked(Anchor.Top).Out(out var up),
                Kit.Divider().Docked(Anchor.Bottom).Out(out var down)
            )
            .Named("Goal")
            .Gap(12)
            .Tall(132)
            .Stretched()
            .With(
                new GoalItem
                {
                    Face = face,
                    m_upDivider = up,
                    m_downDivider = down,
                    m_progressTag = tag,
                    m_completeGoalIcon = done,
                }
            );
    }

    public override void SetGoal(GoalBase goal, int goalIndex, int goalQuantity, IGoTo? goalGoTo)
    {
        base.SetGoal(goal, goalIndex, goalQuantity, goalGoTo);
        m_progressTag.SetActive(Face.Progress.Node.IsActiveSelf);
        m_upDivider.SetActive(goalQuantity == 2 && goalIndex == 0);
        m_downDivider.SetActive(goalQuantity == 2 || goalIndex < goalQuantity - 1);
        m_eventOutline.Apply(Face.Icon, m_item);
    }

    protected override void UpdateGoalProgression()
    {
        GoToButton.Node.SetActive(!m_goal.IsCompleted);
        m_completeGoalIcon.SetActive(m_goal.IsCompleted);
        Face.Progress.Text = ProgressText;
    }

    protected override void ShowHelpDialog()
    {
        PlayHelpDialog(m_hudQuests.EntryOf(m_goal.ParentQuest) is { } entry ? entry.ShowQuest : null);
        m_screenManager.GetScreen<QuestScreen>().Hide();
    }

    protected override void OnGoToButtonClick()
    {
        m_screenManager.GetScreen<QuestScreen>().Hide();
        base.OnGoToButtonClick();
    }

    public sealed class Factory : TavishFactory<Node, GoalItem>
    {
        protected override GoalItem OnCreate(Node parent) => Container.Instantiate<GoalItem>(Template(), parent);
    }
}
