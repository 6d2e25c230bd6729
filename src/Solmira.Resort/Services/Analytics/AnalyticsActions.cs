namespace Solmira.Resort.Services.Analytics;

// Their names, or texts made from them, are the "actionName" of events.

internal enum AnalyticsChainOfferActionType
{
    Start,
    Progress,
    Finish,
}

internal enum AnalyticsDailyTaskActionType
{
    TaskTriggered,
    GoalCompleted,
    GoalClaimed,
    TaskCompleted,
    RequiredCompleted,
    TaskClaimed,
    TimeEnded,
}

internal enum AnalyticsGuildActionType
{
    Join,
    Leave,
    RequestJoin,
    RequestItem,
    Create,
    Delete,
}

internal enum RegattaActions
{
    JOIN,
    REWARDS_CLAIMED,
    TASK_STARTED,
    TASK_REMOVED,
    TASK_FAILED,
    TASK_COMPLETED,
    TASK_SPEEDUP,
}

internal enum RuinsActions
{
    ITEM_RECEIVED,
    BLOCK_DESTROYED,
    PURCHASE_TOOL,
    ITEM_USED,
}
