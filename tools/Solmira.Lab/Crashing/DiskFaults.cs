using static Solmira.Lab.Crashing.CrashCommand;

namespace Solmira.Lab.Crashing;

/// <summary>Plays on a small disk that fills up or turns read-only. The game must say so, and keep the previous save.</summary>
internal static class DiskFaults
{
    public static string Run(string disk)
    {
        Execute("mount", "-t", "tmpfs", "-o", "size=4m", "tmpfs", disk);
        try
        {
            using var game = GameDriver.Loaded(new LaunchOptions { DataDir = Path.Combine(disk, "data") });
            var filler = Path.Combine(disk, "filler");
            game.EarnCoins();
            FillWhilePlaying(game, filler);
            FillAndFreeWhilePlaying(game, filler);
            foreach (var room in (int[])[0, 32 << 10])
                StartOnBadDisk(game, "full", () => Fill(filler, room), () => File.Delete(filler));
            StartOnBadDisk(game, "read-only", () => Remount("ro"), () => Remount("rw"));
            return "no fault";
        }
        finally
        {
            Execute("umount", disk);
        }

        void Remount(string mode) => Execute("mount", "-o", $"remount,bind,{mode}", disk);
    }

    private static void FillWhilePlaying(GameDriver game, string filler)
    {
        var saved = Reload(game);
        PlayOnFullDisk(game, filler);
        game.Quit();
        File.Delete(filler);
        Require(Reload(game) == saved, "A full disk has changed the previous save.");
    }

    private static void FillAndFreeWhilePlaying(GameDriver game, string filler)
    {
        PlayOnFullDisk(game, filler);
        File.Delete(filler);
        game.Wait(70);
        var played = Ledger.Of(game);
        game.Saver.LockSave();
        Require(Reload(game) == played, "Saving did not resume when there was room again.");
    }

    private static void PlayOnFullDisk(GameDriver game, string filler)
    {
        var known = game.Errors.Count;
        game.ToleratesErrors = true;
        Fill(filler);
        game.EarnCoins();
        game.BuyALevel();
        game.Until(() => Complaint() is not null);
        game.Until("Your progress cannot be saved");
        game.Tap("Confirm");
        game.Wait(70);
        Console.WriteLine($"full while playing: {Complaint()}");

        LogEntry? Complaint() =>
            game
                .Errors.Skip(known)
                .Cast<LogEntry?>()
                .FirstOrDefault(error => $"{error}".Contains("previous save is kept"));
    }

    private static void StartOnBadDisk(GameDriver game, string fault, Action spoil, Action mend)
    {
        var saved = Reload(game);
        game.Quit();
        spoil();
        game.ToleratesErrors = true;
        try
        {
            game.Restart();
            throw new DriverException($"The game started on a {fault} disk without a word.");
        }
        catch (StartException refusal)
        {
            Console.WriteLine($"{fault} at the start: {refusal.Message}");
            Require(refusal.Message.Contains("disk is full") == (fault == "full"), "That is not what was wrong.");
        }
        mend();
        Require(Reload(game) == saved, $"A start on a {fault} disk has changed the previous save.");
    }

    /// <summary>On a sound disk, and on until the game has nothing left to write.</summary>
    private static Ledger Reload(GameDriver game)
    {
        game.Restart();
        game.ToleratesErrors = false;
        game.Load();
        game.Restart();
        game.Load();
        game.Wait(5);
        var ledger = Ledger.Of(game);
        ledger.RequireAtLeast(Ledger.Of(game, game.Server.ReadSave(game.PlayerId)), "The loaded game");
        return ledger;
    }

    private static void Fill(string path, int room = 0)
    {
        using var file = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
        try
        {
            while (true)
                file.Write(new byte[4096]);
        }
        catch (IOException)
        {
            file.SetLength(file.Length - room);
        }
    }
}
