namespace Solmira.Game.Tutorial.Steps.Rounds;

/// <summary>Has every lost round offer a retry, until it is switched off again.</summary>
internal sealed class SetUnlimitRetriesTutorialStep(bool tutorialMode) : InstantTutorialStep
{
    [Inject]
    private readonly BattleStageManager m_battleStageManager = null!;

    protected override void Execute() => m_battleStageManager.SetStageAsTutorial(tutorialMode);
}
