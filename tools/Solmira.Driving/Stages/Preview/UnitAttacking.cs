/*
 * Deals damage to a UnitHealth from the events of an attack clip, and checks the sum over a
 * stretch of time against a calculated one. On start UnitAttacking adds its time scaler, registers
 * for the clip's events and begins measuring. PlayAttackAnimationTest keeps asking for the clip,
 * and must run on the same node to find the component.
 */
using Solmira.Common.Core.Animation;
using Solmira.Engine.Behaviours;

namespace Solmira.Driving.Stages.Preview;

/// <summary>Hits a dummy on its attack clip's events, and logs the damage of a timed stretch beside what it should be.</summary>
internal sealed class UnitAttacking(Skeleton skeleton, UnitHealth unitHealth) : Component
{
    public const string ATTACK = "Attack";
    public const float ATTACK_SECONDS = 1.3f;
    private const string UNIT_ATTACKING = "UnitAttacking";
    private const float WARM_UP_SECONDS = 20;

    [Inject]
    private readonly SpineService m_spineService = null!;

    [Inject]
    private readonly TimeScaleService m_timeScaleService = null!;

    public float Damage { get; init; } = 50;
    public float MyTimeScale { get; init; } = 1;
    public float TotalSecondsForEstimation { get; init; } = 13;

    public void PlayAnimation(string animationName, bool isLoop, bool isToProcess = false) =>
        m_spineService.Core.PlayAnimation(skeleton, animationName, isLoop, isToProcess);

    /// <summary>
    /// Blows in the stretch times damage: 13 / 1.3 is 10 blows, at 50 each 500. It counts one hit
    /// for each run of the clip.
    /// </summary>
    public float CalculateDamageExpected() => TotalSecondsForEstimation / ATTACK_SECONDS * Damage * MyTimeScale;

    protected override void OnStart()
    {
        m_timeScaleService.AddTimeScaler(UNIT_ATTACKING, MyTimeScale);
        // Bound to this skeleton and the clip named ATTACK; the event's own data is ignored, and
        // each hit costs Damage.
        m_spineService.Events.RegisterAnimationEventsCallback(
            skeleton,
            SpineEventType.Action,
            ATTACK,
            (_, _) => unitHealth.TakeDamage(Damage)
        );
        StartRoutine(Measure());
    }

    /// <summary>
    /// Must use the name given in OnStart, or the scaler would outlive the component.
    /// </summary>
    protected override void OnDestroy() => m_timeScaleService.RemoveTimeScaler(UNIT_ATTACKING);

    private IEnumerator<Wait> Measure()
    {
        yield return Wait.Seconds(WARM_UP_SECONDS);
        Log.Info("----Starting timer----");
        // Read after the warm-up, so earlier hits don't count.
        var before = unitHealth.CurrentHealth;
        // The wait grows with the time scale as the expected damage does: at 2 it is 26, and 1000
        // damage is expected.
        yield return Wait.Seconds(TotalSecondsForEstimation * MyTimeScale);
        Log.Info($"After : {TotalSecondsForEstimation} seconds we have: ");
        // Health falls, so the earlier value comes first. Since TakeDamage stops at zero, the
        // figure holds only while health is left.
        Log.Info($"Amount of damage done: {before - unitHealth.CurrentHealth}");
        Log.Info($"Amount of damage expected: {(int)CalculateDamageExpected()}");
        Log.Info("----Ending timer----");
    }
}

/// <summary>Keeps the attack of the <see cref="UnitAttacking"/> on its node looping.</summary>
internal sealed class PlayAttackAnimationTest : BehaviourTask
{
    protected override TaskResult OnUpdate()
    {
        Node.Get<UnitAttacking>().PlayAnimation(UnitAttacking.ATTACK, isLoop: true);
        // Reports success at once, without waiting for the clip to end.
        return TaskResult.Success;
    }
}
