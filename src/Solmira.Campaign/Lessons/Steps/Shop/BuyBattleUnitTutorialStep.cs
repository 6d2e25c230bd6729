using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Shop;
using Solmira.Common.UI.Dragging;

namespace Solmira.Campaign.Lessons.Steps.Shop;

/// <summary>
/// Guides a purchase: the hero's card, and then the cell. They may be tapped, or the card dragged there.
/// Nothing calls this yet.
/// </summary>
internal sealed class BuyBattleUnitTutorialStep(string unitKey, Int2 nodeIndexToPlace)
    : ClickOnNodeTutorialStep(nodeIndexToPlace)
{
    [Inject]
    private readonly BattleShopCharacterHUD m_hud = null!;

    [Inject]
    private readonly UnitSelectionManager m_selection = null!;

    /// <inheritdoc cref="TutorialPointer.Data.Offset"/>
    public Vector2 UiPointerOffset { get; init; }

    protected override void OnStart()
    {
        if (m_hud.CurrentCharacterList.GetValueOrDefault(unitKey) is { } card)
            Run(ForceClickOnUnitHUD(card));
        else
            GiveUp($"HUD to buy unit {unitKey} does not exist");
    }

    private IEnumerator<Wait> ForceClickOnUnitHUD(CharacterShopItemView card)
    {
        yield return Wait.EndOfFrame;
        Point(new(card.Node, PointerDirection.Down) { Offset = UiPointerOffset }, [card.Node]);
        yield return Wait.Until(() => m_selection.CurrentSelectedUnit == unitKey || card.DraggableObject.IsDragging);

        // A card that is let go elsewhere stays selected, and can be dragged again.
        m_selection.SelectCharacter(card.BattleUnitData);
        ForceClickOnGridNode(alsoTouchable: card.Node);
        Listen<OnBuyUnitSignal>(_ => CompleteAfterDrag(card));
    }

    // A purchase by tap completes the step with that tap.
    private void CompleteAfterDrag(CharacterShopItemView card)
    {
        if (DragNDrop.ActiveDrag == card.DraggableObject)
            ForceComplete();
    }
}
