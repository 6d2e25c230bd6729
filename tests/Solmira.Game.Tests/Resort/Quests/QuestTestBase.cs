using Newtonsoft.Json.Linq;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Hosting;
using Solmira.Saves;

namespace Solmira.Game.Tests.Resort.Quests;

/// <summary>A new resort whose server holds a test's own quests beside the shipped ones.</summary>
public abstract class QuestTestBase : IDisposable
{
    private OwnServer? m_server;
    private DirectoryInfo? m_folder;

    private protected OwnServer Server => m_server ??= new();
    private protected GameDriver Game { get; private set; } = null!;

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        Game?.Dispose();
        m_server?.Dispose();
        m_folder?.Delete(recursive: true);
    }

    private protected static JObject Goal(string kind, string p1, int quantity) =>
        new()
        {
            ["$type"] = kind + "Goal",
            ["p1"] = p1,
            ["quantity"] = quantity,
        };

    /// <summary>An errand that pays 7 coins.</summary>
    private protected static JObject Row(string key, params JObject[] goals) =>
        new()
        {
            ["key"] = key,
            ["category"] = "Side",
            ["goals"] = new JArray(goals),
            ["rewards"] = JArray.Parse("""[{ "$type": "ItemReward", "p1": 1, "quantity": 7 }]"""),
        };

    private protected static JToken Find(JArray table, string key) => table.First(row => (string?)row["key"] == key);

    private protected void Enter(params JObject[] rows)
    {
        if (rows is not [])
            Server.EditTable("quest", table => Array.ForEach(rows, table.Add));
        Game = GameDriver.InResort(m_server?.Launch);
    }

    private protected void EnterEarlierSave(string save)
    {
        m_folder = Directory.CreateTempSubdirectory("solmira-");
        EarlierSave.Restore(save, m_folder.FullName);
        Game = new GameDriver(new LaunchOptions { DataDir = m_folder.FullName }) { HearsOfQuests = true };
        Game.Sleep(EarlierSave.Age);
        Game.Load();
        Game.EnterResort();
    }

    private protected int[] ProgressOf(string key) => [.. Game.QuestOf(key).Goals.Select(goal => goal.DoneQuantity)];

    /// <summary>Whether a piece of a quest's entry, by its name, is showing.</summary>
    private protected bool EntryShows(string key, string piece) =>
        Game.EntryOf(key).Node.FindAll<Component>().Any(one => one.Node.Name == piece);
}
