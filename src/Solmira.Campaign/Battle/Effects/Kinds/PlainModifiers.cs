using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>Changes the attack value.</summary>
internal sealed class AttackModifierBattleEffect(EffectCast cast) : StatsModifierBattleEffect(cast, Stats.Attack);

/// <summary>Changes how many cells far the unit strikes.</summary>
internal sealed class RangeModifierBattleEffect(EffectCast cast) : StatsModifierBattleEffect(cast, Stats.Range);

/// <summary>Changes the bonus of a critical hit.</summary>
internal sealed class CriticalDamageModifierBattleEffect(EffectCast cast)
    : StatsModifierBattleEffect(cast, Stats.CriticalDamage);

/// <summary>Changes how quickly energy fills.</summary>
internal sealed class EnergyPerSecondModifierBattleEffect(EffectCast cast)
    : StatsModifierBattleEffect(cast, Stats.EnergyPerSecond);

/// <summary>Changes the chance to block.</summary>
internal sealed class BlockChanceModifierBattleEffect(EffectCast cast)
    : ShareModifierBattleEffect(cast, Stats.BlockingChance);

/// <summary>Changes the chance of a critical hit.</summary>
internal sealed class CriticalChanceModifierBattleEffect(EffectCast cast)
    : ShareModifierBattleEffect(cast, Stats.CriticalChance);

/// <summary>Changes how quickly the unit walks.</summary>
internal sealed class SpeedModifierBattleEffect(EffectCast cast)
    : PaceModifierBattleEffect(cast, Stats.Speed, "minimum_movement_speed", "maximum_movement_speed");
