using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Modifiers;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Feedback;

namespace Solmira.Campaign.Battle.Feedback;

/// <summary>Tells a player who puts a hero onto a bomb or burning ground, and so hides it, that this does nothing.</summary>
internal sealed class PlacementHints(
    SignalBus signalBus,
    BattleGridService grid,
    BattleUnitManager units,
    FloatingText.PoolManager floatingTexts,
    I18N i18N
) : IInitializable
{
    public void Initialize()
    {
        signalBus.Subscribe<OnBattleReadyClickedSignal>(floatingTexts.ClearNotices);
        signalBus.Subscribe<OnUnitDraggedSignal>(signal => ShowFor(signal.Unit));
        signalBus.Subscribe<OnBuyUnitSignal>(signal =>
            ShowFor(units.GetBattleUnitByKey(signal.BattleUnitData.Key, BattleUnitType.Ally))
        );
    }

    private void ShowFor(BattleUnit? unit)
    {
        if (unit is null || grid.GetNodeByUnit(unit)?.Modifier is not (INodeOnStepOnModifier and ModifierBase modifier))
            return;
        var kind = modifier.InterstitialKey.ToLowerInvariant();
        floatingTexts.Create(new FloatingText.Data(i18N.Get($"grid_modifier.{kind}.covered")));
    }
}
