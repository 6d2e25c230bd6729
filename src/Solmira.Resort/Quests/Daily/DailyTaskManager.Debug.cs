namespace Solmira.Resort.Quests.Daily;

internal sealed partial class DailyTaskManager
{
    public void DebugCompleteDailyTasks()
    {
        foreach (var goal in ActiveDailyTasks.SelectMany(task => task.Goals).Where(goal => !goal.IsCompleted))
            m_persistence.UpdateDailyTaskGoalProgress(goal.GoalKey, goal.Quantity);
    }

    /// <param name="key">Part of a row's key; empty for the day's own choice.</param>
    public void DebugFinishAndStartDailyTask(string key)
    {
        FinishActiveDailyTasks();
        if (key == "")
            StartDailyTask();
        else if (FindRowContaining(key) is { } row)
            Activate(row, DailyTask.UNTIL_MIDNIGHT);
    }

    public void DebugFinishDailyTasks() => FinishActiveDailyTasks();
}
