namespace Solmira.Engine.Audio;

/// <summary>A soft room: four damped delay lines that feed each other.</summary>
/// <param name="wet">How much of it is heard.</param>
internal sealed class Reverb(float wet)
{
    private const float FEEDBACK = 0.76f;
    private const float DAMPING = 0.4f;

    // Prime lengths, so that the echoes never line up.
    private readonly Line m_a = new(1553);
    private readonly Line m_b = new(2111);
    private readonly Line m_c = new(2677);
    private readonly Line m_d = new(3389);
    private float m_rumble;

    public void Apply(Span<float> stereo)
    {
        for (var i = 0; i < stereo.Length; i += 2)
        {
            // The bass stays dry, or it would boom. The offset keeps a dying echo out of the slow denormal floats.
            var dry = (stereo[i] + stereo[i + 1]) / 2;
            m_rumble += 0.03f * (dry - m_rumble) + 1e-12f;
            var input = dry - m_rumble;

            var (a, b, c, d) = (m_a.Output, m_b.Output, m_c.Output, m_d.Output);
            m_a.Push(input + (a + b + c + d) * FEEDBACK / 2);
            m_b.Push(input + (a - b + c - d) * FEEDBACK / 2);
            m_c.Push(input + (a + b - c - d) * FEEDBACK / 2);
            m_d.Push(input + (a - b - c + d) * FEEDBACK / 2);
            stereo[i] += (a - c) * wet;
            stereo[i + 1] += (b - d) * wet;
        }
    }

    private sealed class Line(int length)
    {
        private readonly float[] m_samples = new float[length];
        private int m_index;
        private float m_damped;

        public float Output => m_samples[m_index];

        public void Push(float sample)
        {
            m_damped = sample + (m_damped - sample) * DAMPING;
            m_samples[m_index] = m_damped;
            if (++m_index == m_samples.Length)
                m_index = 0;
        }
    }
}
