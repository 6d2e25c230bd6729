using System.Diagnostics;

namespace Solmira.Lab.Bench;

/// <summary>How fast a fight runs when nothing is drawn, and whether a scene leaves anything behind.</summary>
internal static class WindowlessBench
{
    private const int UNITS_A_SIDE = 5;
    private const double FIGHT_SECONDS = 120;

    public static IEnumerable<Figure> Speed(LaunchOptions player)
    {
        using var game = GameDriver.Loaded(player);
        game.BeginFight(UNITS_A_SIDE);
        var watch = Stopwatch.StartNew();
        game.Wait(FIGHT_SECONDS);
        yield return new("windowless_speed", FIGHT_SECONDS / watch.Elapsed.TotalSeconds) { AtLeast = 100 };
    }

    public static IEnumerable<Figure> Reloads(LaunchOptions player)
    {
        using var game = GameDriver.Loaded(player);
        var early = HeapAfter(game, reloads: 5);
        yield return new("reload_growth", HeapAfter(game, reloads: 25) / early) { AtMost = 1.05 };
    }

    /// <summary>Each reload cuts a fight short, as leaving by the pause menu does.</summary>
    private static double HeapAfter(GameDriver game, int reloads)
    {
        for (var i = 0; i < reloads; i++)
        {
            game.BeginFight(UNITS_A_SIDE);
            game.Wait(3);
            var load = game.Runtime.Scenes.Load(SceneNames.BATTLE);
            game.Until(() => load.IsDone && game.IsLoaded);
        }
        game.ForgetLog();
        return GC.GetTotalMemory(forceFullCollection: true);
    }
}
