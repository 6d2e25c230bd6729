using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Grid.Modifiers;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Feedback;

namespace Solmira.Campaign.Battle.Feedback;

/// <summary>
/// Tells a player who puts a hero onto a spark or a bomb, and so hides it, that this does nothing, and how a hero gets
/// through a teleport that has opened underfoot.
/// </summary>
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
        signalBus.Subscribe<OnUnitDraggedSignal>(signal => ShowFor(signal.Unit));
        signalBus.Subscribe<OnBuyUnitSignal>(signal =>
            ShowFor(units.GetBattleUnitByKey(signal.BattleUnitData.Key, BattleUnitType.Ally))
        );
        signalBus.Subscribe<OnRoundStateStartedSignal>(signal => ShowCoveredTeleport(signal.CurrentState));
    }

    private void ShowCoveredTeleport(IState state)
    {
        if (
            state is PreparationState
            && grid.AllNodes.Any(static cell => cell.Modifier is TeleportOrigin { IsCovered: true })
        )
            Show("teleport");
    }

    private void ShowFor(BattleUnit? unit)
    {
        if (unit is null || grid.GetNodeByUnit(unit)?.Modifier is not (INodeOnStepOnModifier and ModifierBase modifier))
            return;
        Show(modifier.InterstitialKey.ToLowerInvariant());
    }

    private void Show(string kind) =>
        floatingTexts.Create(new FloatingText.Data(i18N.Get($"grid_modifier.{kind}.covered")));
}
