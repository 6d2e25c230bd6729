namespace Solmira.Engine.Audio;

/// <summary>A short sound as notes in order of time.</summary>
public sealed class Sound
{
    public const int HIGHEST_RANK = 3;

    /// <exception cref="FormatException">The notation is wrong.</exception>
    internal Sound(string name, SoundSheet sheet)
    {
        (Name, Events, Vary, Climbs, Rank) = (name, sheet.When, sheet.Vary, sheet.Climb, sheet.Rank);
        if (sheet.Rank is < 0 or > HIGHEST_RANK)
            throw new FormatException($"its rank is not one of 0 to {HIGHEST_RANK}");
        if (sheet.Step <= 0)
            throw new FormatException("its step must last longer than nothing");
        Notes = [.. sheet.Tracks.SelectMany(track => NotesOf(track, sheet.Step / 1000)).OrderBy(note => note.Start)];
    }

    public string Name { get; }

    /// <summary>The events that it answers; a "*" stands for any text.</summary>
    public IReadOnlyList<string> Events { get; }

    /// <summary>Of what is asked for in one frame, only the highest rank is heard.</summary>
    public int Rank { get; }

    /// <summary>How far its pitch strays, in semitones.</summary>
    public float Vary { get; }

    /// <summary>Whether quick repeats go up the scale, rather than grow quieter.</summary>
    public bool Climbs { get; }

    /// <summary>Whether it stands for what is silent on purpose.</summary>
    public bool IsSilence => Notes.Length == 0;

    internal Note[] Notes { get; }

    private static IEnumerable<Note> NotesOf(SoundTrack track, float stepSeconds)
    {
        var voice = Instrument.Named(track.Voice);
        foreach (var step in Notation.StepsOf(Notation.Words(track.Notes)))
        {
            var start = step.Index * stepSeconds + track.Late / 1000;
            var gain = Decibels.ToGain(track.Level) * step.Gain;
            foreach (var name in step.Notes)
            {
                var (pitch, end) = PitchesOf(name);
                yield return new Note(voice, start, step.Held * stepSeconds, pitch, gain, track.Pan)
                {
                    Glide = end / pitch,
                };
            }
        }
    }

    private static (float Start, float End) PitchesOf(string note) =>
        note.Split('>') is [var from, var to]
            ? (Notation.PitchOf(from), Notation.PitchOf(to))
            : (Notation.PitchOf(note), Notation.PitchOf(note));
}

/// <summary>A sound as it is written in content/sounds; the README there explains each member.</summary>
internal sealed record SoundSheet
{
    public string[] When { get; init; } = [];
    public int Rank { get; init; } = 2;

    /// <summary>Milliseconds.</summary>
    public float Step { get; init; } = 60;
    public float Vary { get; init; }
    public bool Climb { get; init; }
    public SoundTrack[] Tracks { get; init; } = [];
}

/// <summary>One voice of a <see cref="SoundSheet"/>.</summary>
internal sealed record SoundTrack
{
    public string Voice { get; init; } = "";
    public string Notes { get; init; } = "";
    public float Level { get; init; }
    public float Pan { get; init; }

    /// <summary>Milliseconds.</summary>
    public float Late { get; init; }
}
