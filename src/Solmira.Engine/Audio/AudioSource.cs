namespace Solmira.Engine.Audio;

/// <summary>Loops a clip through the game's <see cref="AudioMixer"/> until it is stopped or disabled.</summary>
public sealed class AudioSource : Component
{
    private AudioMixer.Channel? m_channel;

    /// <summary>What the next <see cref="Play"/> plays.</summary>
    public AudioClip? Clip { get; set; }

    public bool IsPlaying => m_channel is not null;

    /// <summary>Starts the clip from its beginning.</summary>
    public void Play()
    {
        Stop();
        if (Clip is not null)
            m_channel = Runtime.Current.Get<AudioMixer>().Open(Clip);
    }

    public void Stop()
    {
        m_channel?.Close();
        m_channel = null;
    }

    protected override void OnDisable() => Stop();
}
