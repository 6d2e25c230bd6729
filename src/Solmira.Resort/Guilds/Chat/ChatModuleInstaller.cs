/*
 * Binds the history, the hub client and the manager of the guild chat.
 */
namespace Solmira.Resort.Guilds.Chat;

internal sealed class ChatModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<GuildChatPersistence>();
        container.Bind<ChatHubClient>();
        container.Bind<ChatManager>();
    }
}
