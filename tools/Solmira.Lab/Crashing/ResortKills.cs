using Newtonsoft.Json;
using Solmira.Driving.Monkeying;
using Solmira.Engine.Storage;
using Solmira.Lab.Playing;
using static Solmira.Lab.Crashing.CrashCommand;

namespace Solmira.Lab.Crashing;

/// <summary>
/// Kills a game again and again while a bot buys, places, collects, delivers, claims, visits and switches modes. It must
/// come back as it was before its last frame or after it: no cost without its building, and no reward twice.
/// </summary>
internal sealed class ResortKills(string folder, Random random)
{
    private const int LONGEST_PLAY = 4000;

    /// <summary>What the next load pays: a like's thanks, and a gift that nobody has opened. Records are texts within the file's.</summary>
    private static readonly string[] s_owed = ["""hasPendingRewards\":true""", """GiveRewards\":true"""];

    private readonly string m_data = Path.Combine(folder, "data");
    private readonly SortedDictionary<string, int> m_counts = [];

    /// <param name="day">The good bot's save of that day is the first to be killed.</param>
    public string Run(int kills, int day)
    {
        Stay.Unpack(Stay.NameOf(day), m_data);
        for (var kill = 1; kill <= kills; kill++)
        {
            var (moment, estate) = Kill();
            m_counts[moment] = m_counts.GetValueOrDefault(moment) + 1;
            Console.WriteLine($"{kill, 3} {moment, -7} {estate}");
        }
        return $"{kills} kills, no fault: {string.Join(", ", m_counts.Select(count => $"{count.Value} while {count.Key}"))}";
    }

    private (string Moment, Estate Estate) Kill()
    {
        using var game = new ChildProcess(
            "Solmira.Lab",
            ["crash", ResortVictim.NAME, "--data-dir", m_data, "--seed", $"{random.Next()}"]
        );
        game.Await(() => game.Said(ResortJournal.SAVED) is not null);
        Thread.Sleep(random.Next(LONGEST_PLAY));
        game.Kill();
        Require(game.Errors == "", $"The game complained: {game.Errors}");

        var (moment, after) = game.LastOf('}', ResortJournal.SAVING, ResortJournal.SAVED, ResortJournal.AWAY);
        return (moment.Trim(), Check(Read(game.LastOf('}', ResortJournal.SAVED).More), Read(after)));
    }

    private static Estate Read(string words) => JsonConvert.DeserializeObject<Estate>(words)!;

    /// <summary>On a copy, so that the next run finds the wreck as it was left.</summary>
    private Estate Check(Estate before, Estate after)
    {
        var copy = Path.Combine(folder, "copy");
        Folders.Copy(m_data, copy);
        var save = File.ReadAllText(Path.Combine(copy, Preferences.FILE_NAME));
        using var game = GameDriver.Loaded(new LaunchOptions { DataDir = copy });
        Require(Ledger.Of(game).Fault is null, $"The battle mode is not whole. {Ledger.Of(game).Fault}.");

        game.EnterResort();
        var estate = Estate.Of(game);
        Require(FaultSince(before) is null || FaultSince(after) is null, $"{FaultSince(after)}");
        return estate;

        string? FaultSince(Estate left) =>
            Array.Exists(s_owed, save.Contains) ? estate.ChangeSince(left, []) : estate.DifferenceTo(left);
    }
}
