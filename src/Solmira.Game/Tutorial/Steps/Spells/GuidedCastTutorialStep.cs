namespace Solmira.Game.Tutorial.Steps.Spells;

/// <summary>Freezes the fight and shows the drag of a spell to a cell, until a spell is cast.</summary>
internal abstract class GuidedCastTutorialStep(string playerSkillKey) : PlayerSkillTutorialStep(playerSkillKey)
{
    [Inject]
    protected readonly BattleGridService m_grid = null!;

    protected void Guide(PlayerSkillUIItem view, BattleGridNode target, IEnumerable<Node> objectsToClick)
    {
        CompleteOn<OnExecutePlayerSkillSignal>(_ => true);
        Freeze(nameof(UsePlayerSkillTutorialStep));
        Point(TutorialPointer.Data.Drag(view.Node, target.Node), [.. objectsToClick, view.Node], forceTutorialUI: true);
    }
}
