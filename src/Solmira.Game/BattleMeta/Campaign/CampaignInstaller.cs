namespace Solmira.Game.BattleMeta.Campaign;

/// <summary>All that lies between two fights. It comes after the stage manager, whose first unlocks the deck and the map need.</summary>
internal sealed class CampaignInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<BattleUnitUpgradeManager>();
        container.Bind<DeckService>();
        container.Bind<PreBattleSharedInfo>();
        container.Bind<MapManager>();

        container.BindScreen<MapScreen>(MapScreen.Template);
        container.BindScreen<CharacterSelectionScreen>(CharacterSelectionScreen.Template);
        container.BindScreen<CharacterListScreen>(CharacterListScreen.Template);
        container.BindScreen<CharacterDetailScreen>(CharacterDetailScreen.Template);
        container.BindScreen<FinishBattleScreen>(FinishBattleScreen.Template);
        container.BindScreen<UnlockEventScreen>(UnlockEventScreen.Template);
    }
}
