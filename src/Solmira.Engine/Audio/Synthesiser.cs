namespace Solmira.Engine.Audio;

/// <summary>
/// Loops a score as it is asked for samples, so nothing is rendered ahead, and the last notes of a loop ring on over
/// its first.
/// </summary>
public sealed class Synthesiser(Score score)
{
    public const int SAMPLE_RATE = 44100;
    public const int CHANNELS = 2;

    private const int MAX_VOICES = 96;

    private readonly Band m_band = new(MAX_VOICES, wet: 0.2f);
    private double m_start;
    private int m_nextNote;
    private int m_rounds;

    /// <summary>Adds the next stretch of the music to interleaved stereo samples, ramping between two gains.</summary>
    public void AddTo(Span<float> stereo, float gain = 1, float endGain = 1)
    {
        Span<float> buffer = stackalloc float[Band.BLOCK_SAMPLES];
        var ramp = (endGain - gain) / stereo.Length;
        for (var offset = 0; offset < stereo.Length; offset += buffer.Length)
        {
            var block = buffer[..Math.Min(buffer.Length, stereo.Length - offset)];
            StartDueNotes();
            m_band.Render(block);
            for (var i = 0; i < block.Length; i++)
                stereo[offset + i] += block[i] * (gain + ramp * (offset + i));
        }
    }

    private void StartDueNotes()
    {
        if (m_band.Time - m_start >= score.Length)
        {
            m_start += score.Length + (++m_rounds % score.Rounds == 0 ? score.Rest : 0);
            m_nextNote = 0;
        }

        var time = m_band.Time - m_start;
        for (; m_nextNote < score.Notes.Length && score.Notes[m_nextNote].Start <= time; m_nextNote++)
            m_band.Play(score.Notes[m_nextNote]);
    }
}
