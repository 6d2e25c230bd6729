using Solmira.Driving.Bots;
using Solmira.Driving.Bots.Resort;

namespace Solmira.Lab.Crashing;

/// <summary>The game that <see cref="ResortKills"/> kills: a bot that also visits, likes, and wins and spends in the battle mode.</summary>
internal static class ResortVictim
{
    public const string NAME = "resort-victim";

    private const int RESIDENTS = 30;

    public static void Play(LaunchOptions options)
    {
        using var game = new GameDriver(options) { WatchesRecords = false };
        var random = new Random(options.Seed ?? 1);
        var bot = new ResortBot(game, Style.Good, random, new Diary(game, TextWriter.Null));
        new ResortJournal(game).Watch();
        game.Load();
        game.EnterResort();
        while (true)
        {
            var pastime = random.Next(5);
            bot.PlayFor(TimeSpan.FromSeconds(pastime > 1 ? random.Next(60) : 0));
            try
            {
                if (pastime == 0)
                    Visit(game, random.Next(1, RESIDENTS + 1));
                else if (pastime == 1)
                    SwitchModes(game);
            }
            catch (DriverException) when (game.Errors.Count == 0)
            {
                // An offer or a gift has opened over it.
            }
        }
    }

    private static void Visit(GameDriver game, int resident)
    {
        game.VisitPlayer(VisitDriving.ResidentId(resident));
        game.LikeResort();
        game.GoHome();
    }

    private static void SwitchModes(GameDriver game)
    {
        game.LeaveResort();
        game.EarnCoins();
        game.BuyALevel();
        game.EnterResort();
    }
}
