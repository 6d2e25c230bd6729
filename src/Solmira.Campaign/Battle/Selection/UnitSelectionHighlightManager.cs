using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Raycasting;

namespace Solmira.Campaign.Battle.Selection;

/// <summary>Lights the cell of the selected unit, or all cells on which the selected card can be placed.</summary>
internal sealed class UnitSelectionHighlightManager(
    BattleGridService grid,
    UnitSelectionManager selectionManager,
    IRaycastValidator validator,
    BattleManaManager manaManager,
    SignalBus signalBus
) : IInitializable
{
    private static readonly Color s_glow = new(1, 235f / 255, 4f / 255);

    private bool CanPaySelected =>
        selectionManager.CurrentSelectedUnitData is not PlayerBattleUnitData hero
        || manaManager.HasEnoughtMana(manaManager.GetUnitCost(hero));

    public void Initialize()
    {
        signalBus.Subscribe<OnSelectedUnitChangeSignal>(signal => UpdateSelectedUnitHighlight(signal.SelectedUnit));
        signalBus.Subscribe<OnBuyUnitSignal>(RefreshSelectedUnitHighlight);

        // Whatever the drop did, the drag has put out the glow of the cells that it crossed.
        signalBus.Subscribe<OnFinishDragUnitSignal>(RefreshSelectedUnitHighlight);
    }

    public void RefreshSelectedUnitHighlight() => UpdateSelectedUnitHighlight(selectionManager.CurrentSelected);

    public void UpdateSelectedUnitHighlight(SelectedUnitIdentifier selectedUnitIdentifier)
    {
        if (selectedUnitIdentifier.Empty())
            ClearGlowOnNodes();
        else if (selectedUnitIdentifier.BattleUnit is { } unit)
            SetGlowOnUnitNode(unit);
        else
            SetGlowOnPlayerAvailableNodes(CanPaySelected);
    }

    public void ClearGlowOnNodes() => SetGlow(_ => false);

    public void SetGlowOnNode(BattleGridNode node) => SetGlow(cell => cell == node);

    public void SetGlowOnUnitNode(BattleUnit battleUnit) => SetGlow(cell => cell.NodeUnit == battleUnit);

    /// <summary>During a lesson, only the cells that it lets the player use.</summary>
    /// <param name="invites">Whether the hero can be paid for.</param>
    public void SetGlowOnPlayerAvailableNodes(bool invites = true) =>
        SetGlow(cell => !cell.IsEnemyNode && cell.IsAvailable() && validator.Validate(cell.Node), invites);

    private void SetGlow(Predicate<BattleGridNode> glows, bool invites = true)
    {
        foreach (var cell in grid.AllNodes)
            if (glows(cell))
                cell.Highlight(s_glow, invites);
            else
                cell.ClearHighlight(s_glow);
    }
}
