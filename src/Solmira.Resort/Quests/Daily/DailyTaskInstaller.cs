using Solmira.Resort.Economy.Claimers;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Quests.Daily.Screens;

namespace Solmira.Resort.Quests.Daily;

internal sealed class DailyTaskInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<DailyTaskManager>();
        container.Bind<DailyTaskPersistence>();
        container.BindScreen<DailyTaskScreen>(DailyTaskScreen.Template);
        container.BindClaimer<DailyTaskReward, DailyTaskRewardClaimer>();
    }
}

internal sealed class DailyTaskRewardClaimer(DailyTaskReward reward, DailyTaskManager tasks, FeatureManager features)
    : GrantClaimer<DailyTaskReward>(reward)
{
    public override bool CanClaim() => features.IsFeatureUnlocked(FeatureKeys.DAILY_TASK);

    protected override void OnClaim() => tasks.OverrideActiveDailyTaskByReward(Reward);
}
