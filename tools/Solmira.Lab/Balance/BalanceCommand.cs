using System.CommandLine;
using Solmira.Lab.Playing;

namespace Solmira.Lab.Balance;

/// <summary>
/// The lab's <c>balance</c>: how often each hero wins and does the most in random teams of equal cost, and how long
/// fights last.
/// </summary>
internal static class BalanceCommand
{
    private const double SHORT_FIGHT = 10;
    private const double LONG_FIGHT = 35;

    private enum Opponents
    {
        Heroes,
        Enemies,
    }

    public static Command Create()
    {
        var seed = SeededRun.SeedOption();
        var fights = NumberOptions.Of("--fights", "How many fights to play", 400u, "a whole number, not below 0");
        var against = new Option<Opponents>("--against")
        {
            Description = "Other teams of heroes, or the rounds of the campaign",
            HelpName = "heroes|enemies",
        };
        var command = new Command(
            "balance",
            "Measure how often each hero wins and does the most, and how long fights last."
        )
        {
            seed,
            fights,
            against,
        };
        command.SetAction(result =>
            SeededRun.Play(
                result.GetValue(seed),
                (game, random) => Measure(game, random, result.GetValue(fights), result.GetValue(against))
            )
        );
        return command;
    }

    private static void Measure(GameDriver game, Random random, uint fights, Opponents opponents)
    {
        var tournament = new Tournament(game, random);
        Action play = opponents == Opponents.Heroes ? tournament.PlayDuel : tournament.PlayCampaignRound;
        do play();
        while (tournament.Fights.Count < fights);

        foreach (var hero in game.Units.AllyUnitDatas)
        {
            var results = tournament.Results.FindAll(result => result.Team.ContainsKey(hero));
            var wins = results.Count(result => result.HasWon);
            var home = tournament.Fights.FindAll(fight => fight.Damage.ContainsKey(hero.Key));
            var won = home.FindAll(fight => fight.IsWon);
            Console.WriteLine(
                $"{hero.Key, -8} won {Share(wins, results.Count)} of {results.Count} fights, "
                    + $"was best hero in {Share(home.Count(fight => fight.BestHero == hero.Key), home.Count)}, "
                    + $"and fell in {Share(won.Count(fight => fight.Fallen.Contains(hero.Key)), won.Count)} of those won"
            );
        }
        PrintLengths([.. tournament.Fights.Select(fight => fight.Seconds).Order()]);
    }

    private static void PrintLengths(double[] sorted)
    {
        var usual = sorted.Count(seconds => seconds is >= SHORT_FIGHT and <= LONG_FIGHT);
        Console.WriteLine(
            $"seconds: shortest {At(0)}, 10 % {At(0.1)}, median {At(0.5)}, 90 % {At(0.9)}, longest {At(1)}"
        );
        Console.WriteLine($"{Share(usual, sorted.Length)} of {sorted.Length} fights last {SHORT_FIGHT}-{LONG_FIGHT} s");

        string At(double rank) => $"{sorted[(int)(rank * (sorted.Length - 1))]:0}";
    }

    private static string Share(int part, int whole) => $"{(double)part / Math.Max(1, whole):P0}";
}
