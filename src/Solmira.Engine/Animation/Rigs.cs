using Solmira.Engine.Drawing;

namespace Solmira.Engine.Animation;

/// <summary>The rigs under content/rigs, each read once by the game that asks for it.</summary>
public sealed class Rigs
{
    private readonly string m_folder = Path.Combine(Runtime.Current.Host.ContentFolder, "rigs");

    // A key is only ever matched against the files that are there, never made into a path.
    private readonly Dictionary<string, Lazy<Rig>> m_rigs = new(StringComparer.OrdinalIgnoreCase);
    private readonly string[] m_keys;
    private readonly HashSet<string> m_warmed = [];

    public Rigs()
    {
        var files = Directory.Exists(m_folder)
            ? Directory.GetFiles(m_folder, "*.svg", SearchOption.AllDirectories)
            : [];
        m_keys = [.. files.Select(KeyOf).Order(StringComparer.Ordinal)];
        foreach (var key in m_keys)
            m_rigs[key] = new(() =>
                new Rig(key, Read($"{key}.svg"), Read($"{key}.json"), set => Read($"clips/{set}.json"))
            );
    }

    public static IReadOnlyList<string> Keys => Current.m_keys;

    private static Rigs Current => Runtime.Current.Get<Rigs>();

    /// <summary>The rig of a key in any case. Null if there is none, or if it is broken, which is logged once.</summary>
    public static Rig? Find(string key)
    {
        try
        {
            return Current.m_rigs.GetValueOrDefault(key)?.Value;
        }
        catch (Exception error)
        {
            Current.m_rigs.Remove(key);
            Log.Error($"The rig \"{key}\" is broken: {error.Message}");
            return null;
        }
    }

    public static Rig Get(string key) => Find(key) ?? throw new KeyNotFoundException($"There is no rig \"{key}\".");

    /// <summary>Has the chosen rigs read and their pictures prepared, as <see cref="Renderer.Warm"/> does, each once.</summary>
    public static void Warm(Predicate<string> isWanted)
    {
        foreach (var (key, rig) in Current.m_rigs)
            if (isWanted(key) && Current.m_warmed.Add(key))
                Runtime.Current.Get<Renderer>().Warm(SpritesOf(rig));
    }

    /// <summary>All that a rig draws.</summary>
    internal static IEnumerable<Sprite> SpritesOf(string key) => SpritesOf(Current.m_rigs[key]);

    private string KeyOf(string file) =>
        Path.ChangeExtension(Path.GetRelativePath(m_folder, file), null).Replace('\\', '/');

    private static IEnumerable<Sprite> SpritesOf(Lazy<Rig> rig)
    {
        yield return rig.Value.GetPortrait(Portrait.Full);
        foreach (var part in rig.Value.Parts)
            yield return part.Sprite;
    }

    private string Read(string file) => File.ReadAllText(Path.Combine(m_folder, file));
}
