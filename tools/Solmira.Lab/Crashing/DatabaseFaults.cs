using Corvane.SDK;
using Solmira.Driving.Monkeying;
using Solmira.Lab.Playing;
using static Solmira.Lab.Crashing.CrashCommand;

namespace Solmira.Lab.Crashing;

/// <summary>
/// Overwrites a part of each page of the game's own database in turn. The game must start every time, with all that the
/// player owns, and its backend must soon hold all of it again.
/// </summary>
internal sealed class DatabaseFaults(string folder, Random random)
{
    private const int PAGE_SIZE = 4096;

    private readonly string m_data = Path.Combine(folder, "data");
    private readonly string m_copy = Path.Combine(folder, "copy");

    /// <param name="day">The good bot's save of that day is damaged.</param>
    /// <param name="bytes">How much of a page is overwritten.</param>
    public string Run(int day, int bytes)
    {
        Stay.Unpack(Stay.NameOf(day), m_data);
        var before = Play(m_data);
        var pages = new FileInfo(DatabaseIn(m_data)).Length / PAGE_SIZE;
        var (replaced, failed) = (0, 0);
        for (var page = 0; page < pages; page++)
        {
            Folders.Copy(m_data, m_copy);
            Damage(page * PAGE_SIZE, bytes);
            var fault = FaultSince(before);
            var isReplaced = Directory.GetFiles(Path.Combine(m_copy, "server"), "*.damaged-*") is not [];
            Console.WriteLine($"page {page + 1, 3} {(isReplaced ? "replaced" : "kept    ")} {fault ?? "all there"}");
            replaced += isReplaced ? 1 : 0;
            failed += fault is null ? 0 : 1;
        }
        Require(failed == 0, $"{failed} of {pages} damaged pages cost the player something.");
        return $"{pages} pages, no fault: {replaced} times the database was replaced";
    }

    private static string DatabaseIn(string data) => Path.Combine(data, "server", "corvane.db");

    /// <summary>Loads both modes, and leaves each enough time to send its records.</summary>
    private static Belongings Play(string data)
    {
        using var game = GameDriver.Loaded(new LaunchOptions { DataDir = data });
        var ledger = Ledger.Of(game);
        game.Wait(5);
        game.EnterResort();
        var estate = Estate.Of(game);
        game.Wait(5);
        return new(ledger, estate, CorvaneSDK.Player.Player?.Nickname, [.. game.Server.ReadSave(game.PlayerId).Keys]);
    }

    private void Damage(long page, int bytes)
    {
        var noise = new byte[Math.Min(bytes, PAGE_SIZE)];
        random.NextBytes(noise);
        using var file = File.OpenWrite(DatabaseIn(m_copy));
        file.Position = page + random.Next(PAGE_SIZE - noise.Length + 1);
        file.Write(noise);
    }

    /// <returns>Null if nothing is missing.</returns>
    private string? FaultSince(Belongings before)
    {
        try
        {
            var now = Play(m_copy);
            return now.Estate.ChangeSince(before.Estate, [])
                ?? (now.Ledger == before.Ledger ? null : $"{now.Ledger} in place of {before.Ledger}")
                ?? (now.Name == before.Name ? null : $"{before.Name} is called {now.Name}")
                ?? (
                    before.Records.Except(now.Records).FirstOrDefault() is { } lost
                        ? $"The backend lacks {lost} and perhaps more"
                        : null
                );
        }
        catch (Exception error) when (error is DriverException or StartException)
        {
            return error.Message.Split('\n')[0];
        }
    }

    /// <param name="Records">The names of those that the backend holds.</param>
    private sealed record Belongings(Ledger Ledger, Estate Estate, string? Name, string[] Records);
}
