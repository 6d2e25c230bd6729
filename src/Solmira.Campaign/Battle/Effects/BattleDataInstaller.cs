using Solmira.Campaign.Battle.Effects.Projectiles;
using Solmira.Campaign.Battle.Effects.Triggers;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Campaign.Battle.Effects;

/// <summary>The managers of the battle's tables, and what runs the skills in them.</summary>
internal sealed class BattleDataInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<BattleEffectsDataManager>();
        container.Bind<StageManager>();
        container.Bind<BattleEffectsManager>();
        container.Bind<AffectedAreaService>();

        container.Bind<EffectServices>();
        container.Bind<BattleTriggerBehaviorBuilder>();
        container.Bind<ProjectilePool>();
        ProjectileTemplates.Register();
    }
}
