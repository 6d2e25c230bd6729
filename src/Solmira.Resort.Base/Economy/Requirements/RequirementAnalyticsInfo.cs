namespace Solmira.Resort.Economy.Requirements;

/// <summary>Why and where something is paid.</summary>
internal interface IRequirementAnalyticsInfo
{
    ActionType RequirementAnalyticsItemType { get; }
    AnalyticsOrigin RequirementAnalyticsItemId { get; }
    string DetailedOrigin { get; }
}

internal sealed record RequirementAnalyticsInfo(
    ActionType RequirementAnalyticsItemType,
    AnalyticsOrigin RequirementAnalyticsItemId,
    string DetailedOrigin = ""
) : IRequirementAnalyticsInfo
{
    public static RequirementAnalyticsInfo None { get; } = new(ActionType.None, AnalyticsOrigin.None);
}
