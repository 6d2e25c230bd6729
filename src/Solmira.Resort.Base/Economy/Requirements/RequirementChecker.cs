namespace Solmira.Resort.Economy.Requirements;

/// <summary>Tests and consumes one requirement. It is made for one call.</summary>
internal interface IRequirementChecker
{
    void Consume(Action? callback);

    bool CanConsume();
}

internal abstract class RequirementChecker<T>(T requirement) : IRequirementChecker
    where T : Requirement
{
    protected T Requirement => requirement;

    public abstract void Consume(Action? callback);

    public abstract bool CanConsume();
}

internal interface IRequirementCheckerFactory
{
    Type RequirementType { get; }

    IRequirementChecker Create(Requirement requirement);
}

internal sealed class RequirementCheckerFactory<T, TChecker> : FactoryBase, IRequirementCheckerFactory
    where T : Requirement
    where TChecker : IRequirementChecker
{
    public Type RequirementType => typeof(T);

    public IRequirementChecker Create(Requirement requirement) => Container.Create<TChecker>((T)requirement);
}

/// <summary>Makes the checker of a requirement's own kind, and throws for a kind that has none.</summary>
internal sealed class GenericRequirementCheckerFactory(List<IRequirementCheckerFactory> factories)
{
    private readonly Dictionary<Type, IRequirementCheckerFactory> m_factories = factories.ToDictionary(factory =>
        factory.RequirementType
    );

    public IRequirementChecker Create(Requirement requirement, IRequirementAnalyticsInfo? analyticsInfo = null)
    {
        var checker = m_factories[requirement.GetType()].Create(requirement);
        (checker as ItemRequirementChecker)?.SetRequirementAnalyticsInfo(analyticsInfo);
        return checker;
    }
}
