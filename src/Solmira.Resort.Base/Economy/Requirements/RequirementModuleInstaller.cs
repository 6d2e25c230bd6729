namespace Solmira.Resort.Economy.Requirements;

internal sealed class RequirementModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<RequirementService>();
        container.Bind<GenericRequirementCheckerFactory>();
        container.Bind<GenericCollectionRequirementCheckerFactory>();
        container.Bind<RequirementCheckerFactory<ItemRequirement, ItemRequirementChecker>>();
        container.Bind<RequirementCheckerFactory<PlayerLevelRequirement, PlayerLevelRequirementChecker>>();
        container.Bind<RequirementCheckerFactory<ResortLevelRequirement, ResortLevelRequirementChecker>>();
        container.Bind<CollectionRequirementCheckerFactory<Requirement, GenericCollectionRequirementChecker>>();
        container.Bind<CollectionRequirementCheckerFactory<ItemRequirement, ItemRequirementCollectionChecker>>();
    }
}
