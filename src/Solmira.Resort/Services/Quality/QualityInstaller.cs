using Solmira.Resort.UI.Quality;
using Solmira.Resort.World.Island.Ground;

namespace Solmira.Resort.Services.Quality;

/// <summary>Adapts the resort to the device. Install it after the island, whose water it steers.</summary>
internal sealed class QualityInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        var scene = container.Resolve<Scene>();
        var ground = scene.Root.FindInChildren<IslandGround>()!;
        var manager = new QualityManager { m_water2DScript = ground.m_tide, m_wavesParticles = ground.m_waves };
        scene.Add(new Node(nameof(QualityManager)).With(manager));
        container.BindComponent<QualityManager>();
        container.Bind<QualityService>();
        container
            .BindInstance(new QualityTierData(DeviceTiers.TIER1, 0.3f, 0.7f, true))
            .WithId(QualityService.TIER_ONE);
        container
            .BindInstance(new QualityTierData(DeviceTiers.TIER2, 0.6f, 0.35f, false))
            .WithId(QualityService.TIER_TWO);
        container.BindInstance(new QualityTierData(DeviceTiers.TIER3, 1, 0, false)).WithId(QualityService.TIER_THREE);
    }
}
