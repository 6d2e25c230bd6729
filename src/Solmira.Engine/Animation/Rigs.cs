namespace Solmira.Engine.Animation;

/// <summary>The rigs under content/rigs, each read once by the game that asks for it.</summary>
public sealed class Rigs
{
    private readonly string m_folder = Path.Combine(Runtime.Current.Host.ContentFolder, "rigs");
    private readonly Dictionary<string, Rig?> m_rigs = new(StringComparer.OrdinalIgnoreCase);
    private readonly string[] m_keys;

    public Rigs()
    {
        var files = Directory.Exists(m_folder) ? Directory.GetFiles(m_folder, "*.json") : [];
        m_keys = [.. files.Select(file => Path.GetFileNameWithoutExtension(file)).Order(StringComparer.Ordinal)];
    }

    public static IReadOnlyList<string> Keys => Current.m_keys;

    private static Rigs Current => Runtime.Current.Get<Rigs>();

    /// <summary>The rig of a key in any case. Null if there is none, or if it is broken, which is logged once.</summary>
    public static Rig? Find(string key)
    {
        var rigs = Current;
        return rigs.m_rigs.TryGetValue(key, out var rig) ? rig : rigs.m_rigs[key] = rigs.Load(key);
    }

    public static Rig Get(string key) => Find(key) ?? throw new KeyNotFoundException($"There is no rig \"{key}\".");

    private Rig? Load(string wanted)
    {
        // A key is only ever matched against the files that are there, never made into a path.
        if (m_keys.FirstOrDefault(key => key.Equals(wanted, StringComparison.OrdinalIgnoreCase)) is not { } key)
            return null;

        try
        {
            return new Rig(key, Read($"{key}.svg"), Read($"{key}.json"), set => Read($"clips/{set}.json"));
        }
        catch (Exception error)
        {
            Log.Error($"The rig \"{key}\" is broken: {error.Message}");
            return null;
        }
    }

    private string Read(string file) => File.ReadAllText(Path.Combine(m_folder, file));
}
