using System.Diagnostics;
using System.Globalization;
using Solmira.Desktop;
using Solmira.Game;

namespace Solmira.Lab.Bench;

/// <summary>
/// Opens the resort's main screens for the first time. That can only be done once in a process, and the machine may falter in
/// any single frame, so several processes do it, and the middle one counts.
/// </summary>
internal static class ScreensBench
{
    public const string OPEN_SCREENS = "open-screens";

    private const int LAUNCHES = 3;

    /// <summary>By their buttons in the HUD. The sixth is a factory's.</summary>
    private static readonly string[] s_screens =
    [
        "Features/TradingPost",
        "Features/Ships",
        "Tools/Storage",
        "Tools/Build/hud.build",
        "Wealth/Coins/BuyCoins",
    ];

    public static IEnumerable<Figure> Run(LaunchOptions player)
    {
        double[] ratios =
        [
            .. Enumerable.Range(0, LAUNCHES).Select(i => Launch(Path.Combine(player.DataDir!, $"screens-{i}"))).Order(),
        ];
        yield return new("screen_open_ratio", ratios[LAUNCHES / 2]) { AtMost = 3 };
    }

    /// <summary>What each of these processes does.</summary>
    public static void RunLaunched(string dataDir)
    {
        SolmiraGame.Warm();
        using var window = BenchCommand.OpenWindow();
        using var game = GrownResort.Open(dataDir);
        _ = new FrameMeter(game, window);
        game.Wait(4);
        game.Until(() => !game.Runtime.Get<Renderer>().IsWarming);
        Console.WriteLine(OpenAll(game, window).ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>The longest frame while each screen opens for the first time, over the reference's median.</summary>
    public static double OpenAll(GameDriver game, GameWindow window)
    {
        using var reference = new ReferenceScene(window);
        var longest = 0.0;
        foreach (var button in s_screens)
            Open(button);
        Open(game.LookAtBuilding("tea_house"));
        return longest / reference.Frames.Median;

        void Open(Target target)
        {
            reference.Run(frames: 10);
            var meter = new FrameMeter(game, window);
            game.Tap(target);
            game.Wait(1.5);
            longest = Math.Max(longest, meter.Frames.Longest);
            game.Resolve<ScreenManager>().CloseAllScreens();
            game.Wait(1);
        }
    }

    private static double Launch(string dataDir)
    {
        using var process = Process.Start(
            new ProcessStartInfo(Launches.Lab, [OPEN_SCREENS, dataDir]) { RedirectStandardOutput = true }
        )!;
        var line = process.StandardOutput.ReadLine();
        process.WaitForExit();
        return double.Parse(
            line ?? throw new DriverException("The screens did not open."),
            CultureInfo.InvariantCulture
        );
    }
}
