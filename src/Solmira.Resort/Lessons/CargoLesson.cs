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

    /// <summary>A hint on the water between the first pier and the locked ones.</summary>
    private static DialogTutorialStep SayAfloat(string key) =>
        new($"lesson.resort.{key}", AnchorPoint.Center, new Vector2(0, 14));

    private static TutorialBaseStep[] OpenPier() =>
        IfFirstShip(
            ship => !ship.IsUnlocked && ship.CanUnlock(),
            [SayAfloat("cargo_pier"), new UnlockCargoShipLaneTutorialStep(cargoShipLaneIndex: 0), Settle()]
        );

    private static TutorialBaseStep[] LoadShip() =>
        IfFirstShip(
            ship => ship.CargoShipDeal is not null && ship.GetCooldown() is null,
            [
                SayAfloat("cargo_load"),
                new ClickOnItemCargoShipTutorialStep(),
                new WatchShipDepartCargoShipTutorialStep(),
                Settle(),
            ]
        );

    private static TutorialBaseStep[] CallBack() =>
        IfFirstShip(
            ship => ship.IsUnderWay,
            [SayAfloat("cargo_hurry"), new SpeedUpCargoShipTutorialStep(), new WatchShipArriveCargoShipTutorialStep()]
        );

    private static TutorialBaseStep[] Unload() =>
        IfFirstShip(
            ship => ship.CanCollectReward(),
            [Say("resort.cargo_unload"), new CollectItemsCargoShipTutorialStep()]
        );

    private static TutorialBaseStep[] IfFirstShip(Predicate<ICargoShip> state, TutorialBaseStep[] steps) =>
        OnlyIf<CargoShipService>(harbour => harbour.GetCargoships() is [var first, ..] && state(first), steps);
}
