using Solmira.Campaign.Battle.Grid.Navigation;
using static Solmira.Campaign.Battle.Grid.BattleGridService;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>
/// Charges along the row until something is in the way, and strikes it if it is an opponent. The number of cells run
/// picks the value.
/// </summary>
internal sealed class DashDamageBattleEffect(EffectCast cast) : BasicAttackBattleEffect(cast)
{
    private const int LONGEST_DASH = 10;
    private const float HASTE = 1.5f;
    private const string APPLY_EVENT = "Action_ApplyEffect";

    protected override void ApplyEffect()
    {
        var (direction, freeCells) = DashCourse.Towards(Defender, Caster, Services.Grid);
        var speed = DashCourse.SpeedMultiplier(Caster, freeCells, GetDashAnimationTime()) * HASTE;
        var dash = new TargetStrategyDash(LONGEST_DASH, direction, speed);
        if (Services.Navigation.TrySetUnitTargetStrategy(Caster, dash))
            Caster.StartRoutine(StrikeAfter(dash, direction));
    }

    private IEnumerator<Wait> StrikeAfter(TargetStrategyDash dash, Directions direction)
    {
        while (dash.DashComplete is null)
            yield return Wait.Frame;
        if (IsCasterFighting)
            StrikeAhead(direction, dash.DashComplete.Value);
    }

    private float GetDashAnimationTime()
    {
        var (animation, clip) = (Caster.AnimationController, EffectContext.GetAnimationByEffectContext());
        var start = Services.Spine.Events.GetAnimationKeyEventTime(animation.SkeletonAnimation, clip, APPLY_EVENT);
        return animation.GetAnimationTime(clip) - (start?.Time ?? 0);
    }

    private void StrikeAhead(Directions direction, int cellsMoved)
    {
        var grid = Services.Grid;
        if (grid.GetNodeByUnit(Caster, false) is not { } cell)
            return;
        var ahead = grid.FindNode(grid.Dislocate(cell.Index, direction));
        if ((ahead?.ReservedForActor ?? ahead?.NodeUnit) is not { } unit || unit.UnitType == Caster.UnitType)
            return;
        ApplyDamage(Caster, unit, GetValue(cellsMoved));
        ExecuteSkillChainEffect(unit, "after");
    }
}
