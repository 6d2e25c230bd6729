using Solmira.Campaign.Battle.Rounds;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Rounds;

/// <summary>Has every lost round offer a retry, until it is switched off again.</summary>
internal sealed class SetUnlimitRetriesTutorialStep(bool tutorialMode) : InstantTutorialStep
{
    [Inject]
    private readonly BattleStageManager m_battleStageManager = null!;

    protected override void Execute() => m_battleStageManager.SetStageAsTutorial(tutorialMode);
}
