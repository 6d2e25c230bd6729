namespace Solmira.Engine.Audio;

/// <summary>One sine wave of a sound: a multiple of the note's pitch that fades over <c>Decay</c> seconds.</summary>
internal readonly record struct Overtone(float Ratio, float Gain, float Decay = float.PositiveInfinity);

/// <summary>A timbre: overtones and a breath of noise under one envelope. Times are in seconds.</summary>
internal sealed record Instrument(params Overtone[] Overtones)
{
    public const int MAX_OVERTONES = 6;

    private static readonly Dictionary<string, Instrument> s_byName = new()
    {
        ["marimba"] = new(new(1, 1, 0.33f), new(4, 0.3f, 0.07f), new(9.9f, 0.07f, 0.02f)) { Release = 0.3f },
        ["steel"] = new(
            new(1, 0.8f, 0.55f),
            new(2.004f, 0.42f, 0.38f),
            new(1.993f, 0.16f, 0.3f),
            new(3.01f, 0.2f, 0.16f),
            new(4.03f, 0.08f, 0.09f),
            new(5.4f, 0.04f, 0.03f)
        )
        {
            Attack = 0.006f,
            Release = 0.25f,
            Bend = 0.008f,
        },
        ["pluck"] = new(
            new(1, 0.7f, 0.4f),
            new(2, 0.4f, 0.22f),
            new(3, 0.24f, 0.13f),
            new(4, 0.12f, 0.08f),
            new(5, 0.08f, 0.05f),
            new(7, 0.04f, 0.03f)
        )
        {
            Release = 0.08f,
            Strum = 0.012f,
        },
        ["flute"] = new(new(1, 0.7f, 4), new(2, 0.16f, 2), new(3, 0.07f, 1), new(4, 0.015f, 1))
        {
            Attack = 0.05f,
            Release = 0.06f,
            Vibrato = 0.005f,
            Noise = 0.02f,
            NoiseDecay = 0.1f,
        },
        ["pad"] = new(new(0.998f, 0.4f), new(1.002f, 0.25f), new(2.003f, 0.14f), new(2.996f, 0.05f))
        {
            Attack = 0.45f,
            Release = 0.3f,
        },
        ["bass"] = new(new(1, 0.9f, 0.8f), new(2, 0.45f, 0.35f), new(3, 0.2f, 0.18f), new(4, 0.08f, 0.09f))
        {
            Attack = 0.008f,
            Release = 0.05f,
        },
        ["drum"] = new(new(1, 1, 0.11f), new(1.6f, 0.2f, 0.04f)) { Release = 0.2f, Bend = 0.9f },
        ["conga"] = new(new(1, 0.9f, 0.08f), new(1.52f, 0.3f, 0.04f), new(2.3f, 0.15f, 0.02f))
        {
            Release = 0.2f,
            Bend = 0.1f,
            Noise = 0.08f,
            NoiseDecay = 0.008f,
        },
        ["clave"] = new(new(1, 1, 0.025f), new(2.7f, 0.2f, 0.01f)) { Attack = 0.001f },
        ["shaker"] = new()
        {
            Attack = 0.014f,
            Noise = 1,
            NoiseDecay = 0.03f,
        },
        ["bell"] = new(new(1, 0.8f, 0.22f), new(2, 0.25f, 0.12f), new(2.76f, 0.2f, 0.07f), new(4.1f, 0.05f, 0.03f))
        {
            Attack = 0.007f,
            Release = 0.18f,
        },
        ["wood"] = new(new(1, 1, 0.07f), new(4, 0.22f, 0.025f), new(9.9f, 0.04f, 0.008f))
        {
            Attack = 0.005f,
            Release = 0.05f,
        },
        ["horn"] = new(
            new(1, 0.5f),
            new(1.006f, 0.35f),
            new(2, 0.42f),
            new(3.003f, 0.3f),
            new(4, 0.16f),
            new(5.01f, 0.08f)
        )
        {
            Attack = 0.09f,
            Release = 0.12f,
            Noise = 0.02f,
        },
        ["blade"] = new(
            new(1, 0.5f, 0.12f),
            new(1.48f, 0.4f, 0.09f),
            new(2.13f, 0.35f, 0.07f),
            new(2.77f, 0.2f, 0.05f),
            new(3.6f, 0.1f, 0.03f)
        )
        {
            Attack = 0.003f,
            Release = 0.06f,
        },
        ["breeze"] = new()
        {
            Attack = 0.05f,
            Release = 0.05f,
            Noise = 0.5f,
            NoiseBand = 0.5f,
        },
        ["thud"] = new(new(1, 0.8f, 0.06f), new(1.6f, 0.15f, 0.03f))
        {
            Attack = 0.004f,
            Release = 0.05f,
            Bend = 0.5f,
            Noise = 0.35f,
            NoiseDecay = 0.03f,
            NoiseBand = 1.2f,
        },
    };

    public float Attack { get; init; } = 0.003f;

    /// <summary>How fast the sound dies once its note has ended.</summary>
    public float Release { get; init; } = 0.04f;

    /// <summary>How far above its pitch a struck note starts, as a share of the pitch.</summary>
    public float Bend { get; init; }

    public float Vibrato { get; init; }

    public float Noise { get; init; }

    public float NoiseDecay { get; init; } = 1;

    /// <summary>The width of a band of noise that follows the pitch, as a share of it; at 0 the noise is white.</summary>
    public float NoiseBand { get; init; }

    /// <summary>The delay from one note of a chord to the next.</summary>
    public float Strum { get; init; }

    public static Instrument Named(string name) =>
        s_byName.GetValueOrDefault(name)
        ?? throw new FormatException($"'{name}' is not one of the voices {string.Join(", ", s_byName.Keys)}");
}
