using System.Text.RegularExpressions;

namespace Solmira.Engine.Audio;

/// <summary>One or more notes that begin together, so many steps into a line.</summary>
internal readonly record struct Step(int Index, int Held, float Gain, string[] Notes);

/// <summary>What the notations of music and of sounds share.</summary>
internal static partial class Notation
{
    private const float SOFT_GAIN = 0.55f;

    public static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The steps that begin a note; the others hold one or rest.</summary>
    public static IEnumerable<Step> StepsOf(string[] words)
    {
        for (var i = 0; i < words.Length; i++)
        {
            if (words[i] is "." or "-")
                continue;
            var held = 1 + words.Skip(i + 1).TakeWhile(next => next == "-").Count();
            var gain = words[i].EndsWith('\'') ? SOFT_GAIN : 1;
            yield return new Step(i, held, gain, words[i].TrimEnd('\'').Split('+'));
        }
    }

    /// <summary>In hertz.</summary>
    /// <exception cref="FormatException">It is no note.</exception>
    public static float PitchOf(string note)
    {
        var match = NoteName().Match(note);
        if (!match.Success)
            throw new FormatException($"'{note}' is not a note");

        var accidental = match.Groups[1].Value switch
        {
            "#" => 1,
            "b" => -1,
            _ => 0,
        };
        var semitonesAboveC4 = "C D EF G A B".IndexOf(note[0]) + accidental + 12 * (note[^1] - '4');
        return 440 * MathF.Pow(2, (semitonesAboveC4 - 9) / 12f);
    }

    [GeneratedRegex(@"^[A-G]([#b]?)[0-8]$")]
    private static partial Regex NoteName();
}
