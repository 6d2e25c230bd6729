using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>Skill damage: lessened by damage reduction and shield, but never critical and never blocked.</summary>
internal class DamageBattleEffect(EffectCast cast) : BaseBattleEffect(cast)
{
    public override Stats AffectedStatsType => Stats.Health;

    protected override void ApplyEffect()
    {
        var hit = Hurt(GetValue(0));
        var statistics = new EffectStatistics(Attacker, Defender);
        statistics.UpdateUnitDamageStatistics(hit);
        statistics.UpdateUnitDamageBySkillContext(EffectContext, hit.Raw);
    }

    protected Hit Hurt(float rawDamage)
    {
        var reduced = CalculateDamageReduction(rawDamage, Defender);
        var absorbed = ApplyDamageToShield(rawDamage - reduced, Defender);
        var hit = new Hit(rawDamage, rawDamage - reduced - absorbed, reduced, Absorbed: absorbed);
        Defender.DecreaseCurrentStats(Stats.Health, hit.Final);
        ShowVFX(Defender, hit.Final);
        return hit;
    }

    protected static float CalculateDamageReduction(float comingDamage, BattleUnit defender) =>
        comingDamage * defender.GetCurrentStat(Stats.DamageReduction);

    /// <summary>Spends the defender's shield, and returns how much it has absorbed.</summary>
    protected static float ApplyDamageToShield(float damage, BattleUnit defender)
    {
        var absorbed = Math.Min(damage, defender.GetCurrentStat(Stats.Shield));
        defender.DecreaseCurrentStats(Stats.Shield, absorbed);
        defender.RefreshShieldBar();
        return absorbed;
    }
}

/// <summary>Skill damage under a type of its own, so that it runs beside a poison and has its own icon.</summary>
internal sealed class BurnBattleEffect(EffectCast cast) : DamageBattleEffect(cast);

/// <summary>Skill damage that an instant heal cures.</summary>
internal sealed class PoisonBattleEffect(EffectCast cast) : DamageBattleEffect(cast);
