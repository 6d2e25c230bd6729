using Solmira.Campaign.Battle.Units;
using Solmira.Common.Core.Animation;
using Solmira.Engine.Behaviours;
using static Solmira.Campaign.Battle.Units.BattleSpecialSkillTriggerEnum;
using static Solmira.Engine.Behaviours.Behave;

namespace Solmira.Campaign.Battle.AI;

/// <summary>The one behaviour of all units. An earlier branch interrupts a later one, but only death interrupts a skill.</summary>
internal static class UnitTree
{
    private const float SECONDS_BETWEEN_SEARCHES = 0.3f;

    /// <summary>The tree is off until its unit is made ready.</summary>
    public static BehaviourTree Create() =>
        new(
            Priority(
                Dying(),
                Priority(
                    When(new BD_IsStunned(), new BD_PlayIdleAnimation(), new BD_WaitEndOfStun()),
                    While(Not(new BD_ListLiveTarget()), FinishStep(), new BD_PlayIdleAnimation(), Hold()),
                    Retarget(new BD_IsTargetDead(), new BD_IsTargetDead()),
                    Ultimate(),
                    Special(Entry),
                    Special(AllyDeath),
                    Special(Delay),
                    Special(AttackReceived),
                    Special(AttackDone),
                    Retarget(new BD_CantMove(), new BD_CantMove()),
                    Engage()
                )
            )
        )
        {
            Enabled = false,
        };

    private static Branch Dying() =>
        When(
            new BD_IsDead(),
            new BD_ProcessDeath(),
            Optional(
                When(
                    new HasPendingTrigger(Death),
                    new BD_PlayIdleAnimation(),
                    new BD_WaitUltimateEnd(),
                    Selector(new BD_IsTargetAlive(), new BD_SetTargetUnit()),
                    CastSpecial()
                )
            ),
            new BD_PlayDieAnimation(),
            new BD_WaitEndOfAnimation(UnitClips.DIE),
            new BD_Die(),
            new StopTree()
        );

    /// <summary>A step cannot be broken off, and a unit that idled before its end would slide along.</summary>
    private static BehaviourTask FinishStep() => Optional(While(new IsMoving(), Hold()));

    /// <summary>Fails when the new target will do, so that the later branches deal with it in the same tick.</summary>
    private static Branch Retarget(BehaviourTask isStuck, BehaviourTask isStillStuck) =>
        When(
            isStuck,
            new BD_SetTargetUnit(),
            isStillStuck,
            new BD_PlayIdleAnimation(),
            Pause(SECONDS_BETWEEN_SEARCHES)
        );

    /// <summary>It waits for a target in reach: what is cast on the way there is wasted on empty cells.</summary>
    private static Branch Ultimate() =>
        When(
                new BD_CanProcessUltimate(),
                new IsInReach(),
                new BD_PlaySkillAnimation(UnitClips.ULTIMATE_SKILL),
                new BD_DoUltimate(),
                new BD_WaitEndOfAnimation(UnitClips.ULTIMATE_SKILL)
            )
            .Uninterrupted();

    /// <summary>It waits until there is somebody to reach, and the unit fights on meanwhile.</summary>
    private static Branch Special(BattleSpecialSkillTriggerEnum trigger) =>
        When(Sequence(new BD_IsToProcessSpecialSkillTrigger(trigger), new WouldSpecialReach()), CastSpecial())
            .Uninterrupted();

    private static BehaviourTask CastSpecial() =>
        Sequence(
            new BD_PlaySkillAnimation(UnitClips.SPECIAL_SKILL),
            new BD_WaitEndOfSkillsAnimation(UnitClips.SPECIAL_SKILL),
            new BD_ConsumeTrigger()
        );

    /// <summary>The attack is started once and then loops by itself, until the target is out of reach.</summary>
    private static Branch Engage() =>
        When(
            new BD_CanMove(),
            Parallel(new BD_MoveToTarget(), Optional(When(new IsMoving(), new BD_PlayWalkAnimation()))),
            new BD_PlayAttackAnimation(),
            While(new IsInReach(), Hold())
        );
}
