using Solmira.Campaign.BattleMeta.Spells;

namespace Solmira.Campaign.Lessons.Steps.Spells;

/// <summary>Points at a spell until one is being aimed.</summary>
internal sealed class ClickOnPlayerSpellTutorialStep(string playerSkillKey) : PlayerSkillTutorialStep(playerSkillKey)
{
    protected override void OnStart(PlayerSkillUIItem playerSkillView)
    {
        CompleteOn<OnSetPlayerSkillStateSignal>(signal => signal.State == PlayerSkillUIItem.State.PendingNode);
        Point(new(playerSkillView.Node, PointerDirection.Down), [playerSkillView.Node], forceTutorialUI: true);
    }
}
