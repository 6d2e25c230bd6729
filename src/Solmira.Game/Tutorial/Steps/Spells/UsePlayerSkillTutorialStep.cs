namespace Solmira.Game.Tutorial.Steps.Spells;

/// <summary>Guides a cast at a given cell.</summary>
internal sealed class UsePlayerSkillTutorialStep(string playerSkillKey, Int2 nodeIndex, bool canUseInAnyNode = false)
    : GuidedCastTutorialStep(playerSkillKey)
{
    protected override void OnStart(PlayerSkillUIItem playerSkillView)
    {
        if (m_grid.FindNode(nodeIndex) is { } target)
            Guide(playerSkillView, target, canUseInAnyNode ? m_grid.AllNodes.Select(cell => cell.Node) : [target.Node]);
        else
            GiveUp($"Node {nodeIndex} does not exist");
    }
}
