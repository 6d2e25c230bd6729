using Solmira.Common.Tutorial;
using Solmira.Resort.Hud;
using Solmira.Resort.Lessons.Steps.Hud;
using Solmira.Resort.Lessons.Steps.Screens;
using static Solmira.Common.Tutorial.Teaching;
using static Solmira.Resort.Lessons.LaterLessons;

namespace Solmira.Resort.Lessons;

/// <summary>The player sets off for the resort of Cappy's cousin, and the lesson is over before they arrive.</summary>
internal static class VisitLesson
{
    public const string NAME = "resort_visit";

    public static Tutorial Create() =>
        AfterQuest(
            NAME,
            OnlyIf<HUDElementsController>(
                hud => hud.m_hudSocial.IsFeatureUnlocked,
                [
                    Say("resort.visit"),
                    Say("resort.visit_open"),
                    new ClickOnHudButtonTutorialStep(hud => hud.m_hudSocial.m_button)
                    {
                        PointerDirection = PointerDirection.Up,
                    },
                    Settle(),
                    SayBelow("resort.visit_go"),
                    new ClickOnVisitResortTutorialStep { PointerDirection = PointerDirection.Up },
                ]
            )
        );
}
