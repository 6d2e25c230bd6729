/*
 * Starts, queues and re-times clips on a skeleton's layers, while SpineManager holds what must
 * outlast a call: base speeds and the entries being processed. The shorter play and enqueue
 * methods fill in the skeleton's own speed and call their WithSpeed twins, which check the clip,
 * consult or clear the manager's marks and send the new entry through Track. Track records an
 * entry's speed before changing it, and the track resets take that record back. A failed check
 * ends a call before the skeleton is touched.
 */
using static Solmira.Common.Core.Animation.SpineServiceHelper;

namespace Solmira.Common.Core.Animation;

/// <inheritdoc cref="ISpineCoreService"/>
public sealed class SpineCoreService(SpineManager spineManager) : ISpineCoreService
{
    private readonly SpineManager m_spineManager = spineManager;

    public void PlayAnimation(
        Skeleton? entity,
        string animationToPlay,
        bool isLoop,
        bool isToProcessAnimation = false,
        int animationLayerIndex = 0
    ) =>
        PlayAnimationWithSpeed(
            entity,
            animationToPlay,
            OwnSpeed(entity),
            isLoop,
            isToProcessAnimation,
            animationLayerIndex
        );

    /// <summary>
    /// A request that may not play at once replaces whatever was waiting on the layer: during a
    /// processed "Attack", a call for "Walk" and then one for "Run" leave only "Run" queued.
    /// </summary>
    public void PlayAnimationWithSpeed(
        Skeleton? entity,
        string animationToPlay,
        float timescaleSpeed,
        bool isLoop,
        bool isToProcessAnimation = false,
        int animationLayerIndex = 0
    )
    {
        if (!CheckAnimation(entity, animationToPlay, out var clip))
            return;

        CheckSpeed(timescaleSpeed);
        if (m_spineManager.CanPlayAnimation(entity, animationToPlay, animationLayerIndex))
        {
            Track(entity, entity.State.Set(animationLayerIndex, clip, isLoop), timescaleSpeed, isToProcessAnimation);
            return;
        }

        // Clearing must come first, or it would drop the entry queued below. If the current entry
        // already loops this clip, the enqueue then refuses, so the call only empties the queue
        // and the loop goes on.
        m_spineManager.ClearEntityQueue(entity, animationLayerIndex);
        EnqueueAnimationWithSpeed(
            entity,
            animationToPlay,
            timescaleSpeed,
            isLoop,
            isToProcessAnimation,
            animationLayerIndex
        );
    }

    public void ForcePlayAnimation(
        Skeleton? entity,
        string animationToPlay,
        bool isLoop,
        bool isToProcessAnimation = false,
        int animationLayerIndex = 0
    ) =>
        ForcePlayAnimationWithSpeed(
            entity,
            animationToPlay,
            OwnSpeed(entity),
            isLoop,
            isToProcessAnimation,
            animationLayerIndex
        );

    public void ForcePlayAnimationWithSpeed(
        Skeleton? entity,
        string animationToPlay,
        float timeScaleSpeed,
        bool isLoop,
        bool isToProcessAnimation = false,
        int animationLayerIndex = 0
    )
    {
        if (!CheckAnimation(entity, animationToPlay, out var clip))
            return;

        // Old marks go before the new entry is tracked; the other order would also wipe the mark
        // that Track sets for a processed clip.
        m_spineManager.ClearProcessing(entity);
        Track(entity, entity.State.Set(animationLayerIndex, clip, isLoop), timeScaleSpeed, isToProcessAnimation);
    }

    public void EnqueueAnimation(
        Skeleton? entity,
        string animationToPlay,
        bool isLoop,
        bool isToProcessAnimation = false,
        int animationLayerIndex = 0,
        int delay = 0
    ) =>
        EnqueueAnimationWithSpeed(
            entity,
            animationToPlay,
            OwnSpeed(entity),
            isLoop,
            isToProcessAnimation,
            animationLayerIndex,
            delay
        );

