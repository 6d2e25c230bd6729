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
        var early = HeapAfter(game, 5, CutFightShort);
        yield return new("reload_growth", HeapAfter(game, 25, CutFightShort) / early) { AtMost = 1.05 };
    }

    /// <summary>Round trips between the modes, with a resort that has everything.</summary>
    public static IEnumerable<Figure> Switches(LaunchOptions player)
    {
        using var game = GrownResort.Open(Path.Combine(player.DataDir!, "switches"));
        var early = HeapAfter(game, 5, GoThereAndBack);
        yield return new("switch_growth", HeapAfter(game, 15, GoThereAndBack) / early) { AtMost = 1.05 };
    }

    private static double HeapAfter(GameDriver game, int times, Action<GameDriver> act)
    {
        for (var i = 0; i < times; i++)
            act(game);
        game.ForgetLog();
        return GC.GetTotalMemory(forceFullCollection: true);
    }

    /// <summary>As leaving by the pause menu does.</summary>
    private static void CutFightShort(GameDriver game)
    {
        game.BeginFight(UNITS_A_SIDE);
        game.Wait(3);
        var load = game.Runtime.Scenes.Load(SceneNames.BATTLE);
        game.Until(() => load.IsDone && game.IsLoaded);
    }

    private static void GoThereAndBack(GameDriver game)
    {
        game.LeaveResort();
        game.EnterResort();
        game.Wait(1);
    }
}
