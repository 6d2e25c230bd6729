using System.Runtime.CompilerServices;

namespace Solmira.Common.UI.Motion;

/// <summary>Shakes nodes around a position for a while and puts them back.</summary>
public sealed class ShakeMotionService
{
    // A scene that is left in the middle of a shake never finishes it, and must not be kept for it.
    private readonly ConditionalWeakTable<ShakeMotionInfo, Routine> m_onGoingShakes = new();
    private readonly Dictionary<ShakeType, Action<ShakeMotionInfo>> m_shakeActions;

    public ShakeMotionService() =>
        m_shakeActions = new()
        {
            [ShakeType.DEFAULT] = ShakeAround,
            [ShakeType.SMOOTH_DEFAULT] = SmoothShakeAround,
            [ShakeType.HORIZONTAL] = ShakeHorizontally,
            [ShakeType.SMOOTH_HORIZONTAL] = SmoothShakeHorizontally,
            [ShakeType.VERTICAL] = ShakeVertically,
            [ShakeType.SMOOTH_VERTICAL] = SmoothShakeVertically,
        };

    public bool IsShaking(ShakeMotionInfo info) => RoutineOf(info) is not null;

    public void Shake(ShakeMotionInfo info, ShakeType type) => m_shakeActions[type](info);

    /// <summary>Starts a shake that runs <paramref name="step"/> once a frame.</summary>
    public void AddShake(ShakeMotionInfo info, Action step)
    {
        if (IsShaking(info) && !info.IgnoreValidation)
        {
            Log.Error($"{info.Transform.Name} is already shaking");
            return;
        }

        RoutineOf(info)?.Stop();
        // A shake of no length has finished by the time the start returns.
        if (Coroutiner.DoCoroutine(Run(info, step)) is { IsDone: false } routine)
            m_onGoingShakes.AddOrUpdate(info, routine);
    }

    public void StopShaking(ShakeMotionInfo info)
    {
        if (RoutineOf(info) is not { } routine)
        {
            Log.Error($"{info.Transform.Name} is not shaking");
            return;
        }

        routine.Stop();
        Finish(info);
    }

    public void ResetObjectPosition(ShakeMotionInfo info) =>
        info.Transform.TweenLocalPosition(info.StartPosition, info.ResetPositionDuration);

    private static void Jump(ShakeMotionInfo info, Vector2 offset) =>
        info.Transform.LocalPosition = info.StartPosition + info.Intensity * offset;

    private static void Glide(ShakeMotionInfo info, Vector2 offset)
    {
        if (!Tween.IsTweening(info.Transform))
            info.Transform.TweenLocalPosition(info.StartPosition + info.Intensity * offset, Time.Delta)
                .Ease(Ease.Linear);
    }

    /// <summary>Either no offset or a whole one backwards: a shake along an axis goes to one side only.</summary>
    private static Vector2 Along(Vector2 axis) => axis * Rng.Range(-1, 1);

    private Routine? RoutineOf(ShakeMotionInfo info) =>
        m_onGoingShakes.TryGetValue(info, out var routine) ? routine : null;

    private void ShakeAround(ShakeMotionInfo info) => AddShake(info, () => Jump(info, Rng.InsideUnitCircle()));

    private void SmoothShakeAround(ShakeMotionInfo info) => AddShake(info, () => Glide(info, Rng.InsideUnitCircle()));

    private void ShakeHorizontally(ShakeMotionInfo info) => AddShake(info, () => Jump(info, Along(Vector2.UnitX)));

    private void SmoothShakeHorizontally(ShakeMotionInfo info) =>
        AddShake(info, () => Glide(info, Along(Vector2.UnitX)));

    private void ShakeVertically(ShakeMotionInfo info) => AddShake(info, () => Jump(info, Along(Vector2.UnitY)));

    private void SmoothShakeVertically(ShakeMotionInfo info) => AddShake(info, () => Glide(info, Along(Vector2.UnitY)));

    private IEnumerator<Wait> Run(ShakeMotionInfo info, Action step)
    {
        var elapsed = 0f;
        while (elapsed < info.ShakeDuration)
        {
            step();
            elapsed += Time.Delta * info.DecreaseFactor;
            yield return Wait.Frame;
        }
        Finish(info);
    }

    private void Finish(ShakeMotionInfo info)
    {
        var finished = RoutineOf(info);
        ResetObjectPosition(info);
        info.FinishShakeCallback?.Invoke();
        // The callback may have started the next shake.
        if (RoutineOf(info) == finished)
            m_onGoingShakes.Remove(info);
    }
}
