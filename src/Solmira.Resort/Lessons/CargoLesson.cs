using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Lessons.Steps.Ships;
using Solmira.Resort.Trade.Ships;
using static Solmira.Common.Tutorial.Teaching;
using static Solmira.Resort.Lessons.LaterLessons;

namespace Solmira.Resort.Lessons;

/// <summary>The first pier is opened, and its ship goes out and comes back. It may be anywhere on that way already.</summary>
internal static class CargoLesson
{
    public const string NAME = "resort_cargo";

    private const string OFFICE = CargoShipService.CargoShipKey;

    public static Tutorial Create() =>
        AfterQuest(
            NAME,
            OnlyIf<BuildingService>(
                buildings => buildings.IsInUse(OFFICE),
                [
                    Say("resort.cargo"),
                    .. Enter(OFFICE, "resort.cargo_open", "CargoShip", [.. OpenPier(), .. LoadShip(), .. CallBack()]),
                    .. Unload(),
                    Say("resort.cargo_done"),
                ]
            )
        );

    private static TutorialBaseStep[] OpenPier() =>
        IfFirstShip(
            ship => !ship.IsUnlocked && ship.CanUnlock(),
            [SayAt(130, 34, "resort.cargo_pier"), new UnlockCargoShipLaneTutorialStep(cargoShipLaneIndex: 0), Settle()]
        );

    private static TutorialBaseStep[] LoadShip() =>
        IfFirstShip(
            ship => ship.CargoShipDeal is not null && ship.GetCooldown() is null,
            [
                SayAt(110, 22, "resort.cargo_load"),
                new ClickOnItemCargoShipTutorialStep(),
                new WatchShipDepartCargoShipTutorialStep(),
                Settle(),
            ]
        );

    private static TutorialBaseStep[] CallBack() =>
        IfFirstShip(
            ship => ship.IsUnderWay,
            [
                SayAt(-200, 40, "resort.cargo_hurry"),
                new SpeedUpCargoShipTutorialStep(),
                new WatchShipArriveCargoShipTutorialStep(),
            ]
        );

    private static TutorialBaseStep[] Unload() =>
        IfFirstShip(
            ship => ship.CanCollectReward(),
            [Say("resort.cargo_unload"), new CollectItemsCargoShipTutorialStep()]
        );

    private static TutorialBaseStep[] IfFirstShip(Predicate<ICargoShip> state, TutorialBaseStep[] steps) =>
        OnlyIf<CargoShipService>(harbour => harbour.GetCargoships() is [var first, ..] && state(first), steps);
}
