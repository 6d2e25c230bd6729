using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels.Retroactive;

namespace Solmira.Resort.Levels;

internal sealed class PlayerModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<XpManager>(); // First: the player's manager asks it for the block when loading ends.
        container.Bind<PlayerManager>();
        container.Bind<PlayerPersistence>();
        container.Bind<TrackerService>();
        container.Bind<RetroactiveRewardsPersistence>();
    }
}
