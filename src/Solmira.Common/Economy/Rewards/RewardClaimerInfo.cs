namespace Solmira.Common.Economy.Rewards;

/// <summary>Where and why a reward is claimed.</summary>
public interface IRewardClaimerInfo
{
    /// <summary>The point of the world that drops and bursts start from.</summary>
    Vector2 PositionDrop { get; }
    ActionType AnalyticsItemType { get; }
    AnalyticsOrigin AnalyticsItemId { get; }
    string? DetailedOrigin { get; }
}

public sealed record RewardClaimerInfo(
    Vector2 PositionDrop,
    ActionType AnalyticsItemType,
    AnalyticsOrigin AnalyticsItemId,
    string? DetailedOrigin = null
) : IRewardClaimerInfo;
