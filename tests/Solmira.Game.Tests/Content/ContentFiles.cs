using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Game.Tests.Content;

/// <summary>The running game's content, as a copy that a test may damage.</summary>
internal sealed class ContentFiles
{
    private static readonly BareGoalsResolver s_resolver = new();

    private readonly string m_folder = Runtime.Current.Host.ContentFolder;
    private readonly Dictionary<string, JToken> m_files = [];

    public ContentFiles() =>
        Texts = Directory
            .GetFiles(Path.Combine(m_folder, "text", "english"), "*.json")
            .SelectMany(file => JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(file))!)
            .ToDictionary(StringComparer.OrdinalIgnoreCase);

    public Dictionary<string, string> Texts { get; }
    public HashSet<string> Pictures { get; } = [.. Art.Keys];
    public Func<string, Rig?> FindRig { get; set; } = key => CharacterAssets.FindRig(key) ?? Rigs.Find($"resort/{key}");

    /// <summary>Finds what the scene's installers have registered under a path.</summary>
    public Func<string, Func<Node>?> FindTemplate { get; set; } =
        path => AssetCatalogue.Current.Find(AssetService.ROOT + path.ToLowerInvariant()) as Func<Node>;

    public JToken Json(string name) =>
        m_files.TryGetValue(name, out var json)
            ? json
            : m_files[name] = JToken.Parse(File.ReadAllText(Path.Combine(m_folder, $"{name}.json")));

    /// <summary>The first row of a table that has the key.</summary>
    public JObject Row(string table, string key) =>
        (JObject)Json($"data/{table}").First(row => (string?)row["key"] == key);

    /// <summary>Removes every hero, enemy and effect that has the value.</summary>
    public void RemoveAllWith(string value)
    {
        foreach (var table in (string[])["battlecharacter", "battleenemy", "battleeffects"])
        foreach (var row in Json($"data/{table}").Where(row => row.ToString().Contains($"\"{value}\"")).ToList())
            row.Remove();
    }

    public List<T> Table<T>(string name) => Read<List<T>>($"data/{name}");

    /// <summary>Reads a file as the game does, except that a member which the record lacks is an error.</summary>
    public T Read<T>(string name)
    {
        var settings = new JsonConvertSettingsProvider().Settings;
        settings.MissingMemberHandling = MissingMemberHandling.Error;
        settings.ContractResolver = s_resolver;
        return JsonConvert.DeserializeObject<T>(Json(name).ToString(), settings)!;
    }

    /// <summary>Makes goals without their services, which only the resort's scene has.</summary>
    private sealed class BareGoalsResolver : IContractResolver
    {
        private readonly ContainerContractResolver m_usual = new();

        public JsonContract ResolveContract(Type type)
        {
            var contract = m_usual.ResolveContract(type);
            if (type.IsSubclassOf(typeof(GoalBase)))
                contract.DefaultCreator = () => Activator.CreateInstance(type)!;
            return contract;
        }
    }
}
