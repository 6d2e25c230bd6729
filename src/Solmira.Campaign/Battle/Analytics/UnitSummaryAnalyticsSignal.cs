using Newtonsoft.Json;
using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Info = Solmira.Campaign.Battle.Units.BattleUnitStatistics.Info;

namespace Solmira.Campaign.Battle.Analytics;

/// <summary>What one unit did in a round. It reads the unit as it stands, so it is fired as soon as it is made.</summary>
internal sealed class UnitSummaryAnalyticsSignal(
    BattleStageManager battle,
    BattleManaManager mana,
    BattleUnit unit,
    BattleInfo info
) : MatchAnalyticsSignal(EVENT_NAME, battle)
{
    public const string EVENT_NAME = "roundEndUnitSummary";

    [JsonProperty("activationsBasicAttack")]
    public int BasicAttackActivations => Count(Info.BasicAttackActivations);

    [JsonProperty("activationsSkillsSpecial")]
    public int SpecialSkillActivations => Count(Info.SpecialSkillActivations);

    [JsonProperty("activationsSkillsUltimate")]
    public int UltimateSkillActivations => Count(Info.UltimateSkillActivations);

    [JsonProperty("activationsSkillsAllies")]
    public int SkillActivationsOnAllies => Count(Info.SkillOnAlliesActivations);

    [JsonProperty("activationsSkillsEnemies")]
    public int SkillActivationsOnEnemies => Count(Info.SkillOnEnemiesActivations);

    [JsonProperty("activationsBlock")]
    public int BlockActivations => Count(Info.BlockActivations);

    [JsonProperty("activationsBlockEnemies")]
    public int BlockActivationsByEnemy => Count(Info.BlockedActivations);

    [JsonProperty("blockedUnits")]
    public int DistinctBlockUnits => Count(Info.DistinctBlockedUnits);

    [JsonProperty("activationsCritAttack")]
    public int CriticalAttackActivations => Count(Info.CriticalAttackActivations);

    [JsonProperty("isAlive")]
    public bool IsUnitAlive => !unit.IsDead;

    [JsonProperty("damageDealtRaw")]
    public float RawDamageDealt => Sum(Info.RawTotalDamageDealt) + Sum(Info.DamageDealtByCritical);

    [JsonProperty("damageDealtFinal")]
    public float FinalDamageDealt => Sum(Info.FinalTotalDamageDealt);

    [JsonProperty("damageDealtMitigatedBlock")]
    public float DamageDealtMitigatedByBlock => Sum(Info.DamageDealtMitigatedByBlock);

    [JsonProperty("damageDealtMitigatedShield")]
    public float DamageDealtMitigatedByShield => Sum(Info.DamageDealtMitigatedByShield);

    [JsonProperty("damageDealtMitigatedReduction")]
    public float DamageDealtMitigatedByReduction => Sum(Info.DamageDealtMitigatedByReductionStat);

    [JsonProperty("damageDealtCrit")]
    public float CriticalDamageDealt => Sum(Info.DamageDealtByCritical);

    [JsonProperty("damageDealtBasic")]
    public float DamageDealtBasic => Sum(Info.DamageDealtByBasicAttack);

    [JsonProperty("damageDealtSpecial")]
    public float SpecialSkillDamageDealt => Sum(Info.DamageDealtBySpecialAttack);

    [JsonProperty("damageDealtUltimate")]
    public float UltimateDamageDealt => Sum(Info.DamageDealtByUltimateAttack);

    [JsonProperty("damageDealtUnits")]
    public int DistinctDamagedUnits => Count(Info.DistinctDamagedUnits);

    [JsonProperty("damageReceivedRaw")]
    public float RawDamageReceived => Sum(Info.RawTotalDamageReceived) + Sum(Info.DamageReceivedFromCritical);

    [JsonProperty("damageReceivedFinal")]
    public float FinalDamageReceived => Sum(Info.FinalTotalDamageReceived);

    [JsonProperty("damageReceivedMitigatedBlock")]
    public float DamageReceivedMitigatedByBlock => Sum(Info.DamageReceivedMitigatedByBlock);

    [JsonProperty("damageReceivedMitigatedShield")]
    public float DamageReceivedMitigatedByShield => Sum(Info.DamageReceivedMitigatedByShield);

    [JsonProperty("damageReceivedMitigatedReduction")]
    public float DamageReceivedMitigatedByReduction => Sum(Info.DamageReceivedMitigatedByReductionStat);

    [JsonProperty("damageReceivedBasic")]
    public float DamageReceivedFromBasicAttack => Sum(Info.DamageReceivedFromBasicAttack);

    [JsonProperty("damageReceivedCrit")]
    public float DamageReceivedFromCritical => Sum(Info.DamageReceivedFromCritical);

    [JsonProperty("damageReceivedGridModifier")]
    public float DamageReceivedFromGridModifier => Sum(Info.DamageReceivedFromGridModifier);

    [JsonProperty("damageReceivedSpecial")]
    public float DamageReceivedFromSpecialSkill => Sum(Info.DamageReceivedFromSpecialAttack);

    [JsonProperty("damageReceivedUltimate")]
    public float DamageReceivedFromUltimateSkill => Sum(Info.DamageReceivedFromUltimateAttack);

    [JsonProperty("damageReceivedSpells")]
    public float DamageReceivedFromPlayerSkill => Sum(Info.DamageReceivedFromPlayerSkill);

    [JsonProperty("damageReceivedUnits")]
    public int DistinctUnitsDealtDamage => Count(Info.DistinctUnitsDealtDamage);

    [JsonProperty("energyGained")]
    public float EnergyGained => Sum(Info.EnergyGained);

    [JsonProperty("energyRemaining")]
    public float EnergyRemaining => unit.GetCurrentStat(Stats.Energy);

    [JsonProperty("energySpent")]
    public float EnergySpent => Sum(Info.EnergySpent);

    [JsonProperty("healDealtRaw")]
    public float HealDealtRaw => Sum(Info.TotalHealDealt);

    [JsonProperty("healDealtFinal")]
    public float HealDealtFinal => Sum(Info.FinalHealDealt);

    [JsonProperty("healDealtBasic")]
    public float HealDealtByBasicAttack => Sum(Info.HealDealtByBasicAttack);

    [JsonProperty("healDealtSpecial")]
    public float HealDealtBySpecial => Sum(Info.HealDealtBySpecialAttack);

    [JsonProperty("healDealtUltimate")]
    public float HealtDealtByUltimate => Sum(Info.HealDealtByUltimateAttack);

    [JsonProperty("healDealtUnits")]
    public int DistinctsUnitsReceivedHeal => Count(Info.DistinctHealUnits);

    [JsonProperty("healReceivedRaw")]
    public float HealReceivedRaw => Sum(Info.TotalHealReceived);

    [JsonProperty("healReceivedFinal")]
    public float HealReceivedFinal => Sum(Info.FinalHealReceived);

    [JsonProperty("healReceivedGridModifiers")]
    public float HealReceivedFromGridModifiers => Sum(Info.HealReceivedFromGridModifier);

    [JsonProperty("healReceivedBasic")]
    public float HealReceivedFromBasicAttack => Sum(Info.HealReceivedFromBasicAttack);

    [JsonProperty("healReceivedSpecial")]
    public float HealReceivedFromSpecialAttack => Sum(Info.HealReceivedFromSpecialAttack);

    [JsonProperty("healReceivedUltimate")]
    public float HealReceivedFromUltimateAttack => Sum(Info.HealReceivedFromUltimateAttack);

    [JsonProperty("healReceivedSpells")]
    public float HealReceivedFromPlayerSkills => Sum(Info.HealReceivedFromPlayerSkill);

    [JsonProperty("healthRemaining")]
    public float HealthRemaining => unit.GetCurrentStat(Stats.Health);

    [JsonProperty("healthStart")]
    public float HealthStart => unit.GetCurrentStat(Stats.MaxHealth);

    [JsonProperty("manaCost")]
    public int ManaCost =>
        unit is { UnitType: BattleUnitType.Ally, BattleUnitData: PlayerBattleUnitData hero }
            ? mana.GetAccumulativeUnitCost(hero)
            : 0;

    [JsonProperty("roundID")]
    public string RoundID => Match.RoundID;

    [JsonProperty("roundNumber")]
    public int RoundNumber => info.RoundSettings.RoundIndex;

    [JsonProperty("roundResult")]
    public string RoundResult => info.Result;

    [JsonProperty("roundAttempt")]
    public int RoundAttempt => info.RetryCount + 1;

    [JsonProperty("roundTimeRemaining")]
    public float RoundTimeRemaining => info.BattleTimeRemaining;

    [JsonProperty("roundTimeSpent")]
    public float RoundTimeSpent => info.BattleTimeSpent;

    [JsonProperty("timeAlive")]
    public float TimeAlive => IsUnitAlive ? info.BattleTimeSpent : Sum(Info.TimeAlive);

    [JsonProperty("unitColumnPositionStart")]
    public int UnitColumnStartPosition => unit.InitialGridNode?.Index.X ?? 0;

    [JsonProperty("unitRowPositionStart")]
    public int UnitRowStartPosition => unit.InitialGridNode?.Index.Y ?? 0;

    [JsonProperty("unitKey")]
    public string UnitKey => unit.BattleUnitData.Key;

    [JsonProperty("unitTier")]
    public int UnitTier => unit.CurrentMergeStatsData.MergeLevel;

    [JsonProperty("unitSide")]
    public string UnitSide => unit.UnitType.ToString();

    [JsonProperty("unitLevel")]
    public int UnitLevel => unit.CurrentMergeStatsData.Level;

    [JsonProperty("hexesTransversed")]
    public int TotalDistance => Count(Info.TotalDistance);

    [Inject]
    private void WarnIfInconsistent()
    {
        if (!IsUnitAlive && HealthRemaining > 0)
            Log.Warning($"UNIT {UnitKey} IS DEAD AND HEALTH IS POSITIVE");
    }

    private float Sum(Info statistic) => unit.Statistics.GetStatistic(statistic);

    private int Count(Info statistic) => (int)Sum(statistic);
}
