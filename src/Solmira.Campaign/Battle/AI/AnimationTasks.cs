using Solmira.Common.Core.Animation;

namespace Solmira.Campaign.Battle.AI;

/// <summary>Loops the idle clip.</summary>
internal sealed class BD_PlayIdleAnimation : UnitAction
{
    protected override void Act() => Unit.AnimationController.PlayAnimation(UnitClips.IDLE, isLoop: true);
}

/// <summary>Loops the walk.</summary>
internal sealed class BD_PlayWalkAnimation : UnitAction
{
    protected override void Act() => Unit.AnimationController.PlayAnimation(UnitClips.WALK, isLoop: true);
}

/// <summary>Loops the attack at the unit's attack speed. It goes on hitting until another clip is played.</summary>
internal sealed class BD_PlayAttackAnimation : UnitAction
{
    protected override void Act() =>
        Unit.BattleUnitView.PlayAnimationWithVFXWithSpeed(UnitClips.BASIC_ATTACK, isLoop: true, Unit);
}

/// <summary>Plays a skill's clip once, protected. For the ultimate, it also holds all other skills back.</summary>
internal sealed class BD_PlaySkillAnimation(string animationName) : UnitAction
{
    protected override void Act()
    {
        var isUltimate = animationName == UnitClips.ULTIMATE_SKILL;
        if (isUltimate)
        {
            BattleManager.HasAnyUnitDoingSpecialOrUltimateSkill = true;
            Unit.IsPlayingSpecialUltimateAnimation = true;
            BattleManager.StartAnimationSpeedVFX(Unit);
        }
        Unit.BattleUnitView.PlayAnimationWithVFXWithSpeed(
            animationName,
            isLoop: false,
            null,
            isToProcess: true,
            unscaledTime: isUltimate
        );
    }
}

/// <summary>Falls, whatever was playing.</summary>
internal sealed class BD_PlayDieAnimation : UnitAction
{
    protected override void Act() =>
        Unit.BattleUnitView.PlayAnimationWithVFX(UnitClips.DIE, isLoop: false, Unit, isForced: true);
}
