namespace Solmira.Campaign.Battle.Deck;

/// <summary>Binds the deck. It comes after the stage manager, whose first unlocks it needs.</summary>
internal sealed class DeckInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<PlayerSkillsDataManager>();
        container.Bind<DeckService>();
        HeroAssets.Register(AssetCatalogue.Current);
    }
}
