using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Interstitials;
using Solmira.Campaign.Battle.Modifiers;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Rounds;

/// <summary>Introduces the enemies, and then the grid modifiers, that the player meets for the first time.</summary>
internal sealed class InterstitialViewState(
    RoundStateMachine machine,
    SignalBus signalBus,
    BattleUnitManager unitManager,
    BattleInterstitialService interstitials,
    BattleGridService gridService
) : IState
{
    private Queue<BattleUnit> m_units = [];
    private Queue<string> m_modifierKeys = [];
    private bool m_isFinished;

    public void Enter()
    {
        signalBus.Subscribe<OnScreenAfterHideSignal>(OnScreenHidden);
        m_units = new(
            unitManager
                .Enemies.DistinctBy(unit => unit.BattleUnitView.InterstitialKey)
                .Where(unit => interstitials.CanShowObject(unit.BattleUnitView.InterstitialKey))
        );
        m_modifierKeys = new(
            gridService
                .AllNodes.Select(node => node.Modifier)
                .OfType<ModifierBase>()
                .Select(modifier => modifier.InterstitialKey)
                .Distinct()
                .Where(interstitials.CanShowObject)
        );
        ShowNext();
    }

    public void Tick()
    {
        if (!m_isFinished)
            return;
        m_isFinished = false;
        machine.NextState();
    }

    public void Exit() => signalBus.Unsubscribe<OnScreenAfterHideSignal>(OnScreenHidden);

    private void OnScreenHidden(OnScreenAfterHideSignal signal)
    {
        if (signal.Screen is InterstitialScreen)
            ShowNext();
    }

    private void ShowNext()
    {
        if (m_units.TryDequeue(out var unit))
            interstitials.ShowInterstitialScreenForUnit(unit);
        else if (m_modifierKeys.TryDequeue(out var key))
            interstitials.ShowInterstitialScreenForModifier(key);
        else
            m_isFinished = true;
    }
}
