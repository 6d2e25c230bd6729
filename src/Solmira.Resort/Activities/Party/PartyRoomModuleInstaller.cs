using Solmira.Resort.Activities.Party.Screens;
using Solmira.Resort.Loading;

namespace Solmira.Resort.Activities.Party;

internal sealed class PartyRoomModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        PartyAssets.Register(AssetCatalogue.Current);
        container.Bind<PartyRoomPersistence>();
        container.Bind<PartyRoomManager>();
        container.Bind<PartyRoomExtras>();
        container.Bind<PartyRoom.Factory>();
        container.Bind<PartyRoomScreenController.Factory>();
        container.BindScreen<PartyRoomScreen>(PartyRoomScreen.Template);
        container.BindScreen<PartyRoomPopUpScreen>(PartyRoomPopUpScreen.Template);
    }
}

[LoadingGroup(GroupNames.GAME, GroupNames.FRIEND_LOAD)]
internal sealed class PartyRoomLoadingOperation(IPartyRoomManager manager) : TableLoadingOperation
{
    public const string TABLE = "partyroomgroups";

    public override string FailTitle => "Failed to load party room file";
    public override string FailDescription => "There was an error getting party room file." + TRY_AGAIN;

    protected override void LoadTables()
    {
        var groups = TableOrEmpty<PartyRoomGroup>(TABLE);
        if (groups is [])
            Log.Error($"[PartyRoomManager][Load] The table \"{TABLE}\" is missing or empty, so parties have no prizes");
        manager.Load(groups);
    }
}
