using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.Levels.Ranks;

namespace Solmira.Resort.Levels;

internal sealed class LevelUpModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<LevelUpManager>();
        container.Bind<LevelScreenHold>();
        container.Bind<LandHerald>();
        container.Bind<ResortLevelManager>();
        container.Bind<ResortLevelPersistence>();
        container.BindClaimer<ExperienceReward, ExperienceRewardClaimer>();
        container.BindClaimer<AppealReward, AppealRewardClaimer>();
        container.BindScreen<LevelUpScreen>(LevelUpScreen.Template);
        container.BindScreen<LevelUpMilestoneScreen>(LevelUpMilestoneScreen.Template);
        container.BindScreen<ResortLevelUpScreen>(ResortLevelUpScreen.Template);
        container.BindScreen<ResortLevelScreen>(ResortLevelScreen.Template);
        RankAssets.Register(AssetCatalogue.Current);
    }
}
