namespace Solmira.Campaign.Battle.Mana;

/// <summary>Binds the mana of the running stage, its counter, and what flies there.</summary>
internal sealed class ManaInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<BattleManaManager>();
        container.Bind<BattleManaService>();
        container.Bind<BattleExplosionService>();
        container.BindComponent<ManaView>();
    }
}
