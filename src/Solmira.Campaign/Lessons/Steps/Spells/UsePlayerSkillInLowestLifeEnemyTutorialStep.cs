using Solmira.Campaign.Battle.Spells;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Lessons.Steps.Spells;

/// <summary>
/// Guides a cast at the living enemy with the least health; of equals, the first. Nothing calls this yet.
/// </summary>
internal sealed class UsePlayerSkillInLowestLifeEnemyTutorialStep(string playerSkillKey)
    : GuidedCastTutorialStep(playerSkillKey)
{
    protected override void OnStart(PlayerSkillUIItem playerSkillView)
    {
        var weakest = LivingEnemies.MinBy(enemy => enemy.GetCurrentStat(Stats.Health));
        if (weakest is null || m_grid.GetNodeOrDeathNodeByUnit(weakest) is not { } cell)
        {
            GiveUp(NO_ENEMY);
            return;
        }

        playerSkillView.SetHighlightFilter(weakest);
        OnLeaving(playerSkillView.ClearHighlightFilter);
        Guide(playerSkillView, cell, [cell.Node, weakest.Node]);
    }
}
