using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Spells;

namespace Solmira.Campaign.Lessons.Steps.Spells;

/// <summary>Guides a cast at a given cell, or without one at the enemy who stands in the thick of the others.</summary>
internal sealed class UsePlayerSkillTutorialStep(string playerSkillKey, Int2? nodeIndex, bool canUseInAnyNode = false)
    : GuidedCastTutorialStep(playerSkillKey)
{
    protected override void OnStart(PlayerSkillUIItem playerSkillView)
    {
        if (FindTarget() is { } target)
            Guide(playerSkillView, target, GetObjectsToClick(target));
        else
            GiveUp(nodeIndex is null ? NO_ENEMY : $"Node {nodeIndex} does not exist");
    }

    private IEnumerable<Node> GetObjectsToClick(BattleGridNode target) =>
        canUseInAnyNode ? m_grid.AllNodes.Select(cell => cell.Node) : [target.Node];

    private BattleGridNode? FindTarget()
    {
        if (nodeIndex is { } index)
            return m_grid.FindNode(index);
        var cells = LivingEnemies
            .Select(enemy => m_grid.GetNodeOrDeathNodeByUnit(enemy))
            .OfType<BattleGridNode>()
            .ToList();
        return cells.MinBy(cell => cells.Sum(other => Vector2.Distance(cell.WorldPosition, other.WorldPosition)));
    }
}
