using Newtonsoft.Json;

namespace Solmira.Engine.Audio;

/// <summary>A note to play. Times are in seconds, the pitch in hertz, the pan from -1 (left) to 1.</summary>
internal readonly record struct Note(Instrument Voice, double Start, float Length, float Pitch, float Gain, float Pan)
{
    /// <summary>The pitch at its end, as a multiple of that at its start.</summary>
    public float Glide { get; init; } = 1;
}

/// <summary>A piece of music as notes in order of time, read from the notation in content/music/README.md.</summary>
public sealed class Score
{
    private const int BEATS_PER_BAR = 4;

    private readonly Sheet m_sheet;

    private Score(Sheet sheet)
    {
        m_sheet = sheet;
        Length = SecondsAt(sheet.Progression.Length);
        Notes = [.. sheet.Tracks.SelectMany(NotesOf).OrderBy(note => note.Start)];
    }

    /// <summary>Seconds from the first bar to the end of the last.</summary>
    public double Length { get; }

    /// <summary>How often it is played before it <see cref="Rest">rests</see>.</summary>
    public int Rounds => m_sheet.Rounds;

    /// <summary>In seconds.</summary>
    public double Rest => m_sheet.Rest;

    internal Note[] Notes { get; }

    /// <exception cref="FormatException">The notation is wrong.</exception>
    /// <exception cref="JsonException">The text is not a sheet at all.</exception>
    public static Score Parse(string json) =>
        JsonConvert.DeserializeObject<Sheet>(json)
            is { Tempo: > 0, Chords: not null, Progression.Length: > 0, Tracks: not null } sheet
            ? new Score(sheet)
            : throw new FormatException("A piece needs a tempo, chords, a progression and tracks.");

    private IEnumerable<Note> NotesOf(Track track)
    {
        var voice = Instrument.Named(track.Voice);
        var first = track.From.GetValueOrDefault(1) - 1;
        var last = track.To ?? m_sheet.Progression.Length;
        for (var bar = first; bar < last; bar++)
        {
            var words = Notation.Words(track.Bars[(bar - first) % track.Bars.Length]);
            foreach (var step in Notation.StepsOf(words))
            {
                var position = bar + (double)step.Index / words.Length;
                var start = SecondsAt(position);
                var length = (float)(SecondsAt(position + (double)step.Held / words.Length) - start);
                var gain = Decibels.ToGain(track.Level) * step.Gain;
                foreach (var name in step.Notes)
                {
                    yield return new Note(voice, start, length, PitchOf(name, position), gain, track.Pan);
                    start += voice.Strum;
                }
            }
        }
    }

    /// <summary>Swing stretches the first half of each beat and squeezes the second.</summary>
    private double SecondsAt(double bars)
    {
        var beats = bars * BEATS_PER_BAR;
        var fromNearestBeat = Math.Abs(beats - Math.Round(beats));
        return (beats + fromNearestBeat * m_sheet.Swing) * 60 / m_sheet.Tempo;
    }

    private float PitchOf(string name, double position)
    {
        if (int.TryParse(name, out var index))
            name = ChordAt(position).ElementAtOrDefault(index - 1) ?? name;
        try
        {
            return Notation.PitchOf(name);
        }
        catch (FormatException error)
        {
            throw new FormatException($"{error.Message}, in bar {(int)position + 1}");
        }
    }

    private string[] ChordAt(double position)
    {
        var chords = Notation.Words(m_sheet.Progression[(int)position]);
        var name = chords[(int)(position % 1 * chords.Length)];
        return Notation.Words(
            m_sheet.Chords.GetValueOrDefault(name) ?? throw new FormatException($"No chord '{name}'.")
        );
    }

    private sealed record Sheet(
        double Tempo,
        double Swing,
        Dictionary<string, string> Chords,
        string[] Progression,
        Track[] Tracks
    )
    {
        public int Rounds { get; init; } = 1;
        public double Rest { get; init; }
    }

    private sealed record Track(string Voice, float Level, float Pan, int? From, int? To, string[] Bars);
}
