using Solmira.Campaign.BattleMeta.Campaign.Finish;
using Solmira.Campaign.BattleMeta.Campaign.Map;
using Solmira.Campaign.BattleMeta.Campaign.Team;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Common.UI.Dialogs;

namespace Solmira.Campaign.BattleMeta.Campaign;

/// <summary>All that lies between two fights. It comes after the stage manager, whose first unlocks the map needs.</summary>
internal sealed class CampaignInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<BattleUnitUpgradeManager>();
        container.Bind<PreBattleSharedInfo>();
        container.Bind<MapManager>();
        container.Bind<StageEnd>();
        container.Bind<UnfinishedStage>().As<IUnsavedPlay>();

        container.BindScreen<MapScreen>(MapScreen.Template);
        container.BindScreen<CharacterSelectionScreen>(CharacterSelectionScreen.Template);
        container.BindScreen<CharacterListScreen>(CharacterListScreen.Template);
        container.BindScreen<CharacterDetailScreen>(CharacterDetailScreen.Template);
        container.BindScreen<FinishBattleScreen>(FinishBattleScreen.Template);
        container.BindScreen<UnlockEventScreen>(UnlockEventScreen.Template);

        StageAssets.Register(AssetCatalogue.Current);
    }
}
