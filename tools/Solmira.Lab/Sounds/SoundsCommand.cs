using System.CommandLine;
using Solmira.Engine.Audio;

namespace Solmira.Lab.Sounds;

/// <summary>The lab's <c>sounds</c>: measures each sound of the bank, since a program cannot listen.</summary>
internal static class SoundsCommand
{
    private const int SECONDS = 3;

    public static Command Create()
    {
        var folder = new Argument<string?>("folder")
        {
            Description = "Also write each as a WAV here",
            Arity = ArgumentArity.ZeroOrOne,
        };
        var command = new Command("sounds", "Measure every short sound, and fail if one breaks the rules.") { folder };
        command.SetAction(result => Run(result.GetValue(folder)));
        return command;
    }

    private static int Run(string? folder)
    {
        var broken = 0;
        Console.WriteLine($"{"sound", -12} rank  peak dB  length ms  loudness  over 6 kHz");
        foreach (var sound in SoundBank.Read(ContentFolder.Find()).Sounds)
        {
            var samples = new float[SECONDS * Synthesiser.SAMPLE_RATE * Synthesiser.CHANNELS];
            var player = new SoundPlayer();
            player.Play(sound);
            player.AddTo(samples);
            if (folder is not null)
                Wave.Write(Path.Combine(folder, $"{sound.Name}.wav"), samples);
            var found = SoundFigures.Of(samples);
            var faults = string.Join(", ", found.Faults(sound.Rank));
            broken += faults == "" ? 0 : 1;
            Console.WriteLine(
                $"{sound.Name, -12} {sound.Rank, 4} {found.Peak, 8:F1} {found.Milliseconds, 10:F0} {found.Loudness, 9:F1} {found.Hiss, 11:F0}  {faults}"
            );
        }
        return broken == 0 ? 0 : 1;
    }
}

/// <summary>What can be said of a sound without hearing it. Levels are in decibels.</summary>
/// <param name="Milliseconds">Until it has fallen by 20 dB.</param>
/// <param name="Loudness">Of its loudest tenth of a second, weighted as the ear does (ITU-R BS.1770).</param>
/// <param name="Hiss">The share of its energy above 6 kHz.</param>
/// <param name="Edge">The louder of its first sample and its last.</param>
internal sealed record SoundFigures(float Peak, float Milliseconds, float Loudness, float Hiss, float Edge)
{
    private static readonly (float Longest, float Quietest, float Loudest)[] s_ranks =
    [
        (200, -32, -24),
        (400, -26, -18),
        (900, -27, -18),
        (1500, -18, -14),
    ];

    public static SoundFigures Of(float[] stereo)
    {
        var peak = stereo.Max(MathF.Abs);
        var from = Array.FindIndex(stereo, sample => MathF.Abs(sample) > peak / 10);
        var to = Array.FindLastIndex(stereo, sample => MathF.Abs(sample) > peak / 10);
        var heard = Filter.HighShelf().Apply(Filter.HighPass(38, 0.5f).Apply(stereo));
        var high = Filter.HighPass(6000, 0.54).Apply(Filter.HighPass(6000, 1.31).Apply(stereo));
        return new SoundFigures(
            Decibels(peak * peak),
            (to - from) / 88.2f,
            Decibels(LoudestTenth([.. heard.Chunk(882).Select(Energy)]) / 4410) - 0.691f,
            Decibels(Energy(high) / Energy(stereo)),
            Decibels(MathF.Pow(MathF.Max(MathF.Abs(stereo[0]), MathF.Abs(stereo[^1])), 2))
        );
    }

    public IEnumerable<string> Faults(int rank)
    {
        var (longest, quietest, loudest) = s_ranks[rank];
        if (Peak > -6)
            yield return "too high a peak";
        if (Milliseconds > longest)
            yield return "too long";
        if (Loudness < quietest)
            yield return "too quiet";
        if (Loudness > loudest)
            yield return "too loud";
        if (Hiss > -20)
            yield return "too sharp";
        if (Edge > -60)
            yield return "clicks";
    }

    private static float Energy(float[] samples) => samples.Sum(sample => sample * sample);

    private static float Decibels(float power) => 10 * MathF.Log10(power + 1e-12f);

    private static float LoudestTenth(float[] hundredths) =>
        Enumerable.Range(0, hundredths.Length - 9).Max(start => hundredths[start..(start + 10)].Sum());
}

/// <summary>A filter of second order for interleaved stereo samples.</summary>
internal sealed record Filter(double B0, double B1, double B2, double A1, double A2)
{
    public static Filter HighPass(double hertz, double q)
    {
        var k = Math.Tan(Math.PI * hertz / Synthesiser.SAMPLE_RATE);
        var scale = 1 / (1 + k / q + k * k);
        return new Filter(scale, -2 * scale, scale, 2 * (k * k - 1) * scale, (1 - k / q + k * k) * scale);
    }

    /// <summary>The head's own gain: 4 dB above 1.7 kHz.</summary>
    public static Filter HighShelf()
    {
        var k = Math.Tan(Math.PI * 1682 / Synthesiser.SAMPLE_RATE);
        var (high, middle, q) = (1.585, 1.259, 0.707);
        var scale = 1 / (1 + k / q + k * k);
        return new Filter(
            (high + middle * k / q + k * k) * scale,
            2 * (k * k - high) * scale,
            (high - middle * k / q + k * k) * scale,
            2 * (k * k - 1) * scale,
            (1 - k / q + k * k) * scale
        );
    }

    public float[] Apply(float[] stereo)
    {
        var result = new float[stereo.Length];
        for (var side = 0; side < 2; side++)
        {
            var (x1, x2, y1, y2) = (0.0, 0.0, 0.0, 0.0);
            for (var i = side; i < stereo.Length; i += 2)
            {
                var y = B0 * stereo[i] + B1 * x1 + B2 * x2 - A1 * y1 - A2 * y2;
                (x2, x1, y2, y1) = (x1, stereo[i], y1, y);
                result[i] = (float)y;
            }
        }
        return result;
    }
}

internal static class Wave
{
    public static void Write(string path, float[] stereo)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var file = new BinaryWriter(File.Create(path));
        file.Write("RIFF"u8);
        file.Write(36 + stereo.Length * 2);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)Synthesiser.CHANNELS);
        file.Write(Synthesiser.SAMPLE_RATE);
        file.Write(Synthesiser.SAMPLE_RATE * 4);
        file.Write((short)4);
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(stereo.Length * 2);
        foreach (var sample in stereo)
            file.Write((short)(Math.Clamp(sample, -1, 1) * short.MaxValue));
    }
}
