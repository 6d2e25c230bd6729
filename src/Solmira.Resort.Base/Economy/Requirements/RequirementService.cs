namespace Solmira.Resort.Economy.Requirements;

/// <summary>The one road by which the player pays. Consuming tests again, and does nothing if the test fails.</summary>
internal interface IRequirementService
{
    /// <param name="callback">Runs once it is paid: at once for items and levels, later for an ad or a purchase.</param>
    void Consume(Requirement requirement, IRequirementAnalyticsInfo? requirementAnalyticsInfo, Action? callback = null);

    /// <summary>All or nothing.</summary>
    void ConsumeCollection(IEnumerable<Requirement> requirements, IRequirementAnalyticsInfo? requirementAnalyticsInfo);

    bool CanConsume(Requirement requirement);

    bool CanConsumeCollection(
        IEnumerable<Requirement> requirements,
        IRequirementAnalyticsInfo? requirementAnalyticsInfo = null
    );
}

internal sealed class RequirementService(
    GenericRequirementCheckerFactory checkers,
    GenericCollectionRequirementCheckerFactory collectionCheckers
) : IRequirementService
{
    public void Consume(
        Requirement requirement,
        IRequirementAnalyticsInfo? requirementAnalyticsInfo,
        Action? callback
    ) => checkers.Create(requirement, requirementAnalyticsInfo).Consume(callback);

    public void ConsumeCollection(
        IEnumerable<Requirement> requirements,
        IRequirementAnalyticsInfo? requirementAnalyticsInfo
    ) => collectionCheckers.Create(requirements, requirementAnalyticsInfo).Complete();

    public bool CanConsume(Requirement requirement) => checkers.Create(requirement).CanConsume();

    public bool CanConsumeCollection(
        IEnumerable<Requirement> requirements,
        IRequirementAnalyticsInfo? requirementAnalyticsInfo
    ) => collectionCheckers.Create(requirements, requirementAnalyticsInfo).IsComplete();
}
