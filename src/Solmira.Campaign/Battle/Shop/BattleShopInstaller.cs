namespace Solmira.Campaign.Battle.Shop;

/// <summary>Binds the shop between fights, and its shelf.</summary>
internal sealed class BattleShopInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<BattleShopManager>();
        container.BindComponent<BattleShopCharacterHUD>();
    }
}
