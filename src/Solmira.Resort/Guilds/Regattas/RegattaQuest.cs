using Solmira.Resort.Guilds.Regattas.Screens;
using Solmira.Resort.Quests;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Guilds.Regattas;

/// <summary>Tracks the goal of the player's running task. It is made anew at every load.</summary>
internal sealed class RegattaQuest : QuestBase
{
    public override QuestType QuestType => QuestType.REGATTA_QUEST;

    public void StartNew(SignalBus signalBus) => StartPersisted(signalBus, []);

    public void StartPersisted(SignalBus signalBus, Dictionary<string, int> goalDoneQuantities)
    {
        foreach (var goal in Goals)
        {
            goalDoneQuantities.TryAdd(goal.GoalKey, 0);
            goal.SetProgress(goalDoneQuantities[goal.GoalKey]);
            goal.StartTrack(signalBus, this);
        }
    }

    public override UIScreen<IScreenController> FindScreen(ScreenManager screens) => screens.GetScreen<RegattaScreen>();

    public override void OnGoalUpdated(SignalBus? signalBus, GoalBase goal) =>
        signalBus?.Fire(new OnRegattaTaskGoalUpdatedSignal(goal));

    public override void OnGoalCompleted(SignalBus? signalBus, GoalBase goal)
    {
        TryCompleteQuest();
        signalBus?.Fire(new OnRegattaTaskGoalCompletedSignal(goal));
    }

    public void StopTracking() => Goals.ForEach(goal => goal.StopTrack());

    public void TryCompleteQuest() => IsCompleted |= Goals.TrueForAll(goal => goal.IsCompleted);

    public int GetGoalQuantity(int index) => GoalAt(index)?.Quantity ?? 0;

    public int GetGoalProgress(int index) => GoalAt(index)?.DoneQuantity ?? 0;

    private GoalBase? GoalAt(int index)
    {
        var goal = Goals.ElementAtOrDefault(index);
        if (goal is null)
            Log.Warning($"Goal Not Found at Index: {index}");
        return goal;
    }
}
