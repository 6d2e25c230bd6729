using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.BattleMeta.Campaign.Finish;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Rounds;

/// <summary>Jumps if the round that has just been fought is won.</summary>
internal sealed class WinRoundConditionalTutorialStep(TutorialBaseStep goTo) : ConditionalTutorialStep(goTo)
{
    [Inject]
    private readonly BattleStageManager m_battleStageManager = null!;

    protected override bool CheckCondition() => m_battleStageManager.BattleInfo.IsPlayerWon;
}

/// <summary>Jumps on what the finish screen shows, so wait for that to open first.</summary>
internal abstract class BattleOutcomeTutorialStep(bool isWon, TutorialBaseStep goTo) : ConditionalTutorialStep(goTo)
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override bool CheckCondition()
    {
        if (m_screenManager.IsShown<FinishBattleScreen>())
            return m_screenManager.GetScreen<FinishBattleScreen>().HasWon == isWon;
        Log.Error("Finish battle screen is not shown");
        return false;
    }
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class WinBattleConditionalTutorialStep(TutorialBaseStep goTo)
    : BattleOutcomeTutorialStep(isWon: true, goTo);

internal sealed class LoseBattleConditionTutorialStep(TutorialBaseStep goTo)
    : BattleOutcomeTutorialStep(isWon: false, goTo);
