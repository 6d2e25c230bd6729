namespace Solmira.Resort.Economy.Levels;

internal sealed class LevelsInstaller : IInstaller
{
    public void InstallBindings(Container container) => container.Bind<PlayerPersistence>();
}
