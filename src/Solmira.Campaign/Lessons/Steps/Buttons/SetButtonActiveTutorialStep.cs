using Solmira.Campaign.BattleMeta.Campaign.Finish;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Campaign.BattleMeta.Hud;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Buttons;

/// <summary>Shows or hides a button, so that a lesson offers only one way on.</summary>
internal abstract class SetButtonActiveTutorialStep(bool isToShow) : InstantTutorialStep
{
    protected bool IsToShow => isToShow;

    protected abstract Button? GetButton();

    protected override void Execute()
    {
        if (GetButton() is { } button)
            button.Node.SetActive(isToShow);
        else
            Log.Error("Button is null!");
    }
}

/// <summary>Shows or hides a button of a screen, until that is built anew.</summary>
internal abstract class SetButtonActiveTutorialStep<TScreen>(bool isToShow, Func<TScreen, Button> pick)
    : SetButtonActiveTutorialStep(isToShow)
    where TScreen : IUIScreen
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected sealed override Button GetButton() => pick(m_screenManager.GetScreen<TScreen>());
}

/// <summary>A ready button that is hidden this way stays hidden through its own refreshes. Nothing calls this yet.</summary>
internal sealed class SetStartRoundButtonActiveTutorialStep(bool isToShow) : SetButtonActiveTutorialStep(isToShow)
{
    [Inject]
    private readonly BattleReadyView m_readyView = null!;

    protected override Button GetButton() => m_readyView.ReadyButton;

    protected override void Execute()
    {
        m_readyView.SetViewDisabled(!IsToShow);
        base.Execute();
    }
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class SetVictoryScreenHomeButtonActiveTutorialStep(bool isToShow)
    : SetButtonActiveTutorialStep<FinishBattleScreen>(isToShow, finish => finish.HomeButton);

internal sealed class SetVictoryScreenHeroesButtonActiveTutorialStep(bool isToShow)
    : SetButtonActiveTutorialStep<FinishBattleScreen>(isToShow, finish => finish.HeroesButton);

internal sealed class SetVictoryScreenMainActionButtonActiveTutorialStep(bool isToShow)
    : SetButtonActiveTutorialStep<FinishBattleScreen>(isToShow, finish => finish.MainActionButton);

/// <summary>Nothing calls this yet.</summary>
internal sealed class SetDefeatScreenHomeButtonActiveTutorialStep(bool isToShow)
    : SetButtonActiveTutorialStep<FinishBattleScreen>(isToShow, finish => finish.DefeatHomeButton);

/// <summary>Nothing calls this yet.</summary>
internal sealed class SetUnlockCharacterHeroButtonActiveTutorialStep(bool isToShow)
    : SetButtonActiveTutorialStep<UnlockEventScreen>(isToShow, unlock => unlock.NextButton);
