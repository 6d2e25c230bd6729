/*
 * Keeps tweens in one flat list and hooks four phases of the frame: a pass each for fixed, normal
 * and late tweens, then a sweep that drops dead and nested ones. Until that sweep they stay in the
 * list, so the lookups by target filter them out through IsListed.
 */
namespace Solmira.Engine.Tweens;

/// <summary>Holds a game's tweens and advances each in its part of the frame.</summary>
internal sealed class TweenRunner
{
    private readonly List<Tween> m_tweens = [];
    private double m_fixedTime = FixedTimeAt(Time.Now);

    public TweenRunner()
    {
        Runtime.Current.EveryFrame(FramePhase.FixedSteps, RunFixedSteps);
        Runtime.Current.EveryFrame(FramePhase.Animation, () => Run(UpdateType.Normal, Time.Delta));
        Runtime.Current.EveryFrame(FramePhase.LateUpdates, () => Run(UpdateType.Late, Time.Delta));
        Runtime.Current.EveryFrame(FramePhase.Destruction, () => m_tweens.RemoveAll(static tween => !IsListed(tween)));
    }

    public float TimeScale { get; set; } = 1;
    public bool AreUnscaledByDefault { get; set; }

    public void Add(Tween tween) => m_tweens.Add(tween);

    public Tween[] Of(object target) => [.. m_tweens.Where(tween => BelongsTo(tween, target))];

    public void KillAll(object target, bool complete)
    {
        // The count is read once, so tweens that a completion callback starts for the same target
        // survive this call.
        for (int i = 0, count = m_tweens.Count; i < count; i++)
        {
            var tween = m_tweens[i];
            if (!BelongsTo(tween, target))
                continue;
            if (complete)
                tween.Complete();
            tween.Kill();
        }
    }

    public bool IsTweening(object target)
    {
        foreach (var tween in m_tweens)
        {
            if (BelongsTo(tween, target) && !tween.IsComplete)
                return true;
        }
        return false;
    }

    private static bool IsListed(Tween tween) => tween.IsAlive && !tween.IsNested;

    private static bool BelongsTo(Tween tween, object target) => IsListed(tween) && target.Equals(tween.Target);

    /// <summary>
    /// Rounds down to a whole step: were the step 0.02, a time of 0.05 would give 0.04.
    /// </summary>
    private static double FixedTimeAt(double now) => Math.Floor(now / FrameTime.FIXED_STEP) * FrameTime.FIXED_STEP;

    private void RunFixedSteps()
    {
        var before = m_fixedTime;
        m_fixedTime = FixedTimeAt(Time.Now);
        // All the steps that fell due since the last frame arrive as one advance, which is zero
        // when none did.
        Run(UpdateType.Fixed, (float)(m_fixedTime - before));
    }

    /// <summary>Tweens made by a callback wait for the next frame.</summary>
    private void Run(UpdateType type, float scaledSeconds)
    {
        // Indexes stay valid while callbacks run, because they can only append; the list shrinks
        // only in the Destruction phase.
        for (int i = 0, count = m_tweens.Count; i < count; i++)
        {
            var tween = m_tweens[i];
            if (tween.UpdateType != type || tween.IsNested)
                continue;
            try
            {
                // An unscaled tween gets the frame's unscaled delta even in the fixed pass, and
                // ignores TimeScale.
                tween.Advance(tween.IsUnscaled ? Time.UnscaledDelta : scaledSeconds * TimeScale);
            }
            catch (Exception exception)
            {
                // Killed so that it does not throw again each frame; the tweens after it still
                // advance.
                tween.Kill();
                Log.Exception(exception);
            }
        }
    }
}
