using Solmira.Campaign.Battle.Units;
using Solmira.Engine.Behaviours;

namespace Solmira.Campaign.Battle.AI;

/// <summary>Runs for as long as a clip lasts.</summary>
internal abstract class AnimationWait(string animation) : UnitTask
{
    private double m_end;

    protected virtual float TimeFactor => 1;

    protected virtual void SetEnded(bool hasEnded) { }

    protected sealed override void OnStart()
    {
        m_end = Time.Now + Unit.AnimationController.GetAnimationTime(animation) * TimeFactor;
        SetEnded(false);
    }

    protected sealed override TaskResult OnUpdate()
    {
        if (Time.Now < m_end)
            return TaskResult.Running;
        SetEnded(true);
        return TaskResult.Success;
    }

    protected override void OnEnd() => Unit.IsPlayingSpecialUltimateAnimation = false;
}

/// <summary>Waits for a clip's end. The end of an ultimate's lets others play theirs.</summary>
internal sealed class BD_WaitEndOfAnimation(string animation) : AnimationWait(animation)
{
    // A hero's ultimate plays in real time, while the game's time all but stands still.
    protected override float TimeFactor =>
        Unit is { IsPlayingSpecialUltimateAnimation: true, BattleUnitView.IsInSpotlight: true }
            ? Time.Scale / Unit.AnimationController.EntitySpeed
            : 1;

    // A caster whose wait is cut off must not leave the fight standing still.
    protected override void OnEnd()
    {
        if (Unit.IsPlayingSpecialUltimateAnimation)
            BattleManager.HasAnyUnitDoingSpecialOrUltimateSkill = false;
        base.OnEnd();
    }
}

/// <summary>Waits for a special skill's clip.</summary>
internal sealed class BD_WaitEndOfSkillsAnimation(string animation) : AnimationWait(animation)
{
    protected override void SetEnded(bool hasEnded)
    {
        if (hasEnded)
            Log.Info("End of Animation");
        Board.HasSkillAnimationEnded = hasEnded;
    }
}

/// <summary>
/// Waits for an ultimate's clip in game time, and leaves its presentation running. Nothing calls this yet.
/// </summary>
internal sealed class BD_WaitEndOfUltimateAnimation(string animation) : AnimationWait(animation)
{
    protected override void SetEnded(bool hasEnded) => Board.HasUltimateAnimationEnded = hasEnded;
}

/// <summary>Waits until nobody plays an ultimate.</summary>
internal sealed class BD_WaitUltimateEnd : UnitTask
{
    protected override TaskResult OnUpdate() => RunningWhile(BattleManager.IsUltimateUnderWay);
}

/// <summary>Waits until the unit's stun has worn off.</summary>
internal sealed class BD_WaitEndOfStun : UnitTask
{
    protected override TaskResult OnUpdate()
    {
        var isStunned = Unit.Conditions.Has(UnitConditions.Stunned);
        if (!isStunned)
            Log.Info($"Unit {Node.Name} is no longer stunned");
        return RunningWhile(isStunned);
    }
}
