namespace Solmira.Campaign.Battle.Units;

/// <summary>The kinds of status icon. When a unit's row is full, the lowest gives way.</summary>
internal enum IconEffectType
{
    DamageReductionModifier,
    Unstoppable,
    Stun,
    Poison,
    Burn,
    CurrentHealthModifier,
    Mark,
    AttackDebuff,
    AttackSpeedDebuff,
    MovementSpeedDebuff,
    AttackBuff,
    MovementSpeedBuff,
    AttackSpeedBuff,
    ShieldModifier,
    None,
}

/// <summary>The picture of a status, and the arrow in its corner that tells a buff from a debuff.</summary>
internal sealed record IconData(string Sprite, string? Arrow = null);

/// <summary>Which picture stands for which status.</summary>
internal static class IconDictionary
{
    private const string UP = "status/buff";
    private const string DOWN = "status/debuff";

    public static IconData? GetIcon(IconEffectType type) =>
        type switch
        {
            IconEffectType.DamageReductionModifier => new("status/damage-reduction"),
            IconEffectType.Unstoppable => new("status/invincible"),
            IconEffectType.Stun => new("status/stun"),
            IconEffectType.Poison => new("status/poison"),
            IconEffectType.Burn => new("status/burn"),
            IconEffectType.CurrentHealthModifier => new("status/heal"),
            IconEffectType.Mark => new("status/mark"),
            IconEffectType.AttackDebuff => new("status/attack", DOWN),
            IconEffectType.AttackSpeedDebuff => new("status/attack-speed", DOWN),
            IconEffectType.MovementSpeedDebuff => new("status/speed", DOWN),
            IconEffectType.AttackBuff => new("status/attack", UP),
            IconEffectType.MovementSpeedBuff => new("status/speed", UP),
            IconEffectType.AttackSpeedBuff => new("status/attack-speed", UP),
            IconEffectType.ShieldModifier => new("status/shield"),
            _ => null,
        };
}
