namespace Solmira.Common.Core.Animation;

/// <summary>
/// What is remembered about all skeletons: their base speeds, and which entries are being processed. A processed entry
/// is not cut by an ordinary request until it has ended or, if it does not loop, raised an Action event.
/// </summary>
public sealed class SpineManager : IDisposable
{
    private readonly SignalBus m_signalBus;
    private readonly Dictionary<Skeleton, List<TrackEntry>> m_processingAnimationsTracker = [];
    private readonly Dictionary<Skeleton, float> m_baseEntitySpeed = [];
    private readonly Dictionary<Skeleton, Dictionary<TrackEntry, float>> m_entityTracksBaseSpeed = [];

    // Each blow of a fight ends one clip and begins another.
    private readonly Stack<Dictionary<TrackEntry, float>> m_emptied = [];

    public SpineManager(SignalBus signalBus)
    {
        m_signalBus = signalBus;
        signalBus.Subscribe<OnSpineActionTriggeredSignal>(OnActionTriggered);
        signalBus.Subscribe<OnSpineAnimationEndedSignal>(OnAnimationEnded);
    }

    public bool CanPlayAnimation(Skeleton entity, string animation, int layer) =>
        entity.State.GetCurrent(layer) is not { } current
        || (current.Clip.Name != animation && Processing(entity)?.Contains(current) != true);

    public bool CanEnqueueAnimation(Skeleton entity, string animation, int layer) =>
        entity.State.GetCurrent(layer) is not { Loop: true } current || current.Clip.Name != animation;

    public void StartProcessing(Skeleton entity, TrackEntry entry)
    {
        if (Processing(entity) is not { } entries)
            m_processingAnimationsTracker[entity] = entries = [];
        entries.Add(entry);
    }

    public void ClearProcessing(Skeleton entity) => m_processingAnimationsTracker.Remove(entity);

    public void ClearEntityQueue(Skeleton entity, int layer)
    {
        if (entity.State.GetCurrent(layer) is not { } current)
            return;

        entity.State.ClearQueue(layer);
        if (Processing(entity) is not { } entries)
            return;

        var isProcessed = entries.Contains(current);
        entries.Clear();
        if (isProcessed)
            entries.Add(current);
    }

    public void RememberEntitySpeed(Skeleton entity) => m_baseEntitySpeed.TryAdd(entity, entity.TimeScale);

    /// <summary>Forgets and returns the remembered speed; the skeleton's own when there is none.</summary>
    public float TakeEntitySpeed(Skeleton entity) =>
        m_baseEntitySpeed.Remove(entity, out var speed) ? speed : entity.TimeScale;

    public void RememberTrackSpeed(Skeleton entity, TrackEntry entry)
    {
        if (!m_entityTracksBaseSpeed.TryGetValue(entity, out var speeds))
            m_entityTracksBaseSpeed[entity] = speeds = m_emptied.TryPop(out var emptied) ? emptied : [];
        speeds.TryAdd(entry, entry.TimeScale);
    }

    /// <summary>Forgets and returns the remembered speed; the entry's present one when there is none.</summary>
    public float TakeTrackSpeed(Skeleton entity, TrackEntry entry)
    {
        if (!m_entityTracksBaseSpeed.TryGetValue(entity, out var speeds) || !speeds.Remove(entry, out var speed))
            return entry.TimeScale;
        if (speeds.Count == 0 && m_entityTracksBaseSpeed.Remove(entity))
            m_emptied.Push(speeds);
        return speed;
    }

    public void Dispose()
    {
        m_signalBus.Unsubscribe<OnSpineActionTriggeredSignal>(OnActionTriggered);
        m_signalBus.Unsubscribe<OnSpineAnimationEndedSignal>(OnAnimationEnded);
        m_processingAnimationsTracker.Clear();
        m_baseEntitySpeed.Clear();
        m_entityTracksBaseSpeed.Clear();
    }

    private List<TrackEntry>? Processing(Skeleton entity) => m_processingAnimationsTracker.GetValueOrDefault(entity);

    private void OnActionTriggered(OnSpineActionTriggeredSignal signal)
    {
        if (signal.SenderSpineSkeleton.Exists() && !signal.SenderTrack.Loop)
            Processing(signal.SenderSpineSkeleton)?.Remove(signal.SenderTrack);
    }

    private void OnAnimationEnded(OnSpineAnimationEndedSignal signal)
    {
        var (entity, entry) = signal;
        Processing(entity)?.Remove(entry);
        TakeTrackSpeed(entity, entry);
        if (!entity.IsDestroyed)
            return;
        ClearProcessing(entity);
        TakeEntitySpeed(entity);
    }
}
