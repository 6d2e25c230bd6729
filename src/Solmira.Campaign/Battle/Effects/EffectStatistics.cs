using Solmira.Campaign.Battle.Units;
using static Solmira.Campaign.Battle.Units.BattleUnitStatistics;

namespace Solmira.Campaign.Battle.Effects;

/// <summary>What became of one hit on its way to the defender's health.</summary>
/// <param name="Raw">Before the critical bonus and every mitigation.</param>
/// <param name="Final">What is taken from the health.</param>
internal readonly record struct Hit(float Raw, float Final, float Reduced = 0, float Blocked = 0, float Absorbed = 0);

/// <summary>Books damage and healing in the statistics of the two units. There may be no attacker.</summary>
internal readonly struct EffectStatistics(BattleUnit? attacker, BattleUnit defender)
{
    public void UpdateUnitDamageStatistics(in Hit hit)
    {
        Add(Info.RawTotalDamageDealt, Info.RawTotalDamageReceived, hit.Raw);
        Add(Info.FinalTotalDamageDealt, Info.FinalTotalDamageReceived, hit.Final);
        Add(Info.DamageDealtMitigatedByReductionStat, Info.DamageReceivedMitigatedByReductionStat, hit.Reduced);
        Add(Info.DamageDealtMitigatedByBlock, Info.DamageReceivedMitigatedByBlock, hit.Blocked);
        Add(Info.DamageDealtMitigatedByShield, Info.DamageReceivedMitigatedByShield, hit.Absorbed);
        if (attacker is null || hit.Final <= 0)
            return;
        attacker.Statistics.AddDistinctStatistic(Info.DistinctDamagedUnits, defender);
        defender.Statistics.AddDistinctStatistic(Info.DistinctUnitsDealtDamage, attacker);
    }

    public void UpdateUnitDamageBySkillContext(BattleEffectContext context, float rawDamage)
    {
        (Info? dealt, Info? received) = context switch
        {
            BattleEffectContext.BasicAttack => (Info.DamageDealtByBasicAttack, Info.DamageReceivedFromBasicAttack),
            BattleEffectContext.SpecialAttack => (
                Info.DamageDealtBySpecialAttack,
                Info.DamageReceivedFromSpecialAttack
            ),
            BattleEffectContext.UltimateAttack => (
                Info.DamageDealtByUltimateAttack,
                Info.DamageReceivedFromUltimateAttack
            ),
            BattleEffectContext.GridModifier => (null, Info.DamageReceivedFromGridModifier),
            BattleEffectContext.PlayerSkill => (null, Info.DamageReceivedFromPlayerSkill),
            _ => default((Info?, Info?)),
        };
        Add(dealt, received, rawDamage);
    }

    public void UpdateUnitBlockStatistic()
    {
        Add(Info.BlockedActivations, Info.BlockActivations, 1);
        if (attacker is not null)
            defender.Statistics.AddDistinctStatistic(Info.DistinctBlockedUnits, attacker);
    }

    public void UpdateUnitCriticalAttackStatistic(float extraDamage)
    {
        Add(Info.CriticalAttackActivations, null, 1);
        Add(Info.DamageDealtByCritical, Info.DamageReceivedFromCritical, extraDamage);
    }

    public void UpdateUnitHealStatistic(BattleEffectContext context, float rawHeal, float finalHeal)
    {
        Add(Info.TotalHealDealt, Info.TotalHealReceived, rawHeal);
        Add(Info.FinalHealDealt, Info.FinalHealReceived, finalHeal);
        attacker?.Statistics.AddDistinctStatistic(Info.DistinctHealUnits, defender);
        (Info? dealt, Info? received) = context switch
        {
            BattleEffectContext.BasicAttack => (Info.HealDealtByBasicAttack, Info.HealReceivedFromBasicAttack),
            BattleEffectContext.SpecialAttack => (Info.HealDealtBySpecialAttack, Info.HealReceivedFromSpecialAttack),
            BattleEffectContext.UltimateAttack => (Info.HealDealtByUltimateAttack, Info.HealReceivedFromUltimateAttack),
            BattleEffectContext.GridModifier => (null, Info.HealReceivedFromGridModifier),
            BattleEffectContext.PlayerSkill => (null, Info.HealReceivedFromPlayerSkill),
            _ => default((Info?, Info?)),
        };
        Add(dealt, received, rawHeal);
    }

    private void Add(Info? ofAttacker, Info? ofDefender, float value)
    {
        if (ofAttacker is { } dealt)
            attacker?.Statistics.AddStatistic(dealt, value);
        if (ofDefender is { } received)
            defender.Statistics.AddStatistic(received, value);
    }
}
