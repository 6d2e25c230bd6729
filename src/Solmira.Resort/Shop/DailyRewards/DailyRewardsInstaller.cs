using Solmira.Resort.Loading;

namespace Solmira.Resort.Shop.DailyRewards;

internal sealed class DailyRewardsInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<DailyRewardsManager>();
        container.Bind<DailyRewardsPersistence>();
        container.BindScreen<DailyRewardsScreen>(DailyRewardsScreen.Template);
    }
}

[LoadingGroup(GroupNames.GAME)]
internal sealed class DailyRewardsLoadingOperation(DailyRewardsManager manager) : TableLoadingOperation
{
    public override string FailTitle => "Failed to load daily rewards file";
    public override string FailDescription => "There was an error getting daily rewards file." + TRY_AGAIN;

    protected override void LoadTables() => manager.Init(TableOrEmpty<DailyRewardsData>("dailyrewards"));
}
