using Solmira.Campaign.Battle.Grid.Navigation;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>Moves the attacker up to the record's number of cells along its row, within the time of its animation.</summary>
internal sealed class DashBattleEffect(EffectCast cast) : BaseBattleEffect(cast)
{
    public override Stats AffectedStatsType => Stats.None;
    public override bool NeedsAttacker => true;

    protected override void ApplyEffect()
    {
        var course = DashCourse.Towards(Defender, Caster, Services.Grid);
        var length = Math.Min(MathX.RoundToInt(Data.ValueFloat), course.FreeCells);
        var seconds = Caster.AnimationController.GetAnimationTime(EffectContext.GetAnimationByEffectContext());
        var dash = new TargetStrategyDash(
            length,
            course.Direction,
            DashCourse.SpeedMultiplier(Caster, length, seconds)
        );
        Services.Navigation.TrySetUnitTargetStrategy(Caster, dash);
    }
}
