using Solmira.Engine.Audio;

namespace Solmira.Lab.Sounds;

/// <summary>What a player would hear of a game from now on, the music apart from the effects.</summary>
internal sealed class Recording
{
    private const int SAMPLES_A_SECOND = Synthesiser.SAMPLE_RATE * Synthesiser.CHANNELS;
    private const double BURST_SECONDS = 0.149;
    private const double LONGEST_TO_LIST = 20;
    private const int TENTH = Loudness.STRETCHES_A_SECOND / 10;

    private readonly List<float> m_music = [];
    private readonly List<float> m_effects = [];
    private readonly List<(double Time, string Sound)> m_starts = [];
    private double m_seconds;

    public Recording(GameDriver game)
    {
        var mixer = game.Runtime.Get<AudioMixer>();
        mixer.Sounds.Played += sound => m_starts.Add((m_seconds, sound.Name));
        game.RunFrame = (runtime, seconds) =>
        {
            runtime.Step(seconds);
            m_seconds += seconds;
            var missing = (int)(m_seconds * Synthesiser.SAMPLE_RATE) * Synthesiser.CHANNELS - m_music.Count;
            m_music.AddRange(Pull(missing, samples => mixer.AddMusicTo(samples)));
            m_effects.AddRange(Pull(missing, samples => mixer.Sounds.AddTo(samples)));
        };
    }

    public float[] Mix() => [.. m_music.Zip(m_effects, (music, effect) => music + effect)];

    /// <summary>One line of figures. The effects are weighed against the whole music, which has its pauses.</summary>
    public string Report()
    {
        var (music, effects) = (Loudness.Weigh([.. m_music]), Loudness.Weigh([.. m_effects]));
        var average = Loudness.Of(music.Sum(), music.Length);
        var above = m_starts.Select(start => LoudestAfter(start.Time, effects) - average).Order().ToList();
        var peak = Mix().Max(MathF.Abs);
        var counts = m_starts.CountBy(start => start.Sound).OrderByDescending(sound => sound.Value);
        return $"{m_seconds:0} s, peak {Loudness.Decibels(peak * peak):0.0} dB, music {average:0.0} dB; effects above it: "
            + $"most {above[^1]:0.0}, middle {above[above.Count / 2]:0.0}, least {above[0]:0.0} dB; "
            + $"at most {MostInABurst()} begin in 150 ms\na minute: "
            + string.Join(", ", counts.Select(sound => $"{sound.Value * 60 / m_seconds:0.#} {sound.Key}"))
            + (
                m_seconds < LONGEST_TO_LIST
                    ? $"\nin order: {string.Join(", ", m_starts.Select(start => $"{start.Time:0.00} {start.Sound}"))}"
                    : ""
            );
    }

    private static float[] Pull(int count, Action<float[]> add)
    {
        var samples = new float[count];
        add(samples);
        return samples;
    }

    /// <summary>The loudness of the loudest tenth in the half second after a time.</summary>
    private static float LoudestAfter(double time, float[] weights) =>
        weights
            .Skip((int)(time * Loudness.STRETCHES_A_SECOND))
            .Take(Loudness.STRETCHES_A_SECOND / 2)
            .Chunk(TENTH)
            .Max(tenth => Loudness.Of(tenth.Sum(), TENTH));

    private int MostInABurst() =>
        m_starts.Max(first =>
            m_starts.Count(next => next.Time >= first.Time && next.Time < first.Time + BURST_SECONDS)
        );
}
