using Newtonsoft.Json;

namespace Solmira.Engine.Audio;

/// <summary>A short sound as notes in order of time, read from the notation in content/sounds/README.md.</summary>
public sealed class Sound
{
    private const float SOFT_GAIN = 0.55f;

    private Sound(string name, Sheet sheet)
    {
        (Name, When, Vary, Climb, Rank) = (name, sheet.When ?? [], sheet.Vary, sheet.Climb, sheet.Rank);
        Notes = [.. sheet.Tracks.SelectMany(track => NotesOf(track, sheet.Step / 1000)).OrderBy(note => note.Start)];
    }

    public string Name { get; }

    /// <summary>The events that it answers; a "*" stands for any text.</summary>
    public string[] When { get; }

    /// <summary>Of what is asked for in one frame, only the highest rank is heard.</summary>
    public int Rank { get; }

    internal Note[] Notes { get; }

    /// <summary>How far its pitch strays at random, in semitones.</summary>
    public float Vary { get; }

    /// <summary>Whether quick repeats go up the scale, rather than grow quieter.</summary>
    public bool Climb { get; }

    public static Dictionary<string, Sound> ReadBank(string path) =>
        JsonConvert
            .DeserializeObject<Dictionary<string, Sheet>>(File.ReadAllText(path))!
            .ToDictionary(entry => entry.Key, entry => new Sound(entry.Key, entry.Value));

    private static IEnumerable<Note> NotesOf(Track track, float step)
    {
        var voice = Instrument.Named(track.Voice);
        var steps = Score.Words(track.Notes);
        for (var i = 0; i < steps.Length; i++)
        {
            if (steps[i] is "." or "-")
                continue;
            var length = step * (1 + steps.Skip(i + 1).TakeWhile(next => next == "-").Count());
            var gain = Decibels.ToGain(track.Level) * (steps[i].EndsWith('\'') ? SOFT_GAIN : 1);
            foreach (var name in steps[i].TrimEnd('\'').Split('+'))
            {
                var pitches = name.Split('>').Select(Score.PitchOf).ToArray();
                yield return new Note(voice, i * step + track.Late / 1000, length, pitches[0], gain, track.Pan)
                {
                    Glide = pitches[^1] / pitches[0],
                };
            }
        }
    }

    private sealed record Sheet(string[]? When, Track[] Tracks)
    {
        /// <summary>Milliseconds.</summary>
        public float Step { get; init; } = 60;

        public float Vary { get; init; }

        public bool Climb { get; init; }

        public int Rank { get; init; } = 2;
    }

    private sealed record Track(string Voice, string Notes, float Level = 0, float Pan = 0, float Late = 0);
}
