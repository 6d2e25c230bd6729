using Solmira.Campaign.Battle.Grid;

namespace Solmira.Campaign.Battle.Units.Targets;

/// <summary>One way to choose targets, best first.</summary>
internal interface ITargetFinder
{
    List<BattleUnit> GetTargets(BattleUnit? targeting);

    /// <summary>Reorders or narrows a list, whatever team its units are of.</summary>
    List<BattleUnit> GetTargets(BattleUnit? targeting, List<BattleUnit> targetsToRefine);

    /// <summary>The candidates of any seeker of this team, unordered.</summary>
    List<BattleUnit> GetTargets(BattleUnitType unitType);
}

/// <summary>A finder that draws its candidates from one side of the field.</summary>
internal abstract class TargetFinder(BattleUnitRelativeType side) : ITargetFinder
{
    [Inject]
    private readonly BattleBehaviour m_battle = null!;

    // In a crowd, somebody looks for a target in every frame. No finder gives away the list that it refines.
    private readonly List<BattleUnit> m_candidates = [];

    public List<BattleUnit> GetTargets(BattleUnit? targeting)
    {
        var team = targeting?.UnitType ?? BattleUnitType.Ally;
        m_candidates.Clear();
        foreach (var unit in m_battle.BattleUnitManager.AllUnits)
            if (IsCandidate(unit, team))
                m_candidates.Add(unit);
        return GetTargets(targeting, m_candidates);
    }

    public abstract List<BattleUnit> GetTargets(BattleUnit? targeting, List<BattleUnit> targetsToRefine);

    public List<BattleUnit> GetTargets(BattleUnitType unitType) =>
        m_battle.BattleUnitManager.AllUnits.FindAll(unit => IsCandidate(unit, unitType));

    /// <summary>Equals keep their order.</summary>
    protected static List<BattleUnit> WeakestFirst(List<BattleUnit> units)
    {
        var sorted = new List<BattleUnit>(units.Count);
        foreach (var unit in units)
        {
            var index = sorted.Count;
            while (index > 0 && sorted[index - 1].GetCurrentStat(Stats.Health) > unit.GetCurrentStat(Stats.Health))
                index--;
            sorted.Insert(index, unit);
        }
        return sorted;
    }

    protected static List<BattleUnit> AnyOne(List<BattleUnit> units) => units.Count == 0 ? [] : [Rng.Pick(units)];

    protected BattleGridNode? CellOf(BattleUnit? unit) => unit is null ? null : m_battle.GetUnitNode(unit);

    private bool IsCandidate(BattleUnit unit, BattleUnitType team) =>
        side switch
        {
            BattleUnitRelativeType.Opponent => BattleBehaviour.IsAliveOpponent(unit, team),
            BattleUnitRelativeType.Partner => BattleBehaviour.IsOfTeam(unit, team),
            _ => unit.IsAlive,
        };
}
