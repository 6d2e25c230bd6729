using Solmira.Resort.Economy.Levels.Celebrations;
using Solmira.Resort.Economy.Levels.Ranks;

namespace Solmira.Resort.Economy.Levels;

internal sealed class LevelUpModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<LevelUpManager>();
        container.Bind<LevelScreenHold>();
        container.Bind<ResortLevelManager>();
        container.Bind<ResortLevelPersistence>();
        container.BindScreen<LevelUpScreen>(LevelUpScreen.Template);
        container.BindScreen<LevelUpMilestoneScreen>(LevelUpMilestoneScreen.Template);
        container.BindScreen<ResortLevelUpScreen>(ResortLevelUpScreen.Template);
        container.BindScreen<ResortLevelScreen>(ResortLevelScreen.Template);
        RankAssets.Register(AssetCatalogue.Current);
    }
}
