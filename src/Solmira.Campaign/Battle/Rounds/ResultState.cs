using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Rounds;

/// <summary>Records the units and the mana as the fight left them. It lasts one frame.</summary>
internal sealed class ResultState(
    RoundStateMachine machine,
    SignalBus signalBus,
    BattleUnitManager unitManager,
    BattleManaManager manaManager
) : IState
{
    public void Enter()
    {
        Log.Info("<color=red> RESULT </color>");
        machine.Round.UpdateData(unitManager.AllUnits);
        machine.Round.UpdateMana(manaManager.CurrentMana, manaManager.ManaEarned, manaManager.ManaSpent);
        signalBus.Fire(new OnRoundStateStartedSignal(this));
    }

    public void Tick() => machine.NextState();

    public void Exit()
    {
        machine.Round.UpdateData(unitManager.AllUnits);
        signalBus.Fire(new OnRoundStateEndedSignal(this));
    }
}
