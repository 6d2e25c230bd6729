using Solmira.Resort.Economy.Levels.Ranks;

namespace Solmira.Resort.Economy.Levels;

internal sealed class LevelUpModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<LevelUpManager>();
        container.Bind<ResortLevelManager>();
        container.Bind<ResortLevelPersistence>();
        RankAssets.Register(AssetCatalogue.Current);
    }
}
