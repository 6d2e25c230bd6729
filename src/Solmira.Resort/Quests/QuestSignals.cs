using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Quests;

internal sealed record OnStartQuest(Quest Quest);

/// <summary>The quest has left the active ones. If it was claimed, its rewards are paid next.</summary>
internal sealed record OnCompleteQuest(Quest Quest);

/// <summary>A saved quest is running again.</summary>
internal sealed record OnQuestInitializedSignal(Quest Quest);

internal sealed record OnQuestGoalUpdated(GoalBase GoalBase);

/// <summary>Fired again whenever a goal that is done counts some more.</summary>
internal sealed record OnQuestGoalCompletedSignal(GoalBase GoalBase, QuestBase QuestBase);

internal sealed record OnDailyTaskGoalUpdatedSignal(GoalBase GoalBase);

internal sealed record OnDailyTaskGoalCompletedSignal(GoalBase GoalBase);

/// <summary>The lessons are over, and the quest is still open.</summary>
internal sealed record OnContinueQuestSignal(Quest Quest);
