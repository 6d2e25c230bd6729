using Solmira.Engine.Audio;

namespace Solmira.Common.Core.Audio;

/// <summary>Loops the resort's music while the player has music switched on.</summary>
public sealed class ResortMusic : Component
{
    private AudioSource m_source = null!;

    protected override void OnCreate()
    {
        m_source = Node.Get<AudioSource>();
        m_source.Clip = new AudioClip("resort");
    }

    protected override void OnUpdate()
    {
        var isOn = FennickPlayerPrefs.GetFloat(AudioManager.MUSIC_VOLUME_KEY) > 0;
        if (isOn && !m_source.IsPlaying)
            m_source.Play();
    }
}
