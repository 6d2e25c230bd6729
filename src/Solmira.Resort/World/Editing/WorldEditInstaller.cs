namespace Solmira.Resort.World.Editing;

internal sealed class WorldEditInstaller : IInstaller
{
    public void InstallBindings(Container container) => container.Bind<WorldManager>();
}
