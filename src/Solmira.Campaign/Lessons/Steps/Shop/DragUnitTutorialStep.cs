using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Selection;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Shop;

/// <summary>Has the player drag a unit. Nothing can be selected meanwhile, since a selected unit lets presses through.</summary>
internal abstract class DragUnitTutorialStep : TutorialStep
{
    [Inject]
    protected readonly BattleUnitManager m_unitManager = null!;

    [Inject]
    private readonly UnitSelectionManager m_selection = null!;

    protected void ShowDrag(BattleUnit unit, Node destination, IEnumerable<Node> alsoTouchable)
    {
        m_selection.DeselectCharacter();
        m_selection.IsUnitSelectionBlocked = true;
        OnLeaving(() => m_selection.IsUnitSelectionBlocked = false);
        Point(TutorialPointer.Data.Drag(unit.Node, destination), [unit.Node, .. alsoTouchable], forceTutorialUI: true);
    }
}
