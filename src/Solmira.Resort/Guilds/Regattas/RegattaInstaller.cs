using Solmira.Resort.Guilds.Regattas.Club;
using Solmira.Resort.Guilds.Regattas.Screens;
using Solmira.Resort.Loading;

namespace Solmira.Resort.Guilds.Regattas;

internal sealed class RegattaInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<RegattaManager>();
        container.Bind<RegattaExtras>();
        container.Bind<RegattaPersistence>();
        container.Bind<RegattaEndPointManager>();
        container.BindScreen<RegattaScreen>(RegattaScreen.Template);
        container.BindScreen<RegattaRewardScreen>(RegattaRewardScreen.Template);
    }
}

[LoadingGroup(GroupNames.GAME)]
internal sealed class RegattaLoadingOperation(RegattaManager regattaManager) : TableLoadingOperation
{
    public override string FailTitle => "Failed to load Regatta file";
    public override string FailDescription => "There was an error getting Regatta File." + TRY_AGAIN;

    protected override void LoadTables() =>
        regattaManager.Init(
            TableOrEmpty<RegattaTasksData>("regattatasks"),
            TableOrEmpty<RegattaDefinitionData>("regattadefinition"),
            TableOrEmpty<RegattaLeaderboardData>("regattaleaderboards")
        );
}
