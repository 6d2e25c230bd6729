using System.CommandLine;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Driving.Bots;

namespace Solmira.Lab.Playing;

/// <summary>The lab's <c>campaign</c>: a bot plays the whole campaign as a new player.</summary>
internal static class CampaignCommand
{
    public static Command Create()
    {
        var seed = SeededRun.SeedOption();
        var style = SeededRun.StyleOption("good", "middling", "careless", "lone");
        var favourite = new Option<string?>("--favourite")
        {
            Description = "Spend silver and mana first on this hero",
            HelpName = "hero",
        };
        var onward = new Option<bool>("--onward")
        {
            Description =
                "Let the enemies fall at once in a round that has been lost, so that the bot tries every round",
        };
        var fights = new Option<bool>("--fights") { Description = "Also print a line for each fight" };
        var command = new Command("campaign", "Let a bot play the whole campaign as a new player.")
        {
            seed,
            style,
            favourite,
            onward,
            fights,
        };
        command.SetAction(result =>
            SeededRun.Play(
                result.GetValue(seed),
                (game, random) =>
                    Play(
                        game,
                        hand =>
                        {
                            var player = Player(game, hand, random, result.GetValue(style), result.GetValue(favourite));
                            return result.GetValue(onward) ? new OnwardPlayer(game, player) : player;
                        },
                        result.GetValue(fights)
                    ),
                withTutorials: true
            )
        );
        return command;
    }

    private static IPlayer Player(GameDriver game, Hand hand, Random random, Style style, string? favourite)
    {
        if (style == Style.Careless)
            return new CarelessPlayer(game, hand, random);
        if (style == Style.Lone)
            return new LonePlayer(game, hand, random);
        var habits = style == Style.Good ? Habits.Good : Habits.Middling;
        return new SensiblePlayer(game, hand, random, habits with { Favourite = favourite });
    }

    private static void Play(GameDriver game, Func<Hand, IPlayer> player, bool listsFights)
    {
        var hand = new Hand(game);
        var bot = new CampaignBot(game, hand, player(hand));
        var stages = game.Resolve<StageManager>().GetStages();
        var cleared = 0;
        foreach (var stage in stages)
        {
            var report = bot.Play(stage);
            Console.WriteLine($"stage {cleared + 1, 2}: {report}");
            if (listsFights)
                report.Fights.ForEach(fight => Console.WriteLine($"    {fight}"));
            if (!report.IsCleared)
                break;
            cleared++;
        }
        bot.GoHome();
        Console.WriteLine($"cleared {cleared} of {stages.Count} stages");
    }
}
