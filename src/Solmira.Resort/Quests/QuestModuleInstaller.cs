namespace Solmira.Resort.Quests;

internal sealed class QuestModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<QuestPersistence>();
        container.Bind<QuestManager>();
        container.Bind<QuestService>();
        container.BindClaimer<QuestReward, QuestRewardClaimer>();
    }
}
