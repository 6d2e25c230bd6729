namespace Solmira.Engine.Audio;

/// <summary>
/// Loops a score as it is asked for samples, so nothing is rendered ahead, and the last notes of a loop ring on over
/// its first.
/// </summary>
public sealed class Synthesiser(Score score)
{
    public const int SAMPLE_RATE = 44100;
    public const int CHANNELS = 2;

    private const int BLOCK_FRAMES = 64;
    private const int MAX_VOICES = 96;

    private readonly Voice[] m_voices = [.. Enumerable.Range(0, MAX_VOICES).Select(_ => new Voice())];
    private readonly Reverb m_reverb = new();
    private double m_time;
    private int m_nextNote;

    /// <summary>Adds the next stretch of the music to interleaved stereo samples, ramping between two gains.</summary>
    public void AddTo(Span<float> stereo, float gain = 1, float endGain = 1)
    {
        Span<float> buffer = stackalloc float[BLOCK_FRAMES * CHANNELS];
        var ramp = (endGain - gain) / stereo.Length;
        for (var offset = 0; offset < stereo.Length; offset += buffer.Length)
        {
            var block = buffer[..Math.Min(buffer.Length, stereo.Length - offset)];
            Render(block);
            for (var i = 0; i < block.Length; i++)
                stereo[offset + i] += block[i] * (gain + ramp * (offset + i));
        }
    }

    private void Render(Span<float> block)
    {
        StartDueNotes();
        block.Clear();
        foreach (var voice in m_voices)
        {
            if (voice.IsSounding)
                voice.AddTo(block);
        }
        m_reverb.Apply(block);
        m_time += (double)block.Length / CHANNELS / SAMPLE_RATE;
    }

    private void StartDueNotes()
    {
        if (m_time >= score.Length)
        {
            m_time -= score.Length;
            m_nextNote = 0;
        }

        for (; m_nextNote < score.Notes.Length && score.Notes[m_nextNote].Start <= m_time; m_nextNote++)
            Array.Find(m_voices, static voice => !voice.IsSounding)?.Start(score.Notes[m_nextNote]);
    }
}
