using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Battle.Units.Targets;
using static Solmira.Campaign.Battle.Grid.BattleGridService;

namespace Solmira.Campaign.Battle.Effects;

/// <summary>Turns an effect's area into the units that it reaches, in the order in which they are hit.</summary>
internal sealed class AffectedAreaService
{
    private static readonly List<TargetFinderEnum> s_lowestHp = [TargetFinderEnum.LowestHP];
    private static readonly List<TargetFinderEnum> s_highestHp = [TargetFinderEnum.HighestHP];

    [Inject]
    private readonly BattleGridService m_grid = null!;

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    [Inject]
    private readonly TargetManager m_targetManager = null!;

    /// <summary>For the skill of a unit or, without an attacker, of a grid modifier.</summary>
    public List<BattleUnit> GetAffectedUnits(
        AffectAreaType type,
        BattleUnit? attacker,
        BattleUnit? defender,
        BattleUnitRelativeType filter,
        int parameter
    )
    {
        if (type == AffectAreaType.Self)
            return attacker is null ? [] : [attacker];
        var centre = IsAroundAttacker(type) ? attacker : defender;
        return GetAffectedUnits(
            type,
            m_grid.GetNodeOrDeathNodeByUnit(centre),
            attacker?.RelativeType(filter),
            parameter
        );
    }

    /// <summary>For a skill at a cell. Only units of <paramref name="team"/> are kept, if one is given.</summary>
    public List<BattleUnit> GetAffectedUnits(
        AffectAreaType type,
        BattleGridNode? cell,
        BattleUnitType? team,
        int parameter
    ) => OfTeam(Select(type, cell, team, parameter), team);

    /// <summary>The cells to light while a spell is aimed at <paramref name="origin"/>.</summary>
    public List<BattleGridNode> GetAffectedNodes(AffectAreaType type, BattleGridNode origin, int parameter) =>
        type switch
        {
            AffectAreaType.SingleTarget => [origin],
            AffectAreaType.AllAllies => CellsOf(BattleUnitType.Ally),
            AffectAreaType.AllEnemies => CellsOf(BattleUnitType.Enemy),
            AffectAreaType.AllUnits => CellsOf(null),
            AffectAreaType.Radial => GetRadialAffectedNodes(origin, parameter),
            AffectAreaType.HorizontalRight => GetDirectionalAffectedNodes(origin, Directions.Right, parameter),
            _ => throw new NotImplementedException($"The area {type} cannot be aimed."),
        };

    public List<BattleGridNode> GetRadialAffectedNodes(BattleGridNode? cell, int radius) =>
        cell is null ? [] : [.. m_grid.CellsInRadius(cell.Index, radius)];

    /// <summary>The cells in a line from <paramref name="cell"/>, the nearest first and without the cell itself.</summary>
    public List<BattleGridNode> GetDirectionalAffectedNodes(BattleGridNode? cell, Directions direction, int range)
    {
        List<BattleGridNode> line = [];
        if (cell is null)
            return line;
        var index = cell.Index;
        for (var step = 0; step < range; step++)
        {
            index = m_grid.Dislocate(index, direction);
            if (m_grid.FindNode(index) is { } next)
                line.Add(next);
        }
        return line;
    }

    public static List<BattleUnit> GetRandomUnits(List<BattleUnit> units, int quantity)
    {
        if (quantity >= units.Count)
            return units;
        List<BattleUnit> shuffled = [.. units];
        Rng.Shuffle(shuffled);
        return shuffled[..quantity];
    }

    public List<BattleUnit> GetLowestHpUnits(BattleUnitType? team, int quantity) => FirstOf(s_lowestHp, team, quantity);

    public List<BattleUnit> GetHighestHpUnits(BattleUnitType? team, int quantity) =>
        FirstOf(s_highestHp, team, quantity);

    private static bool IsAroundAttacker(AffectAreaType type) =>
        type
            is AffectAreaType.SelfRadial
                or AffectAreaType.HorizontalBoth
                or AffectAreaType.HorizontalFront
                or AffectAreaType.HorizontalBack;

