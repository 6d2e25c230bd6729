namespace Solmira.Campaign.Battle.Selection;

/// <summary>Binds what the player selects between fights. It comes after the shop, which must hear a tap on a cell first.</summary>
internal sealed class SelectionInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<UnitSelectionManager>();
        container.Bind<UnitSelectionHighlightManager>();
        container.Bind<UnitStatusInfoViewManager>();
        container.BindComponent<UnitStatusInfoView>();
        AutoBattleAssetPaths.Register(AssetCatalogue.Current);
        DraggableUnit.Register(AssetCatalogue.Current);
    }
}
