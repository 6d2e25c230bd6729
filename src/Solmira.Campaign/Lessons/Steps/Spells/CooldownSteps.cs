using Solmira.Campaign.Battle.Spells;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Spells;

/// <summary>Lets the player act freely until a spell next becomes ready. Nothing calls this yet.</summary>
internal sealed class WaitPlayerSpellReadyTutorialStep(string playerSpellKey) : TutorialStep
{
    protected override void OnStart()
    {
        LockManager.Unlock();
        CompleteOn<OnPlayerSpellReadySignal>(signal => signal.PlayerSkillsData.Key == playerSpellKey);
    }
}

/// <summary>Makes a spell ready at once.</summary>
internal sealed class ForcePlayerSpellCooldownTutorialStep(string playerSkillKey)
    : PlayerSkillTutorialStep(playerSkillKey)
{
    protected override void OnStart(PlayerSkillUIItem playerSkillView)
    {
        playerSkillView.ForceLoadFinish();
        CompleteStep();
    }
}
