using Solmira.Resort.Loading;

namespace Solmira.Resort.Economy.Features;

internal sealed class FeatureManagerInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<FeatureManager>();
        container.Bind<FeaturePersistence>();
    }
}

[LoadingGroup(GroupNames.GAME, GroupNames.FRIEND_LOAD)]
internal sealed class FeaturesLoadingOperation(FeatureManager featureManager) : TableLoadingOperation
{
    public override float Progress => IsDone ? 1 : 0;
    public override bool HasTimeout => false;
    public override string DisplayMessage => "Loading Features";
    public override string FailTitle => "Features loading failed";
    public override string FailDescription => FailMessage;

    protected override void LoadTables() => featureManager.Init(TableOrEmpty<Feature>("feature"));
}
