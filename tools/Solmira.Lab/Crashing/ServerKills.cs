using Corvane.Server;

namespace Solmira.Lab.Crashing;

/// <summary>Kills a server again and again while a game saves to it without pause. No save that it accepted may be lost.</summary>
internal static class ServerKills
{
    public static string Run(string folder, Random random, int kills)
    {
        var server = new ServerProcess(folder);
        try
        {
            var address = server.Address;
            using var game = GameDriver.Loaded(new LaunchOptions { Server = address });
            game.ToleratesErrors = true;
            var (accepted, unanswered) = (new Ledger(), 0);
            for (var kill = 1; kill <= kills; kill++)
            {
                var killing = Task.Delay(random.Next(600)).ContinueWith(_ => server.Kill());
                while (!killing.IsCompleted)
                    accepted = SaveOnce(game) ?? accepted;

                var kept = Ledger.Of(game, ReadSave(game, folder));
                kept.RequireAtLeast(accepted, "The server's copy");
                unanswered += accepted.IsBehind(kept) ? 1 : 0;
                Console.WriteLine($"{kill, 3} {kept}");
                server.Dispose();
                server = new ServerProcess(folder, address);
            }
            CrashCommand.Require(
                SaveOnce(game) == Ledger.Of(game, ReadSave(game, folder)),
                "The server has not caught up."
            );
            return $"{kills} kills, no fault: {unanswered} left a save stored but not answered";
        }
        finally
        {
            server.Dispose();
        }
    }

    /// <summary>From the database of a server that is down.</summary>
    public static IReadOnlyDictionary<string, string?> ReadSave(GameDriver game, string folder)
    {
        using var reader = CorvaneServer.Start(
            new ServerOptions { DataDirectory = folder, ContentDirectory = ContentFolder.Find() }
        );
        return reader.ReadSave(game.PlayerId);
    }

    /// <returns>Null if the server did not accept it.</returns>
    private static Ledger? SaveOnce(GameDriver game)
    {
        game.EarnCoins();
        game.BuyALevel();
        game.Step(10);
        return game.IsSynced ? Ledger.Of(game) : null;
    }
}
