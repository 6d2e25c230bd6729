using Solmira.Resort.Quests.Screens;

namespace Solmira.Resort.Quests;

internal sealed class QuestModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        QuestAssets.Register(AssetCatalogue.Current);
        container.Bind<QuestPersistence>();
        container.Bind<QuestManager>();
        container.Bind<QuestService>();
        container.Bind<PromisedGoods>();
        container.BindClaimer<QuestReward, QuestRewardClaimer>();
        container.Bind<RetroactiveRewards>();
        container.Bind<GoalItem.Factory>();
        container.Bind<QuestScreenController.Factory>();
        container.BindScreen<QuestScreen>(QuestScreen.Template);
    }
}
