namespace Solmira.Campaign.Battle.Units;

/// <summary>What one unit did and suffered in one round, for the analytics and the finish screen.</summary>
internal sealed class BattleUnitStatistics
{
    private const int INFO_COUNT = (int)Info.DistinctHealUnits + 1;

    private readonly float[] m_analyticsInfo = new float[INFO_COUNT];
    private readonly HashSet<BattleUnit>?[] m_distinctUnitsByInfo = new HashSet<BattleUnit>?[INFO_COUNT];

    /// <summary>Raw amounts are those before a critical hit and any mitigation; final ones are changes of health.</summary>
    public enum Info
    {
        TimeAlive,
        RawTotalDamageDealt,
        RawTotalDamageReceived,
        DamageReceivedFromPlayerSkill,
        DamageDealtByBasicAttack,
        DamageReceivedFromBasicAttack,
        DamageDealtBySpecialAttack,
        DamageReceivedFromSpecialAttack,
        DamageDealtByUltimateAttack,
        DamageReceivedFromUltimateAttack,
        DamageDealtByCritical,
        DamageReceivedFromCritical,
        DamageDealtMitigatedByBlock,
        DamageDealtMitigatedByReductionStat,
        DamageDealtMitigatedByShield,
        DamageReceivedMitigatedByBlock,
        DamageReceivedMitigatedByReductionStat,
        DamageReceivedMitigatedByShield,
        FinalTotalDamageDealt,
        FinalTotalDamageReceived,
        BasicAttackActivations,
        SpecialSkillActivations,
        UltimateSkillActivations,

        /// <summary>The unit's own hits that were blocked.</summary>
        BlockedActivations,
        BlockActivations,
        CriticalAttackActivations,
        SkillOnAlliesActivations,
        SkillOnEnemiesActivations,
        EnergyGained,
        EnergySpent,
        DistinctBlockedUnits,
        DistinctDamagedUnits,
        TotalDistance,

        /// <summary>How many units damaged this one.</summary>
        DistinctUnitsDealtDamage,
        DamageReceivedFromGridModifier,
        TotalHealDealt,
        TotalHealReceived,
        FinalHealDealt,
        FinalHealReceived,
        HealDealtByBasicAttack,
        HealReceivedFromBasicAttack,
        HealDealtBySpecialAttack,
        HealReceivedFromSpecialAttack,
        HealDealtByUltimateAttack,
        HealReceivedFromUltimateAttack,
        HealReceivedFromPlayerSkill,
        HealReceivedFromGridModifier,
        DistinctHealUnits,
    }

    public float GetStatistic(Info info) => m_analyticsInfo[(int)info];

    public void SetStatistic(Info info, float value) => m_analyticsInfo[(int)info] = value;

    public void AddStatistic(Info info, float value) => m_analyticsInfo[(int)info] += value;

    /// <summary>Counts a unit under a key, unless it has been counted there before.</summary>
    public void AddDistinctStatistic(Info info, BattleUnit unit)
    {
        if ((m_distinctUnitsByInfo[(int)info] ??= []).Add(unit))
            AddStatistic(info, 1);
    }
}
