using Solmira.Resort.Trade.Ships.Screen;

namespace Solmira.Resort.Trade.Ships;

// For developers. Each opens the harbour and works through the card of one lane, or of all for a negative index.
internal sealed partial class CargoShipService
{
    [Inject]
    private readonly CargoShipScreenController.Factory m_screenFactory = null!;

    public void UnlockAllCargoShips(int index)
    {
        foreach (var card in Cards(index).Where(card => !card.CargoShip.IsUnlocked))
        {
            m_cargoShipManager.CargoShipUnlock(CargoShipBuilding!.Id, card.Index, isDebug: true);
            card.SetCargoShip(CargoShipBuilding.Id, card.CargoShip);
        }
    }

    public void FillAllCargoShipItems(int index)
    {
        foreach (var cell in Cards(index).SelectMany(card => card.CargoShipRequirementItemScreens.ToList()))
            if (!cell.DealRequirement.IsDone)
                cell.CompleteCargoShipRequirement(isDebug: true);
    }

    public void SkipAllCargoShipsCooldown(int index)
    {
        foreach (var card in Cards(index).Where(card => card.CargoShip.IsUnderWay))
            card.SpeedUpFromSrOptions();
    }

    public void CollectAllCargoShipsRewards(int index)
    {
        foreach (var cell in Cards(index).SelectMany(card => card.CargoShipRewardItemScreens.ToList()))
            cell.CollectRewardsFromDebug();
    }

    private static bool IsCorrectLane(int laneIndex, int currentIndex) => laneIndex < 0 || laneIndex == currentIndex;

    private List<CargoShipItemScreen> Cards(int index) =>
        CargoShipBuilding is null
            ? []
            : m_screenFactory
                .Open(CargoShipBuilding)
                .CargoShipItemScreen.FindAll(card => card.Node.IsActiveSelf && IsCorrectLane(index, card.Index));
}
