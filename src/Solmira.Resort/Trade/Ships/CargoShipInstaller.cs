using Solmira.Resort.Buildings;
using Solmira.Resort.Trade.Ships.Screen;

namespace Solmira.Resort.Trade.Ships;

internal sealed class CargoShipInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<CargoShipManager>();
        container.Bind<CargoShipDealOverridePersistence>();
        container.Bind<CargoShipBuilder>();
        container.Bind<CargoShipService>();
        container.Bind<CargoShip.Factory>();
        container.Bind<CargoShipDeal.Factory>();
        container.Bind<CargoShipScreenController.Factory>();
        container.Bind<CargoShipPopUpController.Factory>();
        container.BindClaimer<CargoShipDealOverrideReward, CargoShipDealOverrideRewardClaimer>();
        container.BindScreen<CargoShipScreen>(CargoShipScreen.Template);
        container.BindScreen<CargoShipPopUpScreen>(CargoShipPopUpScreen.Template);
        CargoAssets.Register(AssetCatalogue.Current);
    }
}

internal sealed class CargoShipsBuildingBehaviour : BuildingBehaviourBase
{
    [Inject]
    private readonly CargoShipScreenController.Factory m_screenFactory = null!;

    public override void OnViewClick(Vector2 position) => ShowScreen();

    public override void ShowScreen() => m_screenFactory.Open(Building);
}