    private static List<BattleUnit> OfTeam(List<BattleUnit> units, BattleUnitType? team)
    {
        for (var i = units.Count - 1; team is not null && i >= 0; i--)
        {
            if (units[i].UnitType != team)
                units.RemoveAt(i);
        }
        return units;
    }

    private static List<BattleUnit> UnitsOn(List<BattleGridNode> cells)
    {
        List<BattleUnit> units = [];
        foreach (var cell in cells)
            if (cell.NodeUnit is { } unit)
                units.Add(unit);
        return units;
    }

    private List<BattleUnit> Select(AffectAreaType type, BattleGridNode? cell, BattleUnitType? team, int parameter) =>
        type switch
        {
            AffectAreaType.SingleTarget => cell?.NodeUnit is { } unit ? [unit] : [],
            AffectAreaType.RandomAllies => GetRandomUnits(Living(BattleUnitType.Ally), 1),
            AffectAreaType.RandomEnemies => GetRandomUnits(Living(BattleUnitType.Enemy), 1),
            AffectAreaType.RandomUnits => GetRandomUnits(Living(null), 1),
            AffectAreaType.AllAllies or AffectAreaType.AllEnemies or AffectAreaType.AllUnits => Living(team),
            AffectAreaType.Radial or AffectAreaType.SelfRadial => Around(cell, parameter),
            AffectAreaType.HorizontalRight => InLine(cell, Directions.Right, parameter),
            AffectAreaType.HorizontalBoth =>
            [
                .. InLine(cell, Directions.Right, parameter),
                .. InLine(cell, Directions.Left, parameter),
            ],
            AffectAreaType.HorizontalFront => ByFacing(cell, inFront: true, parameter),
            AffectAreaType.HorizontalBack => ByFacing(cell, inFront: false, parameter),
            AffectAreaType.LowestHp => GetLowestHpUnits(team, parameter),
            AffectAreaType.HighestHP => GetHighestHpUnits(team, parameter),
            AffectAreaType.LowestHPAllyRadial => Around(
                m_grid.GetNodeByUnit(GetLowestHpUnits(team.OppositeType(), 1).FirstOrDefault()),
                parameter
            ),
            AffectAreaType.AllAlliesRadial => AroundEach(BattleUnitType.Ally, parameter),
            AffectAreaType.AllEnemiesRadial => AroundEach(BattleUnitType.Enemy, parameter),
            _ => throw new NotImplementedException($"The area {type} cannot be centred on a cell."),
        };

    private List<BattleUnit> Living(BattleUnitType? team) => OfTeam(m_unitManager.AllUnits.AliveUnits(), team);

    private List<BattleUnit> Around(BattleGridNode? cell, int radius) => UnitsOn(GetRadialAffectedNodes(cell, radius));

    private List<BattleUnit> InLine(BattleGridNode? cell, Directions direction, int range) =>
        UnitsOn(GetDirectionalAffectedNodes(cell, direction, range));

    private List<BattleUnit> ByFacing(BattleGridNode? cell, bool inFront, int range) =>
        cell?.NodeUnit is { } unit
            ? InLine(
                cell,
                unit.AnimationController.IsFacingToRight == inFront ? Directions.Right : Directions.Left,
                range
            )
            : [];

    private List<BattleUnit> AroundEach(BattleUnitType team, int radius)
    {
        List<BattleGridNode> reached = [];
        foreach (var centre in Living(team))
        {
            if (m_grid.GetNodeByUnit(centre) is { } cell)
                reached.AddRange(GetRadialAffectedNodes(cell, radius));
            else
                Log.Error(
                    $"[AffectedAreaService] Unit {centre.Node.Name} was listed as alive but is not in any node "
                        + $"Health={centre.GetCurrentStat(Stats.Health)}"
                );
        }
        return [.. UnitsOn(reached).Distinct()];
    }

    private List<BattleUnit> FirstOf(List<TargetFinderEnum> order, BattleUnitType? team, int quantity) =>
        m_targetManager.GetTargets(order, null) is { } units ? [.. OfTeam([.. units], team).Take(quantity)] : [];

    private List<BattleGridNode> CellsOf(BattleUnitType? team) =>
        [.. m_grid.GetNodesByUnits(OfTeam([.. m_unitManager.AllUnits], team)).OfType<BattleGridNode>()];
}
