using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Guilds.Regattas;

internal sealed record OnRegattaTaskGoalUpdatedSignal(GoalBase GoalBase);

internal sealed record OnRegattaTaskGoalCompletedSignal(GoalBase GoalBase);

/// <summary>The race and the guild's entry in it are both known.</summary>
internal sealed class OnSuccessGettingRegattaDTOSignal;

/// <summary>The guild's final place is known, whether or not it pays.</summary>
internal sealed class OnRegattaRewardReadySignal;

/// <param name="FailedTasks">Those that expired.</param>
internal sealed record OnRegattaRewardsClaimedSignal(
    string GuildID,
    string GuildName,
    int CompletedTasks,
    int FailedTasks,
    int DiscardedTasks,
    int TasksCount,
    int SpeedUpTasks,
    int PlayerScore
);

/// <summary>The joined race is over and done with, and all that was fetched is forgotten.</summary>
internal sealed class OnRegattaClosedSignal;

internal sealed class OnJoinRegattaSignal;

internal sealed class OnRegattaTaskStartedSignal;

internal sealed class OnRegattaTaskSpeedUpedSignal;

internal sealed class OnRegattaTaskCompletedSignal;

/// <summary>The running task has expired.</summary>
internal sealed class OnRegattaTaskFailedSignal;

/// <summary>The player has discarded the running task.</summary>
internal sealed class OnRegattaTaskRemovedSignal;

/// <summary>Nothing calls this yet.</summary>
internal sealed record OnRegattaFailedEndPointSignal(string ErrorMessage);
