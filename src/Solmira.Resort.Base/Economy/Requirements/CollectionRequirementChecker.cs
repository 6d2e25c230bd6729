namespace Solmira.Resort.Economy.Requirements;

/// <summary>Tests and consumes a list. It is made for one call.</summary>
internal interface ICollectionRequirementChecker
{
    void Complete();

    bool IsComplete();
}

internal abstract class CollectionRequirementChecker<T>(List<T> requirements, IRequirementAnalyticsInfo analyticsInfo)
    : ICollectionRequirementChecker
    where T : Requirement
{
    [Inject]
    protected readonly GenericRequirementCheckerFactory m_checkers = null!;

    protected List<T> Requirements => requirements;

    /// <summary>What is logged when the list is consumed although it is not met.</summary>
    protected abstract string Refusal { get; }

    public void Complete()
    {
        if (IsComplete())
            requirements.ForEach(requirement => m_checkers.Create(requirement, analyticsInfo).Consume(null));
        else
            Log.Error(Refusal);
    }

    public abstract bool IsComplete();
}

internal interface ICollectionRequirementCheckerFactory
{
    Type RequirementType { get; }

    ICollectionRequirementChecker Create(
        IEnumerable<Requirement> requirements,
        IRequirementAnalyticsInfo analyticsInfo
    );
}

internal sealed class CollectionRequirementCheckerFactory<T, TChecker>
    : FactoryBase,
        ICollectionRequirementCheckerFactory
    where T : Requirement
    where TChecker : ICollectionRequirementChecker
{
    public Type RequirementType => typeof(T);

    public ICollectionRequirementChecker Create(
        IEnumerable<Requirement> requirements,
        IRequirementAnalyticsInfo analyticsInfo
    ) => Container.Create<TChecker>(requirements.Cast<T>().ToList(), analyticsInfo);
}

/// <summary>Makes the checker for the element type that the caller names, or else the one for mixed lists.</summary>
internal sealed class GenericCollectionRequirementCheckerFactory(List<ICollectionRequirementCheckerFactory> factories)
{
    private readonly Dictionary<Type, ICollectionRequirementCheckerFactory> m_factories = factories.ToDictionary(
        factory => factory.RequirementType
    );

    public ICollectionRequirementChecker Create<T>(
        IEnumerable<T> requirements,
        IRequirementAnalyticsInfo? analyticsInfo
    )
        where T : Requirement =>
        (m_factories.GetValueOrDefault(typeof(T)) ?? m_factories[typeof(Requirement)]).Create(
            requirements,
            analyticsInfo ?? RequirementAnalyticsInfo.None
        );
}
