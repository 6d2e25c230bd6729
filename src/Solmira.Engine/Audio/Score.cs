using System.Text.RegularExpressions;
using Newtonsoft.Json;

namespace Solmira.Engine.Audio;

/// <summary>A note to play. Times are in seconds, the pitch in hertz, the pan from -1 (left) to 1.</summary>
internal readonly record struct Note(Instrument Voice, double Start, float Length, float Pitch, float Gain, float Pan)
{
    /// <summary>The pitch at its end, as a multiple of that at its start.</summary>
    public float Glide { get; init; } = 1;
}

/// <summary>A piece of music as notes in order of time, read from the notation in content/music/README.md.</summary>
public sealed partial class Score
{
    private const int BEATS_PER_BAR = 4;
    private const float SOFT_GAIN = 0.55f;

    private readonly Sheet m_sheet;

    private Score(Sheet sheet)
    {
        m_sheet = sheet;
        Length = SecondsAt(sheet.Progression.Length);
        Notes = [.. sheet.Tracks.SelectMany(NotesOf).OrderBy(note => note.Start)];
    }

    /// <summary>Seconds from the first bar to the end of the last.</summary>
    public double Length { get; }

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
        var last = track.To ?? m_sheet.Progression.Length;
        for (var bar = track.From.GetValueOrDefault(1) - 1; bar < last; bar++)
        {
            var steps = Words(track.Bars[(bar + 1 - track.From.GetValueOrDefault(1)) % track.Bars.Length]);
            for (var step = 0; step < steps.Length; step++)
            {
                if (steps[step] is "." or "-")
                    continue;

                var held = 1 + steps.Skip(step + 1).TakeWhile(next => next == "-").Count();
                var position = bar + (double)step / steps.Length;
                var start = SecondsAt(position);
                var length = (float)(SecondsAt(position + (double)held / steps.Length) - start);
                var gain = Decibels.ToGain(track.Level) * (steps[step].EndsWith('\'') ? SOFT_GAIN : 1);
                foreach (var name in steps[step].TrimEnd('\'').Split('+'))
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

        var match = NoteName().Match(name);
        if (!match.Success)
            throw new FormatException($"'{name}' in bar {(int)position + 1} is not a note.");

        var accidental = match.Groups[1].Value switch
        {
            "#" => 1,
            "b" => -1,
            _ => 0,
        };
        var semitonesAboveC4 = "C D EF G A B".IndexOf(name[0]) + accidental + 12 * (name[^1] - '4');
        return 440 * MathF.Pow(2, (semitonesAboveC4 - 9) / 12f);
    }

    private string[] ChordAt(double position)
    {
        var chords = Words(m_sheet.Progression[(int)position]);
        var name = chords[(int)(position % 1 * chords.Length)];
        return Words(m_sheet.Chords.GetValueOrDefault(name) ?? throw new FormatException($"No chord '{name}'."));
    }

    internal static float PitchOf(string name)
    {
        if (!NoteName().IsMatch(name))
            throw new FormatException($"'{name}' is not a note.");
        var accidental = name[1] switch
        {
            '#' => 1,
            'b' => -1,
            _ => 0,
        };
        var semitonesAboveC4 = "C D EF G A B".IndexOf(name[0]) + accidental + 12 * (name[^1] - '4');
        return 440 * MathF.Pow(2, (semitonesAboveC4 - 9) / 12f);
    }

    internal static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    [GeneratedRegex(@"^[A-G]([#b]?)[0-8]$")]
    private static partial Regex NoteName();

    private sealed record Sheet(
        double Tempo,
        double Swing,
        Dictionary<string, string> Chords,
        string[] Progression,
        Track[] Tracks
    );

    private sealed record Track(string Voice, float Level, float Pan, int? From, int? To, string[] Bars);
}
