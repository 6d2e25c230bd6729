using Solmira.Engine.Audio;

namespace Solmira.Lab.Sounds;

/// <summary>What a player would hear of a game from now on, the music apart from the effects.</summary>
internal sealed class Recording
{
    private const int SAMPLES_A_SECOND = Synthesiser.SAMPLE_RATE * Synthesiser.CHANNELS;
    private const double BURST_SECONDS = 0.15;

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

    public string Report()
    {
        var (music, effects) = (Loudness.Weigh([.. m_music]), Loudness.Weigh([.. m_effects]));
        var peak = Mix().Max(MathF.Abs);
        var often = m_starts.CountBy(start => start.Sound).OrderByDescending(sound => sound.Value).Take(6);
        return $"{m_seconds:0} s, peak {Loudness.Decibels(peak * peak):0.0} dB, music {Whole(music):0.0}, "
            + $"loudest effects {Tenths(effects).Max():0.0}, typical {Median(Tenths(effects)):0.0}; "
            + $"at most {MostInABurst()} starts in 150 ms; a minute: "
            + string.Join(", ", often.Select(sound => $"{sound.Value * 60 / m_seconds:0} {sound.Key}"));
    }

    private static float[] Pull(int count, Action<float[]> add)
    {
        var samples = new float[count];
        add(samples);
        return samples;
    }

    private static float Whole(float[] weights) => Loudness.Of(weights.Sum(), weights.Length);

    /// <summary>The loudness of each tenth of a second in which something is heard.</summary>
    private static List<float> Tenths(float[] weights) =>
        [.. weights.Chunk(10).Select(tenth => Loudness.Of(tenth.Sum(), tenth.Length)).Where(level => level > -60)];

    private static float Median(List<float> levels) => levels.Order().ElementAt(levels.Count / 2);

    private int MostInABurst() =>
        m_starts.Max(first =>
            m_starts.Count(next => next.Time >= first.Time && next.Time < first.Time + BURST_SECONDS)
        );
}
