using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Selection;

namespace Solmira.Campaign.Battle.Shop;

/// <summary>Binds what the player does between fights: mana, the shop and the selection.</summary>
internal sealed class BattleShopInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        AutoBattleAssetPaths.Register(AssetCatalogue.Current);
        DraggableUnit.Register(AssetCatalogue.Current);

        // The shop must hear a tap on a cell before the selection does.
        container.Bind<BattleShopManager>();
        container.Bind<BattleManaManager>();
        container.Bind<BattleManaService>();
        container.Bind<UnitSelectionManager>();
        container.Bind<UnitSelectionHighlightManager>();
        container.Bind<UnitStatusInfoViewManager>();

        container.BindComponent<BattleShopCharacterHUD>();
        container.BindComponent<ManaView>();
        container.BindComponent<UnitStatusInfoView>();
        container.BindComponent<CurrencyHUD>();
    }
}
