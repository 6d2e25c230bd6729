using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Quests.Screens;

internal sealed record QuestScreenData(Quest Quest);

internal sealed class QuestScreenController(QuestScreenData data, QuestService questService) : IScreenController
{
    public Quest Quest => data.Quest;
    public List<GoalBase> Goals => Quest.Goals;
    public List<Reward> Rewards => Quest.GetRewards();
    public List<Reward> MainRewards => Quest.MainRewards;
    public List<Reward> ExtraRewards => Quest.ExtraRewards;

    /// <summary>The screen's OK button.</summary>
    public Button? QuestButton { get; set; }

    public bool IsGoalsCompleted() => Goals.Count > 0 && Quest.IsReadyToComplete;

    public void TryCompleteQuest()
    {
        if (IsGoalsCompleted())
            questService.CompleteActiveQuest(Quest);
    }

    public sealed class Factory : TavishFactory<QuestScreenData, QuestScreenController>;
}
