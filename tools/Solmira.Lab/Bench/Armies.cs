namespace Solmira.Lab.Bench;

/// <summary>Fights of a given size in which nobody falls, so that their last frame is as full as their first.</summary>
internal static class Armies
{
    private const int ROWS = 5;
    private const int FRONT = 3;

    // The front line first.
    private static readonly string[] s_heroes =
    [
        "glof",
        "fenna",
        "marlo",
        "pemba",
        "skulk",
        "arcila",
        "solenne",
        "oru",
    ];

    // Cindermaw is not among them: his ultimate kills, however weak he is.
    private static readonly string[] s_enemies =
    [
        "grunt",
        "slinger",
        "tusker",
        "hexer",
        "boss_klak",
        "mender",
        "drummer",
        "bomber",
    ];

    /// <summary>Returns in the first frame of the fight, with the pointer resting on the board.</summary>
    public static void BeginFight(this GameDriver game, int unitsASide)
    {
        var plan = new FightPlan(
            Line(s_heroes, unitsASide, rank => FRONT - rank),
            Line(s_enemies, unitsASide, rank => FRONT + 1 + rank)
        );
        game.SetUpFight(plan with { Duration = 600, EnemyHealth = 1000, EnemyAttack = 0.01f });
        game.Wait(1);
        game.Ready();
        game.MoveTo(new Int2(600, 360), 0);
    }

    private static Piece[] Line(string[] keys, int count, Func<int, int> columnOfRank) =>
        [.. Enumerable.Range(0, count).Select(i => new Piece(keys[i % keys.Length], columnOfRank(i / ROWS), i % ROWS))];
}
