using System.IO.Enumeration;
using Newtonsoft.Json;

namespace Solmira.Engine.Audio;

/// <summary>The game's short sounds, by the events that they answer.</summary>
public sealed class SoundBank(IReadOnlyList<Sound> sounds)
{
    private static readonly JsonSerializerSettings s_strict = new()
    {
        MissingMemberHandling = MissingMemberHandling.Error,
        NullValueHandling = NullValueHandling.Ignore,
    };

    /// <summary>All names and patterns of events, the most exact first.</summary>
    private readonly (string Event, Sound Sound)[] m_answers =
    [
        .. from sound in sounds
        from name in sound.Events
        orderby name.Contains('*'), name.Length descending
        select (name, sound),
    ];

    private readonly Dictionary<string, Sound?> m_found = [];

    public IReadOnlyList<Sound> Sounds => sounds;

    /// <exception cref="FormatException">The notation of a sound is wrong.</exception>
    /// <exception cref="JsonException">The text is not a bank at all.</exception>
    public static SoundBank Parse(string json) =>
        new([
            .. from entry in JsonConvert.DeserializeObject<Dictionary<string, SoundSheet>>(json, s_strict) ?? []
            select Read(entry.Key, entry.Value),
        ]);

    /// <summary>The same for the bank of a content folder.</summary>
    public static SoundBank Read(string contentFolder) =>
        Parse(File.ReadAllText(Path.Combine(contentFolder, "sounds", "bank.json")));

    /// <summary>The sound that names an event most exactly, or null if none does.</summary>
    public Sound? Find(string name)
    {
        if (!m_found.TryGetValue(name, out var found))
            m_found[name] = found = Search(name);
        return found;
    }

    private static Sound Read(string name, SoundSheet? sheet)
    {
        try
        {
            return new Sound(name, sheet ?? throw new FormatException("it is empty"));
        }
        catch (FormatException error)
        {
            throw new FormatException($"\"{name}\": {error.Message}", error);
        }
    }

    private Sound? Search(string name)
    {
        foreach (var (pattern, sound) in m_answers)
            if (FileSystemName.MatchesSimpleExpression(pattern, name, ignoreCase: false))
                return sound;
        return null;
    }
}
