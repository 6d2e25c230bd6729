using Newtonsoft.Json;
using Solmira.Driving.Monkeying;

namespace Solmira.Lab.Crashing;

/// <summary>The game that <see cref="GameKills"/> kills: it wins and spends as fast as it can, and says what the backend has accepted.</summary>
internal static class Victim
{
    public const string NAME = "victim";
    public const string PLAYING = "playing ";
    public const string ACCEPTED = "accepted ";

    public static void Play(LaunchOptions options)
    {
        using var game = GameDriver.NewPlayer(options);
        Console.WriteLine(PLAYING + game.PlayerId);
        var monkey = new Monkey(game, options.Seed ?? 1) { IsRushing = true };
        while (true)
        {
            monkey.Act();
            if (!game.IsRunning || !game.IsInBattleMode || game.Lesson is not null)
                continue;
            if (game.IsSynced)
                Console.WriteLine(ACCEPTED + JsonConvert.SerializeObject(Ledger.Of(game)));
            if (game.Battle.RoundState is null)
                game.BuyALevel();
        }
    }
}
