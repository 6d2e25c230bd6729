using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Spells;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Lessons.Steps.Spells;

/// <summary>Freezes the fight and shows the drag of a spell to a cell, until a spell is cast.</summary>
internal abstract class GuidedCastTutorialStep(string playerSkillKey) : PlayerSkillTutorialStep(playerSkillKey)
{
    protected const string NO_ENEMY = "Can't find a living enemy to aim at";

    [Inject]
    protected readonly BattleGridService m_grid = null!;

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    /// <inheritdoc cref="TutorialPointer.Data.Offset"/>
    public Vector2 ViewOffset { get; init; }

    /// <inheritdoc cref="TutorialPointer.Data.DestinationOffset"/>
    public Vector2 NodeOffset { get; init; }

    protected IEnumerable<BattleUnit> LivingEnemies => m_unitManager.Enemies.Where(enemy => enemy.IsAlive);

    protected void Guide(PlayerSkillUIItem view, BattleGridNode target, IEnumerable<Node> objectsToClick)
    {
        CompleteOn<OnExecutePlayerSkillSignal>(_ => true);
        Freeze(nameof(UsePlayerSkillTutorialStep));
        var gesture = TutorialPointer.Data.Drag(view.Node, target.Node, ViewOffset, NodeOffset);
        Point(gesture, [.. objectsToClick, view.Node], forceTutorialUI: true);
    }
}
