using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Campaign.Lessons.Steps.Buttons;
using Solmira.Common.Tutorial;
using static Solmira.Common.Tutorial.Teaching;

namespace Solmira.Campaign.Lessons;

/// <summary>Between two fights: level a hero up. The rest of the silver, and where to go next, is up to the player.</summary>
internal static class CampLesson
{
    public const string NAME = "camp";

    public static Tutorial Create() =>
        Lesson(
            NAME,
            next: "",
            OnlyIf<BattleUnitUpgradeManager>(
                upgrades => upgrades.CanUnitLevelUp("glof"),
                OnlyIf<CharacterPersistence>(
                    heroes => heroes.UnlockedCharacters.All(hero => heroes.GetCharacterLevel(hero) == 1),
                    [
                        Say("coins"),
                        new ClickOnMapScreenButtonTutorialStep(MapScreenButton.Heroes),
                        SayBelow("pick_hero", x: -652),
                        new ClickOnAnyOwnHeroTutorialStep(),
                        Say("level_up", x: 180),
                        new ClickOnButtonInDetailsScreen(DetailsScreenButtons.UpgradeCharacterLevel)
                        {
                            PointerDirection = PointerDirection.Right,
                        },
                    ]
                )
            )
        );
}
