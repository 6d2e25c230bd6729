using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Modifiers;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Driving.Bots;

/// <summary>Where a sensible player puts heroes: the tough in front, shooters behind them, and nobody in harm's way.</summary>
internal static class Formation
{
    /// <summary>A cell for each hero, on the player's half or, mirrored, on the enemy's.</summary>
    public static Dictionary<PlayerBattleUnitData, BattleGridNode> Plan(
        BattleGridService grid,
        IEnumerable<PlayerBattleUnitData> heroes,
        Random random,
        double whim,
        bool isEnemyHalf = false
    )
    {
        var free = grid.AllNodes.Where(cell => cell.IsEnemyNode == isEnemyHalf && IsSafe(cell)).ToList();
        Dictionary<PlayerBattleUnitData, BattleGridNode> plan = [];
        foreach (var hero in heroes.OrderBy(hero => hero.Role))
        {
            plan[hero] = free.MaxBy(cell => Worth(grid, cell, hero.Role) + whim * random.NextDouble())!;
            free.Remove(plan[hero]);
        }
        return plan;
    }

    private static bool IsSafe(BattleGridNode cell) =>
        cell.Modifier is not (ModifierRock or ModifierBomb or ModifierBurningGround)
        && (cell.Modifier as TeleportOrigin)?.IsNodeAvailable() != false;

    private static double Worth(BattleGridService grid, BattleGridNode cell, Role role)
    {
        if (cell.Modifier is TeleportOrigin)
            return role == Role.Brawler ? 0 : double.MinValue;

        var cellsBehindTheLine = Math.Floor(Math.Abs(cell.Index.X - (grid.Width - 1) / 2.0));
        var wanted = role == Role.Shooter ? 2 : 0;
        return -2 * Math.Abs(cellsBehindTheLine - wanted) - Math.Abs(cell.Index.Y - grid.Height / 2);
    }
}
