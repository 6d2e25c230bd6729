using Solmira.Driving.Bots;
using Solmira.Driving.Bots.Resort;

namespace Solmira.Lab.Crashing;

/// <summary>
/// Kills a server again and again while a bot plays the resort on it. The server's copy must be a save that the device
/// has sent, with every record of it, and no older than the last one that the server has accepted.
/// </summary>
internal sealed class ResortServerKills(string folder, Random random) : IDisposable
{
    private const int LONGEST_PLAY = 1500;

    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(2);

    /// <summary>What the device has held since the server last had all of it, by the records' keys.</summary>
    private readonly List<Dictionary<string, string>> m_sent = [];
    private DateTime m_nextRequest;
    private int m_acceptedCount;
    private ServerProcess m_server = new(folder);

    public string Run(int kills)
    {
        using var game = new GameDriver(new LaunchOptions { Server = m_server.Address }) { WatchesRecords = false };
        game.Load();
        game.EnterResort();
        game.ToleratesErrors = true;
        game.RunFrame = (runtime, seconds) =>
        {
            runtime.Step(seconds);
            if (game.IsAtHome)
                Save(game);
        };
        game.Until(() => m_acceptedCount > 0);
        var bot = new ResortBot(game, Style.Good, random, new Diary(game, TextWriter.Null));
        for (var kill = 1; kill <= kills; kill++)
        {
            var killing = Task.Delay(random.Next(LONGEST_PLAY)).ContinueWith(_ => m_server.Kill());
            while (!killing.IsCompleted)
                Play(game, bot);
            Check(game);
            Console.WriteLine(
                $"{kill, 3} level {game.Levels.CurrentLevel}, {game.ResortCoins} coins, {m_sent.Count} unanswered"
            );
            var address = m_server.Address;
            m_server.Dispose();
            m_server = new ServerProcess(folder, address);
        }
        return $"{kills} kills, no fault: {m_acceptedCount} saves accepted";
    }

    public void Dispose() => m_server.Dispose();

    /// <summary>Without its server the game may break off a chore.</summary>
    private static void Play(GameDriver game, ResortBot bot)
    {
        try
        {
            bot.PlayFor(TimeSpan.FromSeconds(10));
        }
        catch (DriverException)
        {
            game.ForgetLog();
        }
    }

    /// <summary>Each change is on the device a frame later, and sent as soon as the server has answered the last.</summary>
    private void Save(GameDriver game)
    {
        var records = game.Runtime.Scenes.Active.Container.ResolveAll<ILocalDataPersistable>();
        if (records.Exists(record => record.IsDirty) || m_sent.Count == 0)
        {
            game.Saver.ExecuteLocalSaveLogic(nameof(ResortServerKills));
            var device = game.Resolve<ILocalDataSaver>();
            m_sent.Add(
                records
                    .Where(record => device.Exists(record.Key))
                    .ToDictionary(record => record.Key, record => device.GetString(record.Key, ""))
            );
        }
        if (game.Now < m_nextRequest)
            return;
        var sent = m_sent[^1];
        m_nextRequest = game.Now + s_patience;
        game.Saver.ExecuteServerSaveLogic(
            nameof(ResortServerKills),
            _ =>
            {
                m_sent.RemoveRange(0, Math.Max(0, m_sent.IndexOf(sent)));
                (m_acceptedCount, m_nextRequest) = (m_acceptedCount + 1, default);
            }
        );
    }

    private void Check(GameDriver game)
    {
        var kept = ServerKills.ReadSave(game, folder);
        // A save that had to wait for the one before it is sent in the middle of a frame.
        var isWhole = m_sent
            .Prepend(m_sent[0])
            .Zip(m_sent)
            .Any(frame => frame.Second.Keys.All(key => IsOneOf(frame.First, frame.Second, key)));
        CrashCommand.Require(isWhole, $"The server keeps none of {m_sent.Count} saves, or not the whole of one.");

        bool IsOneOf(Dictionary<string, string> before, Dictionary<string, string> after, string key) =>
            kept.GetValueOrDefault(key) is var text && (text == after[key] || text == before.GetValueOrDefault(key));
    }
}
