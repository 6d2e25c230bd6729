using Solmira.Campaign.Battle.Grid;
using Solmira.Common.Core.Audio;

namespace Solmira.Campaign.Battle.Units;

/// <summary>Owns the units on the field: every spawn, move between cells, merge and removal goes through it.</summary>
internal sealed partial class BattleUnitManager : IInitializable
{
    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly Container m_instantiator = null!;

    [Inject]
    private readonly IRound m_round = null!;

    [Inject]
    private readonly BattleGridService m_battleGridService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    /// <summary>Both teams in the order of their spawning. The dead stay until the next round is set up.</summary>
    public List<BattleUnit> AllUnits { get; } = [];
    public List<BattleUnit> Allies => AllUnits.ByType(BattleUnitType.Ally);
    public List<BattleUnit> Enemies => AllUnits.ByType(BattleUnitType.Enemy);
    public BattleUnit? CurrentDragUnit { get; private set; }

    public void Initialize() => m_signalBus.Subscribe<OnBattleUnitDieSignal>(OnUnitDie);

    public BattleUnit? GetBattleUnitByKey(string key) => AllUnits.Find(unit => unit.BattleUnitData.Key == key);

    public BattleUnit? GetBattleUnitByKey(string key, BattleUnitType team) =>
        AllUnits.Find(unit => unit.BattleUnitData.Key == key && unit.UnitType == team);

    public bool IsUnitOnTeam(string key, BattleUnitType team) => GetBattleUnitByKey(key, team) is not null;

    public bool IsUnitOnTeam(BattleUnit unit, BattleUnitType team) => unit.UnitType == team && AllUnits.Contains(unit);

    /// <summary>Also true of a unit that is not on the field.</summary>
    public bool IsUnitOnMaxMergeLevel(string key, BattleUnitType team) =>
        GetBattleUnitByKey(key, team) is not { } unit
        || !unit.BattleUnitData.UnitStatsList.Exists(entry => entry.MergeLevel > unit.CurrentMergeStatsData.MergeLevel);

    /// <summary>Null, after logging why, for a record that has no rig or no stats at its level.</summary>
    public BattleUnit? SpawnUnitToBattle(BattleUnitData record, BattleUnitType team, BattleGridNode cell)
    {
        if (
            GetSpawnStats(record, team) is not { } entry
            || m_assetService.GetBattleUnit(record.PrefabKey) is not { } template
        )
            return null;

        var tree = template();
        tree.Name = $"{team} {record.Key}";
        tree.Position = cell.WorldPosition;
        var unit = m_instantiator.Instantiate<BattleUnit>(tree);
        unit.Initialize(record, team, entry);
        SetUnitOnCell(unit, cell);
        AllUnits.Add(unit);
        m_signalBus.Fire(new OnAddCharacterToBattleSignal(record, team, unit, AllUnits, cell));
        return unit;
    }

    public void SetUnitOnCell(BattleUnit unit, BattleGridNode cell)
    {
        m_battleGridService.RemoveUnitNode(unit);
        Place(unit, cell);
    }

    public void SwapUnitNodes(BattleUnit unitA, BattleUnit unitB)
    {
        if (CellOf(unitA) is not { } cellA || CellOf(unitB) is not { } cellB)
            return;

        // A teleport is entered last, or it could send its unit to the cell that the other is about to take.
        if (cellB.Modifier is ITeleportModifier)
            (unitA, cellA, unitB, cellB) = (unitB, cellB, unitA, cellA);

        // Start cells are traded as they are: a hero who was teleported among the enemies starts on the near pad.
        var starts = (unitB.InitialGridNode, unitA.InitialGridNode);
        m_battleGridService.RemoveUnitNode(unitA);
        m_battleGridService.RemoveUnitNode(unitB);
        Place(unitA, cellB);
        if (unitB != unitA)
            Place(unitB, cellA);
        (unitA.InitialGridNode, unitB.InitialGridNode) = starts;
    }

    /// <summary>Gives the player's unit of this record its next star, if it has one to gain.</summary>
    public void MergeUnit(BattleUnitData record)
    {
        if (GetBattleUnitByKey(record.Key, BattleUnitType.Ally) is { } unit && GetNextMergeStats(unit) is { } next)
            unit.OnMerge(next);
    }

