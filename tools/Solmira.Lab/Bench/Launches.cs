using System.CommandLine;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;
using Solmira.Campaign.BattleMeta.Campaign.Map;
using Solmira.Desktop;

namespace Solmira.Lab.Bench;

/// <summary>Processes that the bench starts for a figure. Each prints a line when it is ready, and ends.</summary>
internal static class Launches
{
    public const string GAME = "launch-game";
    public const string BARE_STACK = "launch-bare-stack";

    private const double SECONDS_ON_MAP = 1;

    /// <summary>This program.</summary>
    public static string Lab =>
        Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Solmira.Lab.exe" : "Solmira.Lab");

    public static Command Game() => Hidden(GAME, RunGame);

    public static Command BareStack() => Hidden(BARE_STACK, RunBareStack);

    public static Command Screens() => Hidden(ScreensBench.OPEN_SCREENS, ScreensBench.RunLaunched);

    private static Command Hidden(string name, Action<string> run)
    {
        var dataDir = new Argument<string>("folder");
        var command = new Command(name) { Hidden = true, Arguments = { dataDir } };
        command.SetAction(result => run(result.GetRequiredValue(dataDir)));
        return command;
    }

    /// <summary>The desktop game, until the map has been drawn and a stage on it would take a click.</summary>
    private static void RunGame(string dataDir)
    {
        using var game = new DesktopGame(new LaunchOptions { DataDir = dataDir, Size = BenchCommand.WindowSize });
        var renderer = game.Runtime.Get<Renderer>();
        var (wasReady, reported) = (false, double.PositiveInfinity);
        game.Runtime.EveryFrame(
            FramePhase.Storage,
            () =>
            {
                // A frame is drawn after its last phase, so the report waits for the next.
                if (wasReady && !renderer.IsAwaitingArt && double.IsInfinity(reported))
                {
                    Console.WriteLine("ready");
                    reported = Time.RealSinceStart;
                }
                wasReady = !game.Runtime.IsInAHurry && !renderer.IsAwaitingArt && MapTakesClicks();

                // A player stays until all art is prepared, and the next start finds it so.
                if (Time.RealSinceStart > reported + SECONDS_ON_MAP && !renderer.IsWarming)
                    game.Runtime.RequestQuit();
            }
        );
        game.Run();
    }

    private static bool MapTakesClicks() =>
        Runtime.Current.Scenes.Find<MapScreen>() is { CanvasGroup.Interactable: true } map
        && map.BattleStageViews.Any(stage => PointerTargets.PointOn(stage.Node) is not null);

    /// <summary>A window, an empty web host, one request and SQLite.</summary>
    private static void RunBareStack(string dataDir)
    {
        using var window = BenchCommand.OpenWindow();
        window.BeginFrame(window.Size).Clear();
        window.Present();

        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().UseUrls("http://127.0.0.1:0");
        var host = builder.Build();
        host.Run(http => http.Response.WriteAsync("ready"));
        host.StartAsync().Wait();
        using var client = new HttpClient();
        var answer = client.GetStringAsync(host.Urls.First()).Result;

        using var connection = new SqliteConnection(
            new SqliteConnectionStringBuilder { DataSource = Path.Combine(dataDir, "bare.db") }.ToString()
        );
        connection.Open();
        Console.WriteLine(answer);
    }
}
