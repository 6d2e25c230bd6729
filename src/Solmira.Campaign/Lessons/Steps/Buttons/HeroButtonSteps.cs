using Solmira.Campaign.BattleMeta.Campaign.Team;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Buttons;

/// <summary>Nothing calls this yet.</summary>
internal sealed class ClickOnDeckSlotTutorialStep(int slotIndex)
    : ClickOnButtonTutorialStep<CharacterSelectionScreen>(team =>
        team.m_selectSlots.ElementAtOrDefault(slotIndex)?.Card.TooltipToggleButton
    );

internal sealed class ClickOnStartBattleTutorialStep()
    : ClickOnButtonTutorialStep<CharacterSelectionScreen>(team => team.StartBattleButton);

/// <summary>Nothing calls this yet.</summary>
internal sealed class ClickOnSelectionCharacterTutorialStep(int characterIndex)
    : ClickOnButtonTutorialStep<CharacterListScreen>(list =>
        list.CharacterListViews.ElementAtOrDefault(characterIndex)?.TooltipToggleButton
    );

/// <summary>Nothing calls this yet.</summary>
internal sealed class ClickOnSelectionCharacterPrimaryTooltipActionTutorialStep(int characterIndex)
    : ClickOnButtonTutorialStep<CharacterListScreen>(list =>
        list.CharacterListViews.ElementAtOrDefault(characterIndex)?.PrimaryActionTooltip
    );

/// <summary>Has one of the player's heroes opened. The first is pointed at.</summary>
internal sealed class ClickOnAnyOwnHeroTutorialStep : TutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void OnStart()
    {
        var cards = m_screenManager
            .GetScreen<CharacterListScreen>()
            .CharacterListViews.Where(static card => card.CurrentData is not null)
            .Select(static card => card.TooltipToggleButton)
            .ToList();
        Point(new(cards[0].Node, PointerDirection.Up), cards.Select(static card => card.Node));
        foreach (var card in cards)
        {
            card.Clicked += CompleteStep;
            OnLeaving(() => card.Clicked -= CompleteStep);
        }
    }
}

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