    public void EnqueueAnimationWithSpeed(
        Skeleton? entity,
        string animationToPlay,
        float timeScaleSpeed,
        bool isLoop,
        bool isToProcessAnimation = false,
        int animationLayerIndex = 0,
        int delay = 0
    )
    {
        if (!CheckAnimation(entity, animationToPlay, out var clip))
            return;
        // Only a current entry that loops this same clip blocks the request; a single run of it
        // can be queued again. The processing mark is set on queuing, not when the entry begins.
        if (m_spineManager.CanEnqueueAnimation(entity, animationToPlay, animationLayerIndex))
            Track(
                entity,
                entity.State.Enqueue(animationLayerIndex, clip, isLoop, delay),
                timeScaleSpeed,
                isToProcessAnimation
            );
    }

    public void SetEntityAnimationSpeed(Skeleton? entity, float speed)
    {
        if (!CheckSkeleton(entity))
            return;

        CheckSpeed(speed);
        // Only the first call stores the skeleton's own TimeScale. If that is 1, setting 2 and
        // then 3 still resets to 1.
        m_spineManager.RememberEntitySpeed(entity);
        entity.State.TimeScale = speed;
    }

    public void ResetEntityAnimationSpeed(Skeleton? entity)
    {
        if (CheckSkeleton(entity))
            entity.State.TimeScale = m_spineManager.TakeEntitySpeed(entity);
    }

    public void SetSpecificTrackSpeed(Skeleton? entity, TrackEntry targetTrack, float speed)
    {
        if (!CheckSkeleton(entity))
            return;

        CheckSpeed(speed);
        // Passing false adds no mark but leaves an existing one, so a processed entry stays
        // processed at its new speed.
        Track(entity, targetTrack, speed, isToProcess: false);
    }

    public void ResetSpecificTrackSpeed(Skeleton? entity, TrackEntry targetTrack)
    {
        // The record is the speed from before Track first touched the entry, so this also undoes
        // the speed given at play: made at 1, played at 2 and set to 3, it returns to 1. Taking
        // the record removes it, so a second reset changes nothing.
        if (CheckSkeleton(entity))
            targetTrack.TimeScale = m_spineManager.TakeTrackSpeed(entity, targetTrack);
    }

    public void SetCurrentAnimationSpeed(Skeleton? entity, float speed, int animationLayerIndex = 0)
    {
        if (!CheckSkeleton(entity))
            return;

        CheckSpeed(speed);
        if (entity.State.GetCurrent(animationLayerIndex) is { } current)
            SetSpecificTrackSpeed(entity, current, speed);
    }

    public void ResetCurrentAnimationSpeed(Skeleton? entity, int animationLayerIndex = 0)
    {
        if (CheckSkeleton(entity) && entity.State.GetCurrent(animationLayerIndex) is { } current)
            ResetSpecificTrackSpeed(entity, current);
    }

    /// <summary>The entries that are playing a clip now, in layer order; queued ones do not count.</summary>
    public List<TrackEntry> GetEntityEnqueuedAnimation(Skeleton? entity, string animation)
    {
        List<TrackEntry> playing = [];
        for (var layer = 0; CheckSkeleton(entity) && layer < entity.State.TrackCount; layer++)
            if (entity.State.GetCurrent(layer) is { } entry && entry.Clip.Name == animation)
                playing.Add(entry);
        return playing;
    }

    /// <summary>
    /// CalculateTimeScaleBySpeed multiplies this length: a clip of 0.5 seconds wanted 3 times a
    /// second gives 1.5, and a missing clip gives 0.
    /// </summary>
    public float GetAnimationTime(Skeleton? entity, string animation) =>
        CheckAnimation(entity, animation, out var clip) ? clip.Duration : 0;

    /// <summary>The time scale at which a clip plays <paramref name="speed"/> times a second.</summary>
    public float CalculateTimeScaleBySpeed(Skeleton? entity, string animation, float speed) =>
        GetAnimationTime(entity, animation) * speed;

    /// <summary>
    /// Callers evaluate this before the skeleton is checked, so it has to bear null.
    /// </summary>
    private static float OwnSpeed(Skeleton? entity) => entity?.TimeScale ?? 1;

    private void Track(Skeleton entity, TrackEntry entry, float speed, bool isToProcess)
    {
        // Has to read the entry's speed before the next line overwrites it.
        m_spineManager.RememberTrackSpeed(entity, entry);
        entry.TimeScale = speed;
        if (isToProcess)
            m_spineManager.StartProcessing(entity, entry);
    }
}
