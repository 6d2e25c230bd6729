namespace Solmira.Common.Core.Audio;

/// <summary>The sound that belongs to an object of the world. Nothing calls this yet.</summary>
public sealed class AmbientSound(AudioEvent environmentSound) : Component
{
    [Inject]
    private readonly AudioManager m_audioManager = null!;

    public AudioEvent EnvironmentSound => environmentSound;

    public void PlaySound() => m_audioManager.PostEvent(environmentSound, Node);

    public void StopSound() => m_audioManager.StopEvent(environmentSound, Node);
}
