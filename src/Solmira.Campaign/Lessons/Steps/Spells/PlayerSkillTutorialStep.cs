using Solmira.Campaign.Battle.Spells;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Spells;

/// <summary>A step about one spell's button. If the bar lacks it, the step is given up.</summary>
internal abstract class PlayerSkillTutorialStep(string playerSkillKey) : TutorialStep
{
    [Inject]
    private readonly PlayerSkillUIController m_spellBar = null!;

    [Inject]
    private readonly TimeScaleService m_timeScale = null!;

    protected abstract void OnStart(PlayerSkillUIItem playerSkillView);

    protected sealed override void OnStart()
    {
        if (m_spellBar.GetPlayerSkillView(playerSkillKey) is { } view)
            OnStart(view);
        else
            GiveUp($"HUD for skill {playerSkillKey} not found!");
    }

    /// <summary>Stops the fight until the step completes.</summary>
    protected void Freeze(string timeScaler)
    {
        m_timeScale.AddTimeScaler(timeScaler, 0);
        OnLeaving(() => m_timeScale.RemoveTimeScaler(timeScaler));
    }
}
