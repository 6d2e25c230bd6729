namespace Solmira.Resort.Events;

/// <param name="Index">Among the milestones by rising target, from 0.</param>
internal sealed record OnCollectMilestoneSignal(string EventID, string EventInstanceID, long Progress, int Index);

internal sealed record OnLeaderboardJoinSignal(string EventID, string EventInstanceID, long Progress);

/// <summary>An event was opened for the first time, or closed after its end. A figure that it does not have is -1.</summary>
internal sealed record OnSendAnalyticsEventModuleSignal(
    bool IsJoin,
    string EventID,
    string EventInstanceID,
    long Progress,
    int TotalMilestonesCompleted,
    int TotalMilestones,
    int LeaderboardRank
);
