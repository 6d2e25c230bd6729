using Solmira.Resort.Loading;

namespace Solmira.Resort.Quests;

[LoadingGroup(GroupNames.GAME)]
internal sealed class QuestsLoadingOperation(QuestService questService) : TableLoadingOperation
{
    public override string FailTitle => "Failed to load quest file";
    public override string FailDescription => "There was an error loading quest." + TRY_AGAIN;

    // The save is pruned by the table, so a table that cannot be trusted must not reach it.
    protected override void LoadTables()
    {
        var quests = Table<Quest>("quest");
        if (FindFault(quests) is { } fault)
        {
            Log.Error(fault);
            Fail(fault);
            return;
        }
        questService.LoadQuests(quests);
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
