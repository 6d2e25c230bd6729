using Solmira.Common.Tutorial;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Celebrations;

namespace Solmira.Resort.Lessons.Steps.Levels;

/// <summary>Raises the player to a level, however much they lack, and celebrates it. That screen must not be held back.</summary>
internal sealed class AddRemainingXpToLevelUpTutorialStep(int desiredLevel) : InstantTutorialStep
{
    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void Execute()
    {
        while (m_playerManager.CurrentLevel < desiredLevel)
            m_playerManager.AddXp(m_playerManager.XpLeftToLevelUp, ActionType.Tutorial, "");
        if (!m_screenManager.IsShown<LevelUpScreen>() && m_playerManager.LevelsToCollectRewardsQueue.Count > 0)
            m_levelUpManager.ShowLevelUpScreen();
    }
}
