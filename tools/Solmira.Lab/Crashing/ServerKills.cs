using Corvane.Server;

namespace Solmira.Lab.Crashing;

/// <summary>Kills a server again and again while a game saves to it without pause. No save that it accepted may be lost.</summary>
internal static class ServerKills
{
    private const string LISTENING = "Corvane is listening on ";

    public static string Run(string folder, Random random, int kills)
    {
        var server = Start(folder, "http://127.0.0.1:0");
        try
        {
            var address = server.Said(LISTENING)!;
            using var game = GameDriver.Loaded(new LaunchOptions { Server = new Uri(address) });
            game.ToleratesErrors = true;
            var (accepted, unanswered) = (new Ledger(), 0);
            for (var kill = 1; kill <= kills; kill++)
            {
                var killing = Task.Delay(random.Next(600)).ContinueWith(_ => server.Kill());
                while (!killing.IsCompleted)
                    accepted = SaveOnce(game) ?? accepted;

                var kept = Read(game, folder);
                kept.RequireAtLeast(accepted, "The server's copy");
                unanswered += accepted.IsBehind(kept) ? 1 : 0;
                Console.WriteLine($"{kill, 3} {kept}");
                server.Dispose();
                server = Start(folder, address);
            }
            CrashCommand.Require(SaveOnce(game) == Read(game, folder), "The server has not caught up.");
            return $"{kills} kills, no fault: {unanswered} left a save stored but not answered";
        }
        finally
        {
            server.Dispose();
        }
    }

    private static ChildProcess Start(string folder, string address)
    {
        var server = new ChildProcess(
            "Corvane.Server",
            ["--urls", address, "--data-dir", folder, "--content-dir", ContentFolder.Find()]
        );
        server.Await(() => server.Said(LISTENING) is not null);
        return server;
    }

    /// <returns>Null if the server did not accept it.</returns>
    private static Ledger? SaveOnce(GameDriver game)
    {
        game.EarnCoins();
        game.BuyALevel();
        game.Step(10);
        return game.IsSynced ? Ledger.Of(game) : null;
    }

    private static Ledger Read(GameDriver game, string folder)
    {
        using var reader = CorvaneServer.Start(
            new ServerOptions { DataDirectory = folder, ContentDirectory = ContentFolder.Find() }
        );
        return Ledger.Of(game, reader.ReadSave(game.PlayerId));
    }
}
