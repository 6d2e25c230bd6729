namespace Solmira.Engine.Audio;

/// <summary>Voices that play notes in one room.</summary>
/// <param name="size">How many notes can sound at once; more are left out.</param>
/// <param name="wet">How much of the room is heard.</param>
internal sealed class Band(int size, float wet)
{
    /// <summary>The samples that are rendered at a time. Notes begin at the start of such a block.</summary>
    public const int BLOCK_SAMPLES = 64 * Synthesiser.CHANNELS;

    private readonly Voice[] m_voices = [.. Enumerable.Range(0, size).Select(_ => new Voice())];
    private readonly Reverb m_reverb = new(wet);

    /// <summary>How many seconds have been rendered.</summary>
    public double Time { get; private set; }

    public void Play(in Note note) => Array.Find(m_voices, static voice => !voice.IsSounding)?.Start(note);

    /// <summary>Fills the next block of interleaved stereo samples.</summary>
    public void Render(Span<float> block)
    {
        block.Clear();
        foreach (var voice in m_voices)
        {
            if (voice.IsSounding)
                voice.AddTo(block);
        }
        m_reverb.Apply(block);
        Time += (double)block.Length / Synthesiser.CHANNELS / Synthesiser.SAMPLE_RATE;
    }
}
