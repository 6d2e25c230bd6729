using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Shop;

/// <summary>Has the player drag a unit. Nothing can be selected meanwhile, since a selected unit lets presses through.</summary>
internal abstract class DragUnitTutorialStep : TutorialStep
{
    [Inject]
    protected readonly BattleUnitManager m_unitManager = null!;

    [Inject]
    private readonly UnitSelectionManager m_selection = null!;

    /// <inheritdoc cref="TutorialPointer.Data.Offset"/>
    public Vector2 UnitOffset { get; init; }

    protected void ShowDrag(
        BattleUnit unit,
        Node destination,
        IEnumerable<Node> alsoTouchable,
        Vector2 destinationOffset = default
    )
    {
        m_selection.DeselectCharacter();
        m_selection.IsUnitSelectionBlocked = true;
        OnLeaving(() => m_selection.IsUnitSelectionBlocked = false);
        var gesture = TutorialPointer.Data.Drag(unit.Node, destination, UnitOffset, destinationOffset);
        Point(gesture, [unit.Node, .. alsoTouchable], forceTutorialUI: true);
        Listen<OnTapOnGridSignal>(_ => TutorialPointer.SayWhatToFollow());
    }
}
