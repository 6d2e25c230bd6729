using Solmira.Resort.Loading;
using Solmira.Resort.Quests.Daily;

namespace Solmira.Resort.Quests;

[LoadingGroup(GroupNames.GAME)]
internal sealed class QuestsLoadingOperation(QuestService questService, DailyTaskManager dailyTaskManager)
    : TableLoadingOperation
{
    public override string FailTitle => "Failed to load quest file";
    public override string FailDescription => "There was an error loading quest." + TRY_AGAIN;

    // The save is pruned by the table, so a table that cannot be trusted must not reach it.
    protected override void LoadTables()
    {
        var quests = Table<Quest>("quest");
        var dailyTasks = TableOrEmpty<DailyTask>("daily task");
        if (FindFault([.. quests, .. dailyTasks]) is { } fault)
        {
            Log.Error(fault);
            Fail(fault);
            return;
        }
        questService.LoadQuests(quests);
        dailyTaskManager.Init(dailyTasks);
    }

    private static string? FindFault(IEnumerable<QuestBase> rows) =>
        (
            from row in rows
            from goal in row.Goals
            let fault = goal.FindFault()
            where fault is not null
            select $"The goal {goal.GoalKey} of \"{row.Key}\" {fault}."
        ).FirstOrDefault();
}
