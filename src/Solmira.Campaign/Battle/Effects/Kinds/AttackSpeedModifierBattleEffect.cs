using Solmira.Campaign.Battle.Units;
using Solmira.Common.Core.Animation;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>Changes how often the unit strikes, also in the middle of a swing.</summary>
internal sealed class AttackSpeedModifierBattleEffect(EffectCast cast)
    : PaceModifierBattleEffect(cast, Stats.AttackSpeed, "minimum_attack_speed", "maximum_attack_speed")
{
    private const string ATTACK_ANIMATION = UnitClips.BASIC_ATTACK;

    public override void RemoveEffect()
    {
        base.RemoveEffect();
        UpdateAnimationSpeed();
    }

    protected override void ApplyEffect()
    {
        base.ApplyEffect();
        UpdateAnimationSpeed();
    }

    private void UpdateAnimationSpeed() =>
        Defender.AnimationController.UpdateAnimationSpeed(ATTACK_ANIMATION, CurrentValue);
}
