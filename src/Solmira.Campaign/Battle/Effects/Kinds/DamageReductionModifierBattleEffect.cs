using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>Changes the share of damage that the unit ignores.</summary>
internal class DamageReductionModifierBattleEffect(EffectCast cast)
    : ShareModifierBattleEffect(cast, Stats.DamageReduction)
{
    public override void RemoveEffect()
    {
        Defender.SetInvulnerabilityBar(false);
        base.RemoveEffect();
    }

    protected override void ApplyEffect()
    {
        base.ApplyEffect();
        ShowVFX(Defender, EffectValueAdded);
        Defender.SetInvulnerabilityBar(EffectValueAdded == 1);
    }
}

/// <summary>Damage reduction under a type of its own, so that a weaker one that is running cannot swallow it.</summary>
internal sealed class InvincibilityBattleEffect(EffectCast cast) : DamageReductionModifierBattleEffect(cast)
{
    protected override void ApplyEffect()
    {
        ShowVFX(Defender, 0);
        base.ApplyEffect();
    }
}
