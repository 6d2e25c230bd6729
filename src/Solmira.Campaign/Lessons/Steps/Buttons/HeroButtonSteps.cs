using Solmira.Campaign.BattleMeta.Campaign.Team;
using Solmira.Campaign.BattleMeta.Heroes;

namespace Solmira.Campaign.Lessons.Steps.Buttons;

/// <summary>Nothing calls this yet.</summary>
internal sealed class ClickOnDeckSlotTutorialStep(int slotIndex)
    : ClickOnButtonTutorialStep<CharacterSelectionScreen>(team =>
        team.m_selectSlots.ElementAtOrDefault(slotIndex)?.Card.TooltipToggleButton
    );

internal sealed class ClickOnStartBattleTutorialStep()
    : ClickOnButtonTutorialStep<CharacterSelectionScreen>(team => team.StartBattleButton);

internal sealed class ClickOnSelectionCharacterTutorialStep(int characterIndex)
    : ClickOnButtonTutorialStep<CharacterListScreen>(list =>
        list.CharacterListViews.ElementAtOrDefault(characterIndex)?.TooltipToggleButton
    );

/// <summary>Nothing calls this yet.</summary>
internal sealed class ClickOnSelectionCharacterPrimaryTooltipActionTutorialStep(int characterIndex)
    : ClickOnButtonTutorialStep<CharacterListScreen>(list =>
        list.CharacterListViews.ElementAtOrDefault(characterIndex)?.PrimaryActionTooltip
    );

internal enum DetailsScreenButtons
{
    SkillButton,
    InfoButton,
    DetailsButton,
    DetailsCloseButton,
    UpgradeCharacterLevel,
    UpgradeCharacterLevelDetails,
    UpgradeContinue,
    HomeButton,
}

internal sealed class ClickOnButtonInDetailsScreen(DetailsScreenButtons buttonToClick)
    : ClickOnButtonTutorialStep<CharacterDetailScreen>(details =>
        buttonToClick switch
        {
            DetailsScreenButtons.SkillButton => details.SkillButton,
            DetailsScreenButtons.InfoButton => details.InfoButton,
            DetailsScreenButtons.DetailsButton => details.DetailsButton,
            DetailsScreenButtons.DetailsCloseButton => details.DetailsCloseButton,
            DetailsScreenButtons.UpgradeCharacterLevel => details.UpgradeCharacterLevel,
            DetailsScreenButtons.UpgradeCharacterLevelDetails => details.UpgradeCharacterLevelDetails,
            DetailsScreenButtons.UpgradeContinue => details.ContinueButton,
            DetailsScreenButtons.HomeButton => details.HomeButton,
            _ => null,
        }
    );

internal sealed class ClickOnNextButtonInUnlockScreenTutorialStep()
    : ClickOnButtonTutorialStep<UnlockEventScreen>(unlock => unlock.NextButton);
