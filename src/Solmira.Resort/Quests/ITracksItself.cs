using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Quests;

/// <summary>A quest of another feature, which announces its goals' progress and has a screen of its own.</summary>
internal interface ITracksItself
{
    UIScreen<IScreenController> FindScreen(ScreenManager screens);

    void OnGoalUpdated(SignalBus? signalBus, GoalBase goal);

    void OnGoalCompleted(SignalBus? signalBus, GoalBase goal);
}