    public void RemoveUnitFromBattle(BattleUnit unit)
    {
        if (!AllUnits.Remove(unit))
            return;

        var cell = CellOf(unit);
        m_battleGridService.RemoveUnitNode(unit);
        m_signalBus.Fire(
            new OnRemoveCharacterFromBattleSignal(unit.BattleUnitData, unit.UnitType, unit, AllUnits, cell)
        );
        unit.Node.Destroy();
    }

    public void RemoveUnitFromBattle(string key, BattleUnitType team)
    {
        if (GetBattleUnitByKey(key, team) is { } unit)
            RemoveUnitFromBattle(unit);
    }

    public void ClearTeam(BattleUnitType team) => AllUnits.ByType(team).ForEach(RemoveUnitFromBattle);

    public void ClearSummons() =>
        AllUnits.FindAll(static unit => unit.Conditions.Has(UnitConditions.Summoned)).ForEach(RemoveUnitFromBattle);

    public void ResetUnit(BattleUnit unit)
    {
        if (unit.InitialGridNode is { } start)
            SetUnitOnCell(unit, start);
        unit.RestartUnit();
    }

    /// <summary>Starts or stops the fight of everyone who has health left.</summary>
    public void SetUnitsReadyToBattle(bool enable, string overrideAnimation = "")
    {
        foreach (var unit in AllUnits.AliveUnits())
            unit.SetReadyToBattle(enable, overrideAnimation);
        if (enable)
            m_signalBus.Fire<OnFightStartedSignal>();
    }

    /// <summary>Shows a fallen hero on a free cell near by, to join in a cheer. It holds none, as it still counts as fallen.</summary>
    public void RaiseFallenHero(BattleUnit hero, string animation)
    {
        if (hero.DeathGridNode is not { } grave)
            return;
        var others = AllUnits.FindAll(unit => unit.IsDead && unit != hero);
        var cell = m_battleGridService.CellsCloseTo(grave).FirstOrDefault(IsFree);
        if (cell is not null)
            hero.StandUp(cell, animation);

        bool IsFree(BattleGridNode cell) =>
            cell.IsAvailable() && cell.Modifier is null && !others.Exists(other => LiesOn(other, cell));
    }

    /// <summary>Clears the field for a new round, and brings the heroes back to their start cells.</summary>
    public void OnInitializeStateStart()
    {
        m_audioManager.StartBattle();
        ClearSummons();
        ClearTeam(BattleUnitType.Enemy);

        // All leave first, as one may have ended the fight on the start cell of another.
        var allies = Allies;
        allies.ForEach(m_battleGridService.RemoveUnitNode);
        allies.ForEach(ResetUnit);
    }

    public void OnStageEnded()
    {
        m_audioManager.FinishBattle();
        ClearTeam(BattleUnitType.Enemy);
        ClearTeam(BattleUnitType.Ally);
    }

    public bool CanDragCharacter(BattleUnit unit) => m_round.IsPreparing && IsUnitOnTeam(unit, BattleUnitType.Ally);

    public void SetDraggableUnit(BattleUnit unit)
    {
        CurrentDragUnit = unit;
        m_signalBus.Fire(new OnStartDragUnitSignal(unit));
    }

    public void ClearDraggableUnit()
    {
        m_signalBus.Fire(new OnFinishDragUnitSignal(CurrentDragUnit));
        CurrentDragUnit = null;
    }

    /// <summary>A boss has fallen across more than his own cell.</summary>
    private static bool LiesOn(BattleUnit fallen, BattleGridNode cell) =>
        fallen.DeathGridNode?.GetDistanceToNode(cell) <= (fallen.BattleUnitData.IsBoss() ? 1 : 0);

    private BattleGridNode? CellOf(BattleUnit unit) => m_battleGridService.GetNodeByUnit(unit, false);

    private void Place(BattleUnit unit, BattleGridNode cell)
    {
        unit.Node.Position = cell.WorldPosition;
        cell.PlaceActor(unit);
        if (m_round.IsBeingSetUp)
            unit.InitialGridNode = cell;
    }

    private void OnUnitDie(OnBattleUnitDieSignal signal)
    {
        signal.Unit.Statistics.SetStatistic(BattleUnitStatistics.Info.TimeAlive, m_round.BattleTimeElapsed);
        m_battleGridService.RemoveUnitNode(signal.Unit);
    }
}
