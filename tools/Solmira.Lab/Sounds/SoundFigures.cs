using Solmira.Engine.Audio;

namespace Solmira.Lab.Sounds;

/// <summary>What can be said of a sound without hearing it. Levels are in decibels.</summary>
/// <param name="Peak">Of its highest sample.</param>
/// <param name="Milliseconds">Until it has fallen by 20 dB.</param>
/// <param name="Loudness">Of its loudest tenth of a second.</param>
/// <param name="Hiss">The share of its energy above 6 kHz.</param>
/// <param name="Edge">The louder of its first sample and its last.</param>
internal sealed record SoundFigures(float Peak, float Milliseconds, float Loudness, float Hiss, float Edge)
{
    private const int SECONDS = 3;
    private const int TENTH = Sounds.Loudness.STRETCHES_A_SECOND / 10;

    /// <summary>By rank.</summary>
    private static readonly (float Longest, float Quietest, float Loudest)[] s_limits =
    [
        (200, -32, -24),
        (400, -26, -18),
        (900, -27, -18),
        (1500, -18, -14),
    ];

    public static float[] Render(Sound sound)
    {
        var samples = new float[SECONDS * Synthesiser.SAMPLE_RATE * Synthesiser.CHANNELS];
        var player = new SoundPlayer(new ManualClock());
        player.Play(sound);
        player.AddTo(samples);
        return samples;
    }

    public static SoundFigures Of(float[] stereo)
    {
        var peak = stereo.Max(MathF.Abs);
        var from = Array.FindIndex(stereo, sample => MathF.Abs(sample) > peak / 10);
        var to = Array.FindLastIndex(stereo, sample => MathF.Abs(sample) > peak / 10);
        var weights = Sounds.Loudness.Weigh(stereo);
        var loudest = Enumerable.Range(0, weights.Length - TENTH).Max(start => weights[start..(start + TENTH)].Sum());
        var high = Filter.HighPass(6000, 0.54).Apply(Filter.HighPass(6000, 1.31).Apply(stereo));
        return new SoundFigures(
            Level(peak),
            (to - from) * 1000f / Synthesiser.CHANNELS / Synthesiser.SAMPLE_RATE,
            Sounds.Loudness.Of(loudest, TENTH),
            Sounds.Loudness.Decibels(Sounds.Loudness.Energy(high) / Sounds.Loudness.Energy(stereo)),
            Level(MathF.Max(MathF.Abs(stereo[0]), MathF.Abs(stereo[^1])))
        );
    }

    /// <summary>The rules of the bank that it breaks.</summary>
    public IEnumerable<string> Faults(int rank)
    {
        var (longest, quietest, loudest) = s_limits[rank];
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

    private static float Level(float sample) => Sounds.Loudness.Decibels(sample * sample);
}
