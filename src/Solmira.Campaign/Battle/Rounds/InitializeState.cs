using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Modifiers;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Battle.Views;

namespace Solmira.Campaign.Battle.Rounds;

/// <summary>Clears the board of the last round and puts this round's teams and modifiers on it.</summary>
internal sealed class InitializeState(
    RoundStateMachine machine,
    SignalBus signalBus,
    BattleUnitManager unitManager,
    BattleGridService gridService,
    ModifierFactory modifierFactory,
    BattleVFXService vfxService
) : IState
{
    private bool m_isInitialized;

    public void Enter()
    {
        Log.Info("<color=red> INITIALIZE </color>");
        vfxService.ClearViews();
        unitManager.OnInitializeStateStart();
        SpawnPlayerTeam();
        foreach (var cell in CellsOf(BattleNodeType.BattleEnemy))
            SpawnEnemy(cell);
        foreach (var cell in CellsOf(BattleNodeType.BattleEffect))
            modifierFactory.SpawnGridModifier(cell);
        SendPlayerTeam();

        signalBus.Fire(new OnRoundStartedSignal(machine.Round.TakeRoundDataSnapshot()));
        signalBus.Fire(new OnRoundStateStartedSignal(this));
        m_isInitialized = true;
    }

    public void Tick()
    {
        if (!m_isInitialized)
            return;
        m_isInitialized = false;
        machine.NextStateAfterTime();
    }

    public void Exit()
    {
        m_isInitialized = false;
        machine.Round.UpdateData(unitManager.AllUnits);
        signalBus.Fire(new OnRoundStateEndedSignal(this));
    }

    private List<BattleStageNodeData> CellsOf(BattleNodeType type) =>
        machine.Round.Settings.BattleCellDatas.FindAll(cell => cell.Type == type);

    // Only a retry finds units on record; between rounds the heroes simply stay on the board.
    private void SpawnPlayerTeam()
    {
        foreach (var (data, info) in machine.Round.UnitsInfo)
        {
            if (info is not { UnitType: BattleUnitType.Ally, InitialNode: { } node })
                continue;
            if (unitManager.GetStatsBasedOnLevel(data, info.Level, info.MergeLevel) is { } stats)
                unitManager.SpawnUnitToBattle(data, BattleUnitType.Ally, node)?.SetStats(stats);
        }
    }

    // Before a retry the heroes stand on the near pads, as teleports open only after them.
    private void SendPlayerTeam()
    {
        foreach (var (data, info) in machine.Round.UnitsInfo)
            if (
                info is { IsTeleported: true, InitialNode: { } node }
                && unitManager.GetBattleUnitByKey(data.Key, BattleUnitType.Ally) is { } unit
            )
                unitManager.SetUnitOnCell(unit, node);
    }

    private void SpawnEnemy(BattleStageNodeData cell)
    {
        if (gridService.GetNodeByIndex(cell.Cell) is not { } node)
            return;
        if (unitManager.GetEnemyUnitDataByKey(cell.Key) is not { UnitStatsList: [var stats, ..] } data)
        {
            Log.Warning($"The stage places an enemy that the tables lack: \"{cell.Key}\"");
            return;
        }

        var round = machine.Round.Settings;
        if (unitManager.SpawnUnitToBattle(data, BattleUnitType.Enemy, node) is not { } unit)
            return;
        unit.Node.Name += $"_({cell.Cell.X},{cell.Cell.Y})";
        unit.SetStats(stats.Scaled(round.HealthScaler, round.AttackScaler));
    }
}
