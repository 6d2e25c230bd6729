using Solmira.Resort.Guilds.Screens;

namespace Solmira.Resort.Guilds;

internal sealed class GuildModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<GuildPersistence>();
        container.Bind<GuildManager>();
        container.BindScreen<GuildScreen>(GuildScreen.Template);
    }
}
