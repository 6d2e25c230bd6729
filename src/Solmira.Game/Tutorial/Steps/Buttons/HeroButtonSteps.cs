namespace Solmira.Game.Tutorial.Steps.Buttons;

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

internal sealed class ClickOnSelectionCharacterPrimaryTooltipActionTutorialStep(int characterIndex)
    : ClickOnButtonTutorialStep<CharacterListScreen>(list =>
        list.CharacterListViews.ElementAtOrDefault(characterIndex)?.PrimaryActionTooltip
    );

internal sealed class ClickOnButtonInDetailsScreen(Func<CharacterDetailScreen, Button> pick)
    : ClickOnButtonTutorialStep<CharacterDetailScreen>(pick);

internal sealed class ClickOnNextButtonInUnlockScreenTutorialStep()
    : ClickOnButtonTutorialStep<UnlockEventScreen>(unlock => unlock.NextButton);
