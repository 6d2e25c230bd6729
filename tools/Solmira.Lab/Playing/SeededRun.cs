using System.CommandLine;
using Solmira.Driving.Bots;

namespace Solmira.Lab.Playing;

/// <summary>A command that plays a new player's game. One seed decides both the game's luck and the bot's.</summary>
internal static class SeededRun
{
    public static Option<int> SeedOption() => NumberOptions.Whole("--seed", "Seed the random numbers", 1);

    public static Option<Style> StyleOption(params string[] styles) =>
        new Option<Style>("--style")
        {
            Description = "How the bot plays",
            HelpName = string.Join('|', styles),
        }.AcceptOnlyFromAmong(styles);

    /// <summary>The exit code: 1 if the game logged an error or stalled.</summary>
    public static int Play(int seed, Action<GameDriver, Random> play, bool withTutorials = false) =>
        ExitCode.Of(() =>
        {
            using var game = new GameDriver(new LaunchOptions { Seed = seed }) { IsNewPlayer = withTutorials };
            game.Load();
            play(game, new Random(seed));
            game.Quit();
        });
}
