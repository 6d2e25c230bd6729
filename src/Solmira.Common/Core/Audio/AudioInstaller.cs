namespace Solmira.Common.Core.Audio;

public sealed class AudioInstaller : IInstaller
{
    public void InstallBindings(Container container) =>
        container.BindInstance(new Node(nameof(AudioManager)).KeepAcrossScenes().AddComponent(new AudioManager()));
}
