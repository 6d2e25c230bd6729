using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Shop;

namespace Solmira.Campaign.Lessons.Steps.Shop;

/// <summary>Guides a purchase: first only the hero's card answers, and then only the cell.</summary>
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
            Run(ForceClickOnUnitHUD(card.Node));
        else
            GiveUp($"HUD to buy unit {unitKey} does not exist");
    }

    private IEnumerator<Wait> ForceClickOnUnitHUD(Node card)
    {
        yield return Wait.EndOfFrame;
        Point(new(card, PointerDirection.Down) { Offset = UiPointerOffset }, [card]);
        yield return Wait.Until(() => m_selection.CurrentSelectedUnit == unitKey);
        ForceClickOnGridNode();
    }
}
