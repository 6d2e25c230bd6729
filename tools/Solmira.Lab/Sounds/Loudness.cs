using Solmira.Engine.Audio;

namespace Solmira.Lab.Sounds;

/// <summary>How loud samples are to the ear (ITU-R BS.1770), since a program cannot listen. Levels are in decibels.</summary>
internal static class Loudness
{
    /// <summary>The stretches that are weighed: hundredths of a second.</summary>
    public const int STRETCHES_A_SECOND = 100;
    public const int STRETCH_SAMPLES = Synthesiser.SAMPLE_RATE * Synthesiser.CHANNELS / STRETCHES_A_SECOND;

    private static readonly Filter s_rumble = Filter.HighPass(38, 0.5);
    private static readonly Filter s_head = Filter.HighShelf();

    /// <summary>The energy that the ear takes from each stretch.</summary>
    public static float[] Weigh(float[] stereo) =>
        [.. s_head.Apply(s_rumble.Apply(stereo)).Chunk(STRETCH_SAMPLES).Select(Energy)];

    /// <summary>The loudness of so many stretches, of their energy in all.</summary>
    public static float Of(float energy, int stretches) =>
        Decibels(energy / (stretches * STRETCH_SAMPLES / Synthesiser.CHANNELS)) - 0.691f;

    public static float Energy(float[] samples) => samples.Sum(sample => sample * sample);

    public static float Decibels(float power) => 10 * MathF.Log10(power + 1e-12f);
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
