namespace Solmira.Common.Core.Animation;

/// <summary>A clip has reached an Action event. Fired before any callback hears of it.</summary>
public sealed record OnSpineActionTriggeredSignal(Skeleton SenderSpineSkeleton, TrackEntry SenderTrack);

/// <summary>An entry has left its track.</summary>
public sealed record OnSpineAnimationEndedSignal(Skeleton SenderSpineSkeleton, TrackEntry SenderTrack);

/// <summary>Asks for a visual effect at a skeleton. Nothing calls this yet.</summary>
public sealed record OnSpineVFXTriggerSignal(string Key, Skeleton SpineSkeleton, Node SenderObject);

/// <summary>Asks for a sound at a skeleton. Nothing calls this yet.</summary>
public sealed record OnSpineSFXTriggerSignal(string Key, Skeleton SpineSkeleton, Node SenderObject);
