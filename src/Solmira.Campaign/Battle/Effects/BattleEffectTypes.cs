using Solmira.Campaign.Battle.Effects.Kinds;

namespace Solmira.Campaign.Battle.Effects;

/// <summary>The effect classes, by the name that a record gives as its type.</summary>
internal static class BattleEffectTypes
{
    public static IReadOnlyDictionary<string, Func<EffectCast, BaseBattleEffect>> All { get; } =
        new Dictionary<string, Func<EffectCast, BaseBattleEffect>>
        {
            ["BasicAttack"] = cast => new BasicAttackBattleEffect(cast),
            ["Damage"] = cast => new DamageBattleEffect(cast),
            ["AttackModifier"] = cast => new AttackModifierBattleEffect(cast),
            ["AttackSpeedModifier"] = cast => new AttackSpeedModifierBattleEffect(cast),
            ["BlockChanceModifier"] = cast => new BlockChanceModifierBattleEffect(cast),
            ["CriticalChanceModifier"] = cast => new CriticalChanceModifierBattleEffect(cast),
            ["CriticalDamageModifier"] = cast => new CriticalDamageModifierBattleEffect(cast),
            ["CurrentHealthModifier"] = cast => new CurrentHealthModifierBattleEffect(cast),
            ["DamageReductionModifier"] = cast => new DamageReductionModifierBattleEffect(cast),
            ["EnergyPerSecondModifier"] = cast => new EnergyPerSecondModifierBattleEffect(cast),
            ["MaxHealthModifier"] = cast => new MaxHealthModifierBattleEffect(cast),
            ["RangeModifier"] = cast => new RangeModifierBattleEffect(cast),
            ["ShieldModifier"] = cast => new ShieldModifierBattleEffect(cast),
            ["SpeedModifier"] = cast => new SpeedModifierBattleEffect(cast),
            ["UltimateEnergyModifier"] = cast => new UltimateEnergyModifierBattleEffect(cast),
            ["Stun"] = cast => new StunBattleEffect(cast),
            ["Invincibility"] = cast => new InvincibilityBattleEffect(cast),
            ["InstantKill"] = cast => new InstantKillBattleEffect(cast),
            ["Burn"] = cast => new BurnBattleEffect(cast),
            ["Poison"] = cast => new PoisonBattleEffect(cast),
            ["Mark"] = cast => new MarkBattleEffect(cast),
            ["ConsumeMark"] = cast => new ConsumeMarkBattleEffect(cast),
            ["Dash"] = cast => new DashBattleEffect(cast),
            ["DashDamage"] = cast => new DashDamageBattleEffect(cast),
            ["Leap"] = cast => new LeapBattleEffect(cast),
            ["Summon"] = cast => new SummonBattleEffect(cast),
            ["PiercingAttack"] = cast => new PiercingAttackBattleEffect(cast),
            ["HorizontalPiercingProjectile"] = cast => new HorizontalPiercingProjectileBattleEffect(cast),
            ["HorizontalProjectile"] = cast => new HorizontalProjectileBattleEffect(cast),
        };
}
