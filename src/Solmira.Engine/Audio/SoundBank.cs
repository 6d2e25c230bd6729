using System.Collections.Concurrent;
using System.IO.Enumeration;

namespace Solmira.Engine.Audio;

/// <summary>The game's short sounds, by the events that they answer.</summary>
public sealed class SoundBank(IReadOnlyCollection<Sound> sounds)
{
    private readonly ConcurrentDictionary<string, Sound?> m_found = [];

    public IReadOnlyCollection<Sound> Sounds => sounds;

    public static SoundBank Read(string contentFolder) =>
        new([.. Sound.ReadBank(Path.Combine(contentFolder, "sounds", "bank.json")).Values]);

    /// <summary>The sound with the most exact name for an event, or null: most events may stay silent.</summary>
    public Sound? Find(string name) =>
        m_found.GetOrAdd(
            name,
            static (name, sounds) =>
                sounds
                    .SelectMany(sound => sound.When.Select(when => (Sound: sound, When: when)))
                    .Where(entry => FileSystemName.MatchesSimpleExpression(entry.When, name, ignoreCase: false))
                    .OrderByDescending(entry => (!entry.When.Contains('*'), entry.When.Length))
                    .FirstOrDefault()
                    .Sound,
            sounds
        );
}
