namespace Solmira.Common.Core.Animation;

/// <summary>The names of the clips that are meant to be played as processed.</summary>
public sealed record ProcessAnimationsInfo(IReadOnlyList<string> AnimationEventProcessor);

/// <summary>Binds the services that play skeletons and route their events.</summary>
public sealed class SpineModuleInstaller : IInstaller
{
    private readonly ProcessAnimationsInfo m_AnimationsInfo = new(["SpecialSkill", "UltimateSkill"]);

    public void InstallBindings(Container container)
    {
        container.Bind<SpineService>();
        container.Bind<SpineManager>();
        container.BindInstance(m_AnimationsInfo);
    }
}
