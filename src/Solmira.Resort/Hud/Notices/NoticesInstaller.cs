using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.Levels.Retroactive;
using Solmira.Resort.UI;

namespace Solmira.Resort.Hud.Notices;

/// <summary>What comes up by itself, mostly when the resort has loaded.</summary>
internal sealed class NoticesInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<MessageQueueManager>();
        container.Bind<UIScreenOrderToShowInBeginGame>();
        container.Bind<RetroactiveScreenController.Factory>();
        container.BindScreen<RetroactiveScreen>(RetroactiveScreen.Template);
        container.BindScreen<UpdateRewardScreen>(UpdateRewardScreen.Template);
    }
}
