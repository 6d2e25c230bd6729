using Solmira.Resort.Buildings;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Help;

namespace Solmira.Resort.Trade.Ships.Screen;

/// <param name="CargoShips">In lane order; null where a lane is gone.</param>
internal sealed record CargoShipScreenData(ICargoShip?[] CargoShips, IBuilding Building);

internal sealed class CargoShipScreenController(CargoShipScreenData data) : IScreenController
{
    public ICargoShip?[] CargoShips => data.CargoShips;
    public IBuilding Building => data.Building;

    public sealed class Factory : TavishFactory<CargoShipScreenData, CargoShipScreenController>
    {
        /// <summary>Shows the harbour with that building's ships.</summary>
        public CargoShipScreen Open(IBuilding building)
        {
            var ships = Container.Resolve<ICargoShipManager>().FetchCargoShips(building.Id);
            var screen = Container.Resolve<ScreenManager>().GetScreen<CargoShipScreen>();
            screen.Show(Create(new CargoShipScreenData(ships, building)));
            return screen;
        }
    }
}

/// <summary>The harbour: a quay, and a stretch of water for each lane.</summary>
internal sealed class CargoShipScreen : UIScreen<CargoShipScreenController>, IBuildingScreen
{
    internal required HostFigure m_host;
    internal required Harvest m_harvest;

    public required Node CargoShipItemScreenContainer { get; init; }

    /// <summary>The cards made so far, in lane order.</summary>
    public List<CargoShipItemScreen> CargoShipItemScreen { get; } = [];

    public string BuildingModelKey => Controller.Building.ModelKey;

    public static Node Template()
    {
        var harbour = Kit.Stack(
                Kit.Picture(CargoAssets.FOLDER + "sea").Solid().With(new SweepGround(CargoShipRewardItemScreen.Sweep)),
                new Node("Lanes").Fill(new Edges(44, 124, 44, 28)).With(new Mask()).Out(out var lanes),
                Kit.Picture(CargoAssets.FOLDER + "frame"),
                ResortKit.Host("finn", out var host, 176).Anchored(Anchor.TopLeft, 56, 704)
            )
            .Named("Harbour");
        return ResortKit
            .Place(
                Kit.Title("screen.cargoship.title"),
                harbour,
                ResortKit.Purses(),
                Harvest.Template(out var harvest),
                HelperButton.Template(HelperScreenType.cargo_ship)
            )
            .With(
                new CargoShipScreen
                {
                    m_host = host,
                    m_harvest = harvest,
                    CargoShipItemScreenContainer = lanes,
                    ShouldShowWorld = true,
                }
            );
    }

    public void RefreshCargoShipItem(int index)
    {
        InstantiateItems(index + 1, CargoShipItemScreen, AddCard);
        var (card, ship) = (CargoShipItemScreen[index], Controller.CargoShips[index]);
        if (ship is not null)
            card.SetCargoShip(Controller.Building.Id, ship);
        card.Node.SetActive(ship is not null);
    }

    protected override void OnCreate()
    {
        Listen<OnCargoShipCompleteSignal>(m_host.Wave);
        Listen<OnCargoShipUnlockedSignal>(m_host.Cheer);
        Listen<OnAllRewardsCollectedOnCargoShipSignal>(m_host.Cheer);
    }

    protected override void OnBeforeShow() => OnRefresh();

    protected override void OnRefresh()
    {
        for (var index = 0; index < Controller.CargoShips.Length; index++)
            RefreshCargoShipItem(index);
    }

    protected override void OnAfterShow()
    {
        foreach (var (card, ship) in CargoShipItemScreen.Zip(Controller.CargoShips))
            if (ship is { IsUnlocked: true })
                card.CheckIfCanCollectEventToken();
    }

    private CargoShipItemScreen AddCard() =>
        CargoShipItemScreenContainer.Spawn<CargoShipItemScreen>(
            Screen.CargoShipItemScreen.Template(CargoShipItemScreen.Count, m_harvest).Hidden()
        );
}
