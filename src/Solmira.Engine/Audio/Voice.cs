namespace Solmira.Engine.Audio;

/// <summary>Sounds one note at a time. Envelope and pitch are worked out once a block and ramped in between.</summary>
internal sealed class Voice
{
    private const float INAUDIBLE = 0.0005f;
    private const float BEND_SECONDS = 0.025f;
    private const float VIBRATO_HERTZ = 5.2f;
    private const float VIBRATO_ONSET_SECONDS = 0.5f;
    private const float SAMPLE_SECONDS = 1f / Synthesiser.SAMPLE_RATE;

    private readonly float[] m_phases = new float[Instrument.MAX_OVERTONES];
    private Note m_note;
    private float m_age;
    private uint m_noise = 1;
    private float m_smoothNoise;
    private float m_lastNoise;
    private float m_band;
    private float m_low;

    public bool IsSounding { get; private set; }

    public void Start(in Note note)
    {
        m_note = note;
        m_age = 0;
        Array.Clear(m_phases);
        (m_smoothNoise, m_lastNoise, m_band, m_low) = (0, 0, 0, 0);
        IsSounding = true;
    }

    /// <summary>Adds the next block of the note to interleaved stereo samples.</summary>
    public void AddTo(Span<float> stereo)
    {
        Span<float> mono = stackalloc float[stereo.Length / 2];
        var voice = m_note.Voice;
        var end = m_age + mono.Length * SAMPLE_SECONDS;
        var (from, to) = (Envelope(m_age), Envelope(end));
        var pitch = Pitch();
        var loudest = 0f;
        for (var i = 0; i < voice.Overtones.Length; i++)
        {
            var (ratio, gain, decay) = voice.Overtones[i];
            var endGain = to * gain * MathF.Exp(-end / decay);
            loudest = MathF.Max(loudest, endGain);
            if (endGain > INAUDIBLE)
                AddSine(mono, ref m_phases[i], pitch * ratio, from * gain * MathF.Exp(-m_age / decay), endGain);
        }

        var noise = to * voice.Noise * MathF.Exp(-end / voice.NoiseDecay);
        if (noise > INAUDIBLE && voice.NoiseBand > 0)
            AddBand(mono, pitch, voice.NoiseBand, from * voice.Noise * MathF.Exp(-m_age / voice.NoiseDecay), noise);
        else if (noise > INAUDIBLE)
            AddNoise(mono, noise);

        var (right, left) = MathF.SinCos((m_note.Pan + 1) * MathF.PI / 4);
        for (var i = 0; i < mono.Length; i++)
        {
            stereo[2 * i] += mono[i] * left * m_note.Gain;
            stereo[2 * i + 1] += mono[i] * right * m_note.Gain;
        }

        m_age = end;
        IsSounding = m_age < voice.Attack || MathF.Max(loudest, noise) > INAUDIBLE;
    }

    private float Envelope(float age) =>
        MathF.Min(1, age / m_note.Voice.Attack) * MathF.Exp(-MathF.Max(0, age - m_note.Length) / m_note.Voice.Release);

    private float Pitch()
    {
        var bend = m_note.Voice.Bend * MathF.Exp(-m_age / BEND_SECONDS);
        var depth = m_note.Voice.Vibrato * MathF.Min(1, m_age / VIBRATO_ONSET_SECONDS);
        var glide =
            m_note.Glide == 1 ? 1 : MathF.Pow(m_note.Glide, MathF.Min(1, m_age / MathF.Max(m_note.Length, 0.001f)));
        return m_note.Pitch * glide * (1 + bend + depth * MathF.Sin(MathF.Tau * VIBRATO_HERTZ * m_age));
    }

    /// <summary>Turns a unit vector by a fixed angle per sample, which is far cheaper than a sine each.</summary>
    private static void AddSine(Span<float> mono, ref float phase, float hertz, float gain, float endGain)
    {
        var angle = MathF.Tau * hertz * SAMPLE_SECONDS;
        var (turnSin, turnCos) = MathF.SinCos(angle);
        var (sin, cos) = MathF.SinCos(phase);
        var ramp = (endGain - gain) / mono.Length;
        foreach (ref var sample in mono)
        {
            sample += sin * gain;
            (sin, cos) = (sin * turnCos + cos * turnSin, cos * turnCos - sin * turnSin);
            gain += ramp;
        }
        phase = (phase + angle * mono.Length) % MathF.Tau;
    }

    /// <summary>White noise without its rumble and its sharpest hiss.</summary>
    private void AddNoise(Span<float> mono, float gain)
    {
        foreach (ref var sample in mono)
        {
            m_noise = m_noise * 1664525 + 1013904223;
            m_smoothNoise += 0.45f * ((int)m_noise / (float)int.MaxValue - m_smoothNoise);
            var bright = (m_smoothNoise - m_lastNoise) * 0.5f;
            m_lastNoise += bright;
            sample += bright * 2 * gain;
        }
    }

    /// <summary>Noise around a pitch, equally loud at any width.</summary>
    private void AddBand(Span<float> mono, float hertz, float width, float gain, float endGain)
    {
        var g = MathF.Tan(MathF.PI * MathF.Min(hertz * SAMPLE_SECONDS, 0.45f));
        var scale = 1 / (1 + g * (g + width));
        var loudness = width / MathF.Sqrt(MathF.PI * width * hertz * SAMPLE_SECONDS);
        var ramp = (endGain - gain) / mono.Length;
        foreach (ref var sample in mono)
        {
            m_noise = m_noise * 1664525 + 1013904223;
            var white = (int)m_noise / (float)int.MaxValue;
            var band = (m_band + g * (white - m_low)) * scale;
            var low = m_low + g * band;
            (m_band, m_low) = (2 * band - m_band, 2 * low - m_low);
            sample += band * loudness * gain;
            gain += ramp;
        }
    }
}
