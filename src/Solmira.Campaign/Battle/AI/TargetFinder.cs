using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.AI;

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

    public List<BattleUnit> GetTargets(BattleUnit? targeting) =>
        GetTargets(targeting, GetTargets(targeting?.UnitType ?? BattleUnitType.Ally));

    public abstract List<BattleUnit> GetTargets(BattleUnit? targeting, List<BattleUnit> targetsToRefine);

    public List<BattleUnit> GetTargets(BattleUnitType unitType) =>
        side switch
        {
            BattleUnitRelativeType.Opponent => m_battle.GetListOfAliveOponnents(unitType),
            BattleUnitRelativeType.Partner => m_battle.GetListOfAliveUnits(unitType),
            _ => m_battle.BattleUnitManager.AllUnits.AliveUnits(),
        };

    protected static List<BattleUnit> WeakestFirst(List<BattleUnit> units) =>
        [.. units.OrderBy(static unit => unit.GetCurrentStat(Stats.Health))];

    protected static List<BattleUnit> AnyOne(List<BattleUnit> units) => units.Count == 0 ? [] : [Rng.Pick(units)];

    protected BattleGridNode? CellOf(BattleUnit? unit) => unit is null ? null : m_battle.GetUnitNode(unit);
}
