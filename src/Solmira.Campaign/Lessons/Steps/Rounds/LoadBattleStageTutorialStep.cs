using Solmira.Campaign.Battle.Rounds;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Rounds;

/// <summary>Starts a stage, past the map and the deck. Its start signal is fired before the next step listens.</summary>
internal sealed class LoadBattleStageTutorialStep(string stageKey) : TutorialStep
{
    [Inject]
    private readonly StageManager m_stageManager = null!;

    [Inject]
    private readonly BattleStageManager m_battleStageManager = null!;

    protected override void OnStart()
    {
        if (m_stageManager.GetStage(stageKey) is not { } stage)
        {
            ForceComplete();
            return;
        }

        m_battleStageManager.StartStage(stage);
        CompleteStep();
    }
}
