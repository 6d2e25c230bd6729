using Solmira.Campaign.Battle.Effects.Projectiles;
using Solmira.Campaign.Battle.Effects.Triggers;

namespace Solmira.Campaign.Battle.Effects;

/// <summary>The skills' table, and what runs them.</summary>
internal sealed class BattleDataInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<BattleEffectsDataManager>();
        container.Bind<BattleEffectsManager>();
        container.Bind<AffectedAreaService>();

        container.Bind<EffectServices>();
        container.Bind<BattleTriggerBehaviorBuilder>();
        container.Bind<ProjectilePool>();
        ProjectileTemplates.Register();
    }
}
