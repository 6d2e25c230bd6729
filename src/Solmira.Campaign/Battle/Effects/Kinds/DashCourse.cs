using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;
using static Solmira.Campaign.Battle.Grid.BattleGridService;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>The way that an attacker dashes along its row, and how many cells lie free ahead of it.</summary>
internal readonly record struct DashCourse(Directions Direction, int FreeCells)
{
    private const float SHORTEST_DASH_SECONDS = 0.05f;

    public static DashCourse Towards(BattleUnit defender, BattleUnit attacker, BattleGridService grid)
    {
        var direction = GetDirection(attacker, defender);
        return new DashCourse(direction, EstimateCollisionDistance(attacker, direction, grid));
    }

    /// <summary>The factor on a unit's speed that takes it so many cells in so many seconds.</summary>
    public static float SpeedMultiplier(BattleUnit unit, int cells, float seconds) =>
        cells / Math.Max(seconds, SHORTEST_DASH_SECONDS) / unit.GetCurrentStat(Stats.Speed);

    private static Directions GetDirection(BattleUnit attacker, BattleUnit defender)
    {
        var ahead = defender.Node.Position.X - attacker.Node.Position.X;
        var isRight = ahead == 0 ? attacker.UnitType == BattleUnitType.Ally : ahead > 0;
        return isRight ? Directions.Right : Directions.Left;
    }

    // The dash replaces the attacker's walk, so the cell that it has reserved for that is free.
    private static int EstimateCollisionDistance(BattleUnit attacker, Directions direction, BattleGridService grid)
    {
        var steps = 0;
        var cell = grid.GetNodeByUnit(attacker, false);
        while (cell is not null)
        {
            cell = grid.FindNode(grid.Dislocate(cell.Index, direction));
            if (cell is null || !(cell.IsAvailable() || cell.ReservedForActor == attacker))
                break;
            steps++;
        }
        return steps;
    }
}
