using Solmira.Resort.Friends.Likes;
using Solmira.Resort.Friends.Mailbox;

namespace Solmira.Resort.Friends.Messages;

/// <summary>Messages and their two faces: the mail box and the like balloons.</summary>
internal sealed class MessageInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<MessageManager>();
        container.Bind<MessagePersistence>();
        container.Bind<LikeBallonSpawnManager>();
        container.Bind<LikeBallon.Factory>();
        container.Bind<MailItem.Factory>();
        container.Bind<MailScreenController.Factory>();
        container.BindScreen<MailScreen>(MailScreen.Template);
        AssetCatalogue.Current.MapArt(
            AssetService.ROOT + "ui/screens/mail/sprites[inbox-picture{0}]",
            "resort/places/mail/stamp"
        );
    }
}
