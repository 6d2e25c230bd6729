using Solmira.Common.Core.Audio;
using Solmira.Engine.Audio;

namespace Solmira.Resort.Hud;

/// <summary>Loops the resort's music from when the player first has music switched on.</summary>
internal sealed class ResortMusic : Component
{
    [Inject]
    private readonly AudioManager m_audioManager = null!;

    private AudioSource m_source = null!;

    public static Node Template() =>
        new Node("Music").With(new AudioSource { Clip = new AudioClip("resort") }, new ResortMusic());

    protected override void OnCreate() => m_source = Node.Get<AudioSource>();

    // Once it plays, the mixer follows the switch.
    protected override void OnUpdate()
    {
        if (!m_source.IsPlaying && m_audioManager.MusicVolume > 0)
            m_source.Play();
    }
}
