namespace Solmira.Engine.Audio;

/// <summary>
/// The sum of all playing sources. A host with a sound device pulls samples from it on the device's thread; if nobody
/// pulls, playing costs nothing.
/// </summary>
public sealed class AudioMixer
{
    private readonly Runtime m_runtime = Runtime.Current;

    // Replaced whole by the game's thread, so that the device's thread never waits for a lock.
    private volatile Channel[] m_channels = [];

    /// <summary>The level of everything, in decibels from -80 (silent) to 0.</summary>
    public float VolumeMaster
    {
        get;
        set => field = Math.Clamp(value, Decibels.SILENT, Decibels.FULL);
    }

    /// <summary>Whether loops are heard. Short sounds follow neither this nor <see cref="VolumeMaster"/>.</summary>
    public bool IsMusicMuted { get; set; }

    public SoundPlayer Sounds { get; } = new();

    /// <summary>Fills interleaved stereo samples at <see cref="Synthesiser.SAMPLE_RATE"/>.</summary>
    public void Mix(Span<float> stereo)
    {
        stereo.Clear();
        var gain = IsMusicMuted ? 0 : Decibels.ToGain(VolumeMaster);
        foreach (var channel in m_channels)
            channel.AddTo(stereo, gain);
        Sounds.AddTo(stereo);
    }

    internal Channel Open(AudioClip clip)
    {
        var channel = new Channel(new Lazy<Synthesiser?>(() => Load(clip)));
        m_channels = [.. m_channels, channel];
        return channel;
    }

    internal void Close(Channel channel) => m_channels = [.. m_channels.Where(open => open != channel)];

    private Synthesiser? Load(AudioClip clip)
    {
        try
        {
            return new Synthesiser(clip.Read(m_runtime.Host.ContentFolder));
        }
        catch (Exception error)
        {
            // Whatever is wrong with the file, an exception on the device's thread would end the process.
            m_runtime.Post(() => Log.Error($"The music \"{clip.Name}\" cannot be played: {error.Message}"));
            return null;
        }
    }

    /// <summary>One playing clip. It glides from level to level, since a jump would click.</summary>
    internal sealed class Channel(Lazy<Synthesiser?> synthesiser)
    {
        private float m_gain;

        public void AddTo(Span<float> stereo, float gain)
        {
            synthesiser.Value?.AddTo(stereo, m_gain, gain);
            m_gain = gain;
        }
    }
}
