namespace Solmira.Resort.Hud.Notices;

/// <summary>What comes up by itself, mostly when the resort has loaded.</summary>
internal sealed class NoticesInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<MessageQueueManager>();
        container.Bind<UIScreenOrderToShowInBeginGame>();
        container.Bind<RetroactiveScreenController.Factory>();
        container.BindScreen<RateMeScreen>(RateMeScreen.Template);
        container.BindScreen<RetroactiveScreen>(RetroactiveScreen.Template);
        container.BindScreen<UpdateRewardScreen>(UpdateRewardScreen.Template);
    }
}
