namespace Solmira.Resort.Quests.Hud;

internal sealed class HUDQuestsInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        var canvas = HUDQuests.Template(out var quests);
        container.BindInstance(quests);
        container.Resolve<Scene>().Add(canvas);
    }
}
