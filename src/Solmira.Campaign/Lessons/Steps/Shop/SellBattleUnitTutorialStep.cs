using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Lessons.Steps.Shop;

/// <summary>
/// Shows the drag of a hero to the sell zone, and ends on the sale. Without a key it takes the first hero.
/// Nothing calls this yet.
/// </summary>
internal sealed class SellBattleUnitTutorialStep(string unitKey = "") : DragUnitTutorialStep
{
    [Inject]
    private readonly BattleShopCharacterHUD m_hud = null!;

    [Inject]
    private readonly BattleGridService m_grid = null!;

    protected override void OnStart()
    {
        var unit = unitKey == "" ? m_unitManager.Allies.FirstOrDefault() : m_unitManager.GetBattleUnitByKey(unitKey);
        if (unit is null)
        {
            GiveUp("Can't find unit to sell");
            return;
        }

        var panel = m_hud.Node.FindInChildren<SellPanelView>(includeInactive: true)!;
        if (unit.BattleUnitData is PlayerBattleUnitData hero)
            panel.KeepOpen(hero);
        OnLeaving(panel.StopKeepingOpen);
        var zone = panel.Node;
        CompleteOn<OnSellUnitSignal>(_ => true);

        // A cell that the lock hid from the pointer would count as off the board.
        ShowDrag(unit, zone, [zone, .. m_grid.AllNodes.Select(cell => cell.Node)]);
    }
}
