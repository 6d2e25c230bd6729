using Newtonsoft.Json;
using Solmira.Engine.Storage;
using static Solmira.Lab.Crashing.CrashCommand;

namespace Solmira.Lab.Crashing;

/// <summary>
/// Kills a game, and its own backend with it, again and again in one folder. After each kill a copy of the folder must
/// start without an error, with the last completed save, whole.
/// </summary>
internal sealed class GameKills(string folder, Random random)
{
    /// <summary>A new player now and then, since the first start is the most delicate and levels run out.</summary>
    private const int KILLS_A_PLAYER = 20;

    /// <summary>With a display, so many of those kills go to players who buy levels in the real window.</summary>
    private const int KILLS_WHILE_BUYING = 8;

    private static readonly bool s_hasDisplay = Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };

    private readonly string m_data = Path.Combine(folder, "data");
    private readonly string m_copy = Path.Combine(folder, "copy");
    private readonly SortedDictionary<string, int> m_counts = [];
    private Ledger m_completed = new();
    private Ledger m_accepted = new();
    private string? m_playerId;

    private enum Moment
    {
        Starting,
        Unpacking,
        Playing,
        Saving,
        Buying,
    }

    private string SaveFile => Path.Combine(m_data, Preferences.FILE_NAME);
    private string Cache => Path.Combine(m_data, "cache");
    private bool IsWritingSave => File.Exists($"{SaveFile}.tmp");
    private bool IsUnpacking =>
        ((string[])["game_data", "localization"]).Any(part =>
            Directory.Exists(Path.Combine(Cache, "content", part, "unpacking.tmp"))
        );

    public string Run(int kills)
    {
        for (var kill = 0; kill < kills; kill++)
        {
            var turn = kill % KILLS_A_PLAYER;
            var isBuying = s_hasDisplay && turn < KILLS_WHILE_BUYING;
            if (turn == (s_hasDisplay ? KILLS_WHILE_BUYING : 0))
                BeginAnew();
            var moment = isBuying ? Moment.Buying : (Moment)random.Next((int)Moment.Buying);
            var before = isBuying ? KillWhileBuying(turn % Shopper.Heroes.Length) : KillWhile(moment);
            Check(before);
            Console.WriteLine($"{kill + 1, 3} {moment, -9} {m_completed}");
        }
        return $"{kills} kills, no fault: {string.Join(", ", m_counts.Select(count => $"{count.Value} {count.Key}"))}";
    }

    private void BeginAnew()
    {
        Folders.Delete(m_data);
        Directory.CreateDirectory(m_data);
        (m_completed, m_accepted, m_playerId) = (new(), new(), null);
    }

    /// <returns>The save that was complete shortly before the kill.</returns>
    private Dictionary<string, string?> KillWhile(Moment moment)
    {
        var isStartUp = moment is Moment.Starting or Moment.Unpacking;
        if (isStartUp)
            Folders.Delete(Cache);
        using var game = Start(inWindow: isStartUp && s_hasDisplay && m_playerId is not null);
        if (!isStartUp)
            game.Await(() => game.Said(Victim.PLAYING) is not null);
        if (moment != Moment.Unpacking)
            Thread.Sleep(random.Next(3000));

        var before = ReadSave();
        var wasCutShort = IsWritingSave;
        game.Await(
            moment switch
            {
                Moment.Unpacking => () =>
                    IsUnpacking || Directory.Exists(Path.Combine(Cache, "content", "localization")),
                Moment.Saving => () => IsWritingSave,
                _ => () => true,
            }
        );
        Kill(game, moment, wasCutShort);
        return before;
    }

    /// <summary>Levels soon run out, so each kill takes another hero, and the first hero a new player.</summary>
    /// <returns>The save that was complete before the last click.</returns>
    private Dictionary<string, string?> KillWhileBuying(int hero)
    {
        if (hero == 0)
        {
            BeginAnew();
            m_playerId = Shopper.Endow(m_data);
        }
        var seeFile = Path.Combine(folder, "sight.txt");
        File.Delete(seeFile);
        using var game = Start(inWindow: true, "--see-file", seeFile);
        var levels = random.Next(Shopper.LEVELS_A_HERO);
        new Shopper(game, seeFile).Buy(Shopper.Heroes[hero], levels);
        m_completed = m_completed with { LevelsBought = m_completed.LevelsBought + levels };

        var (before, written, wasCutShort) = (ReadSave(), File.GetLastWriteTimeUtc(SaveFile), IsWritingSave);
        var click = Shopper.ClickSoon();
        // Half of these kills aim at the device's write, the rest at whatever lies around it, such as the server's.
        if (random.Next(2) == 0)
            game.Await(() => IsWritingSave || File.GetLastWriteTimeUtc(SaveFile) != written);
        else
            Thread.Sleep(random.Next(100));
        Kill(game, Moment.Buying, wasCutShort);
        // It may have come too late: a virtual display starts afresh when its last client has gone, and refuses others meanwhile.
        Task.WaitAny(click);
        return before;
    }

    private void Kill(ChildProcess game, Moment moment, bool wasCutShort)
    {
        Thread.SpinWait(random.Next(20_000));
        game.Kill();

        // The system's sound and display libraries write their own remarks to the same stream.
        var hasComplained = game.Errors.Contains($"{LogLevel.Error}: ") || game.Errors.Contains(nameof(Exception));
        Require(!hasComplained, $"The game complained: {game.Errors}");
        m_playerId = game.Said(Victim.PLAYING) ?? m_playerId;
        if (game.Said(Victim.ACCEPTED) is { } accepted)
            m_accepted = JsonConvert.DeserializeObject<Ledger>(accepted)!;
        Count($"while {moment}".ToLowerInvariant(), true);
        Count("left a save half-written", IsWritingSave && !wasCutShort);
        Count("left a purchase half-written", IsWritingSave && !wasCutShort && moment == Moment.Buying);
        Count("left content half-unpacked", IsUnpacking);
    }

    /// <summary>Once there is consent, the game in its window gets through its start-up without a player.</summary>
    private ChildProcess Start(bool inWindow, params string[] more)
    {
        Count("in a window", inWindow);
        string[] options = ["--data-dir", m_data, "--seed", $"{random.Next()}", .. more];
        return inWindow ? new("Solmira.Desktop", options) : new("Solmira.Lab", ["crash", Victim.NAME, .. options]);
    }

    private void Check(Dictionary<string, string?> before)
    {
        Folders.Copy(m_data, m_copy); // The next run finds the wreck as it was left.
        using var game = new GameDriver(new LaunchOptions { DataDir = m_copy }) { IsNewPlayer = true };
        var onServer = game.Server.ReadSave(m_playerId ?? "");
        game.Load();

        var (saved, loaded, sent) = (Ledger.Of(game, ReadSave()), Ledger.Of(game), Ledger.Of(game, onServer));
        saved.RequireAtLeast(m_completed, "The saved game");
        saved.RequireAtLeast(Ledger.Of(game, before), "The saved game");
        loaded.RequireAtLeast(saved, "The loaded game");
        sent.RequireAtLeast(m_accepted, "The server's copy");
        Require(m_playerId is null || m_playerId == game.PlayerId, "The device has lost its account.");
        Count("left the server ahead of the device", saved.IsBehind(sent));

        game.Wait(5);
        var (device, server) = (Ledger.Of(game), Ledger.Of(game, game.Server.ReadSave(game.PlayerId)));
        Require(device == server, $"The device has {device}, and the server keeps {server}.");

        // The device's copy wins, so the next run may take back what only the server had.
        m_completed = saved;
        if (saved.IsBehind(m_accepted))
            m_accepted = saved;
    }

    private Dictionary<string, string?> ReadSave() =>
        File.Exists(SaveFile)
            ? JsonConvert.DeserializeObject<Dictionary<string, string?>>(File.ReadAllText(SaveFile))!
            : [];

    private void Count(string what, bool isSo) => m_counts[what] = m_counts.GetValueOrDefault(what) + (isSo ? 1 : 0);
}
