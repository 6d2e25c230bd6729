using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Lessons.Steps.Buildings;
using Solmira.Resort.Lessons.Steps.Cameras;
using Solmira.Resort.Trade.Post;
using static Solmira.Common.Tutorial.Teaching;
using static Solmira.Resort.Lessons.LaterLessons;

namespace Solmira.Resort.Lessons;

/// <summary>From a ruin to a ribbon.</summary>
internal static class RestoringLesson
{
    public const string NAME = "resort_restoring";

    private const string RUIN = TradeDealService.TRADING_POST_KEY;

    public static Tutorial Create() =>
        AfterQuest(
            NAME,
            OnlyIf<BuildingService>(
                buildings => !buildings.IsInUse(RUIN),
                [
                    Say("resort.restoring"),
                    .. OnlyIf<BuildingService>(
                        buildings => buildings.Has(RUIN, ruin => !ruin.IsUpgrading),
                        Enter(
                            RUIN,
                            "resort.restore_ruin",
                            "UpgradeBuilding",
                            [
                                SayAt(518, 150, "resort.restore_price"),
                                new ClickOnUpgradeScreenButtonTutorialStep(),
                                Settle(),
                            ]
                        )
                    ),
                    .. OnlyIf<BuildingService>(
                        buildings => buildings.Has(RUIN, site => site.IsCountingDown),
                        [
                            new MoveCameraToBuildingTutorialStep(RUIN),
                            SayBelow("resort.restore_hurry"),
                            new FactorySpeedUpTutorialStep(RUIN),
                            new CloseDialogTutorialStep(),
                        ]
                    ),
                    .. OnlyIf<BuildingService>(
                        buildings => buildings.Has(RUIN, site => site.IsUpgradeComplete),
                        [
                            new MoveCameraToBuildingTutorialStep(RUIN),
                            new WaitForRibbonTutorialStep(RUIN),
                            Say("resort.restore_ribbon"),
                            new FinishBuildingConstructionTutorialStep(RUIN),
                            new CloseDialogTutorialStep(),
                            new WatchOpeningTutorialStep(),
                        ]
                    ),
                    Say("resort.restored"),
                ]
            )
        );
}
