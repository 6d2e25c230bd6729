using Solmira.Campaign.Battle.Units;
using Solmira.Driving.Bots;

namespace Solmira.Lab.Balance;

/// <summary>Heroes and their stars.</summary>
internal sealed class Team : Dictionary<PlayerBattleUnitData, int>
{
    /// <summary>Stars for a team early, midway and late in a stage.</summary>
    public static readonly int[][] Shapes =
    [
        [1, 1, 1],
        [2, 1, 1],
        [2, 2, 1, 1],
        [3, 2, 2, 1],
    ];

    /// <summary>Gives the stars of a shape to the first of the heroes.</summary>
    public Team(IEnumerable<PlayerBattleUnitData> heroes, int[] shape)
        : base(heroes.Zip(shape, KeyValuePair.Create)) { }

    /// <summary>The mana paid for the heroes and their stars.</summary>
    public int Cost => this.Sum(hero => hero.Key.ManaCost.Take(hero.Value).Sum());

    /// <summary>Puts the team on one half of the board for free, as a good player would.</summary>
    public void Deploy(GameDriver game, BattleUnitType side, Random random)
    {
        foreach (
            var (hero, cell) in Formation.Plan(
                game.Grid,
                Keys,
                random,
                Habits.Good.PlacingWhim,
                side == BattleUnitType.Enemy
            )
        )
            game.Units.SpawnUnitToBattle(hero, side, cell)!
                .SetStats(game.Units.GetStatsBasedOnLevel(hero, 1, this[hero])!);
    }
}
