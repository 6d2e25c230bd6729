using Solmira.Resort.Economy.Levels.Retroactive;

namespace Solmira.Resort.Economy.Levels;

internal sealed class PlayerModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<XpManager>(); // First: the player's manager asks it for the block when loading ends.
        container.Bind<PlayerManager>();
        container.Bind<PlayerPersistence>();
        container.Bind<TrackerService>();
        container.Bind<RetroactiveRewards>();
        container.Bind<RetroactiveRewardsPersistence>();
    }
}
