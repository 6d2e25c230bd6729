using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>A blow: it may be critical, may be blocked, and gives both units energy.</summary>
internal class BasicAttackBattleEffect(EffectCast cast) : DamageBattleEffect(cast)
{
    private const string CRITICAL_VIEW = "Crit";
    private const string BLOCK_VIEW = "Block";

    private bool m_attackerCritted;
    private bool m_defenderBlocked;

    public override bool NeedsAttacker => true;

    protected override bool CanShoot => Caster.GetCurrentStat(Stats.Range) > 1;

    protected override void ApplyEffect() => ApplyDamage(Caster, Defender, GetValue(0));

    protected void ApplyDamage(BattleUnit attacker, BattleUnit defender, float baseDamage)
    {
        var extra = CalculateCriticalDamage(attacker, baseDamage, out m_attackerCritted);
        var damage = baseDamage + extra;
        var reduced = CalculateDamageReduction(damage, defender);
        damage -= reduced;
        var blocked = CalculateBlockingDamage(defender, damage, out m_defenderBlocked);
        damage -= blocked;
        var absorbed = ApplyDamageToShield(damage, defender);
        var hit = new Hit(baseDamage, Math.Max(0, damage - absorbed), reduced, blocked, absorbed);

        ShowAttackVFX(defender, hit);
        GenerateExtraEnergy(attacker, defender);
        defender.DecreaseCurrentStats(Stats.Health, hit.Final);
        attacker.RefreshBars();
        defender.RefreshBars();
        UpdateUnitStatistic(new EffectStatistics(attacker, defender), hit, extra);
    }

    private static float CalculateCriticalDamage(BattleUnit attacker, float baseDamage, out bool success)
    {
        success = Roll(attacker, Stats.CriticalChance);
        return success ? attacker.GetCurrentStat(Stats.CriticalDamage) * baseDamage : 0;
    }

    private float CalculateBlockingDamage(BattleUnit defender, float damage, out bool success)
    {
        var canBlock = defender.UnitType == BattleUnitType.Ally || EffectContext == BattleEffectContext.BasicAttack;
        success = canBlock && Roll(defender, Stats.BlockingChance);
        return success ? defender.GetCurrentStat(Stats.BlockingEffectiveness) * damage : 0;
    }

    private static bool Roll(BattleUnit unit, Stats chance) => Rng.Value < unit.GetCurrentStat(chance);

    private void ShowAttackVFX(BattleUnit defender, in Hit hit)
    {
        var view =
            m_attackerCritted ? CRITICAL_VIEW
            : m_defenderBlocked ? BLOCK_VIEW
            : Data.Resource;
        ShowVFX(defender, view, hit.Absorbed > 0 ? hit.Absorbed : hit.Final);
    }

    private void GenerateExtraEnergy(BattleUnit attacker, BattleUnit defender)
    {
        GainEnergy(attacker, Stats.EnergyPerHitApplied);
        GainEnergy(defender, Stats.EnergyPerHitTaken);
        if (m_defenderBlocked)
            GainEnergy(defender, Stats.EnergyPerBlocking);
        if (m_attackerCritted)
            GainEnergy(attacker, Stats.EnergyPerCritical);
    }

    private static void GainEnergy(BattleUnit unit, Stats amount) =>
        unit.AddCurrentStats(Stats.Energy, unit.GetCurrentStat(amount));

    private void UpdateUnitStatistic(EffectStatistics statistics, in Hit hit, float criticalDamage)
    {
        statistics.UpdateUnitDamageStatistics(hit);
        statistics.UpdateUnitDamageBySkillContext(EffectContext, hit.Raw);
        if (m_defenderBlocked)
            statistics.UpdateUnitBlockStatistic();
        if (m_attackerCritted)
            statistics.UpdateUnitCriticalAttackStatistic(criticalDamage);
    }
}
