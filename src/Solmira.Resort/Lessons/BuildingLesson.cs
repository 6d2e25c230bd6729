using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Lessons.Steps.Buildings;
using Solmira.Resort.Lessons.Steps.Cameras;
using Solmira.Resort.Lessons.Steps.Hud;
using Solmira.Resort.Lessons.Steps.Shop;
using static Solmira.Common.Tutorial.Teaching;
using static Solmira.Resort.Lessons.FirstLessons;

namespace Solmira.Resort.Lessons;

/// <summary>A bungalow is chosen, placed, hurried and opened.</summary>
internal static class BuildingLesson
{
    public const string NAME = "resort_building";

    private const string BUNGALOW = "bungalow";

    public static Tutorial Create() =>
        ForBeginners(
            NAME,
            next: QuestsLesson.NAME,
            [
                new CheckIfPlayerHasTheBuildingOnTheInventoryTutorialStep(BUNGALOW),
                new MoveCameraToPlotTutorialStep(BUNGALOW),
                Say("resort.build_shop"),
                new ClickOnHudButtonTutorialStep(hud => hud.m_hudShop.m_shopButton),
                SayBelow("resort.build_houses", x: 125),
                new ClickOnShopTabTutorialStep(ShopItemCategory.Housing) { FreeBuildingKey = BUNGALOW },
                Say("resort.build_card"),
                new ClickOnShopItemTutorial { PointerDirection = PointerDirection.Up },
                new WaitOpenScreenTutorialStep("DragObject"),
                Say("resort.build_place"),
                new ConfirmBuildPositionTutorialStep(),
                new CloseDialogTutorialStep(),
                new DelayTutorialStep(0.5f),
                new MoveCameraToBuildingTutorialStep(BUNGALOW),
                SayBelow("resort.build_hurry"),
                new FactorySpeedUpTutorialStep(BUNGALOW),
                new CloseDialogTutorialStep(),
                new WaitForRibbonTutorialStep(BUNGALOW),
                Say("resort.build_ribbon"),
                new FinishBuildingConstructionTutorialStep(BUNGALOW),
                new CloseDialogTutorialStep(),
                new WatchOpeningTutorialStep(),
                Say("resort.built"),
            ]
        );
}
