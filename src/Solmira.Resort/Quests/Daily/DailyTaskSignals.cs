using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Quests.Daily;

internal sealed record OnDailyTaskStartedSignal(DailyTask DailyTask);

/// <summary>Its time is over, or a reward replaces it.</summary>
internal sealed record OnDailyTaskTimeFinishedSignal(DailyTask DailyTask);

internal sealed record OnDailyTaskGoalRewardClaimedSignal(GoalBase GoalBase);

/// <summary>Enough goals have been collected for the bonus.</summary>
internal sealed record OnDailyTaskRequiredGoalsClaimedSignal(DailyTask DailyTask);

/// <summary>The bonus has been claimed.</summary>
internal sealed record OnDailyTaskRewardClaimedSignal(DailyTask DailyTask);

/// <summary>All of its goals are done.</summary>
internal sealed record OnDailyTaskCompletedSignal(DailyTask DailyTask);
