namespace Solmira.Engine.Audio;

/// <summary>
/// All that is heard: the playing music, and short <see cref="Sounds"/>. A host with a sound device pulls samples of both on a
/// thread of its own; if nobody pulls, playing costs nothing.
/// </summary>
public sealed class AudioMixer
{
    private readonly Runtime m_runtime = Runtime.Current;

    // Replaced whole by the game's thread, so that the host's thread never waits for a lock.
    private volatile Channel[] m_channels = [];

    private volatile bool m_isPaused;

    public AudioMixer()
    {
        Sounds = new SoundPlayer(m_runtime.Host.Clock);
        m_runtime.PauseChanged += isPaused => m_isPaused = isPaused;
    }

    /// <summary>The level of the music, in decibels from -80 (silent) to 0.</summary>
    public float VolumeMaster
    {
        get;
        set => field = Math.Clamp(value, Decibels.SILENT, Decibels.FULL);
    }

    /// <summary>Silences the music, which later goes on from where it was; so does a pause of the game.</summary>
    public bool IsMusicMuted { get; set; }

    public SoundPlayer Sounds { get; }

    /// <summary>Adds the next stretch to interleaved stereo samples.</summary>
    public void AddMusicTo(Span<float> stereo)
    {
        var gain = IsMusicMuted || m_isPaused ? 0 : Decibels.ToGain(VolumeMaster);
        foreach (var channel in m_channels)
            channel.AddTo(stereo, gain);
    }

    internal Channel Open(AudioClip clip)
    {
        var channel = new Channel(new Lazy<Synthesiser?>(() => Load(clip)));
        m_channels = [.. m_channels.Where(open => !open.IsOver), channel];
        return channel;
    }

    private Synthesiser? Load(AudioClip clip)
    {
        try
        {
            return new Synthesiser(clip.Read(m_runtime.Host.ContentFolder));
        }
        catch (Exception error)
        {
            // Whatever is wrong with the file, an exception on the host's thread would end the process.
            m_runtime.Post(() => Log.Error($"The music \"{clip.Name}\" cannot be played: {error.Message}"));
            return null;
        }
    }

    /// <summary>One playing clip. It glides from level to level, and to silence once closed, since a jump would click.</summary>
    internal sealed class Channel(Lazy<Synthesiser?> synthesiser)
    {
        private const float GLIDE_SAMPLES = 0.15f * Synthesiser.SAMPLE_RATE * Synthesiser.CHANNELS;

        private volatile bool m_isClosed;
        private volatile float m_gain;
        private bool m_hasBegun;

        public bool IsOver => m_isClosed && m_gain == 0;

        public void Close() => m_isClosed = true;

        public void AddTo(Span<float> stereo, float gain)
        {
            if (m_isClosed)
                gain = 0;
            var (from, farthest) = (m_hasBegun ? m_gain : gain, stereo.Length / GLIDE_SAMPLES);
            var to = Math.Clamp(gain, from - farthest, from + farthest);
            if (from == 0 && to == 0)
                return;
            synthesiser.Value?.AddTo(stereo, from, to);
            (m_gain, m_hasBegun) = (to, true);
        }
    }
}
