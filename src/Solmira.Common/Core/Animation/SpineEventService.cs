/*
 * Guards access to the SpineEventHandler beside a skeleton and answers questions about the events
 * in its clips. Each register or unregister method first obtains the handler, through FindHandler
 * or one of the private HandlerFor methods, which return null when the clip or event asked for is
 * absent. The call is then skipped without an exception or a result, so a caller is not told that
 * a registration was dropped. The service keeps no state; callbacks live in the handler's
 * commands.
 */
using static Solmira.Common.Core.Animation.SpineServiceHelper;

namespace Solmira.Common.Core.Animation;

/// <summary>Checks a registration against the skeleton's clips, then hands it to its <see cref="SpineEventHandler"/>.</summary>
public sealed class SpineEventService : ISpineEventService
{
    public void RegisterAllEventsCallback(
        Skeleton? entity,
        SpineEventType eventType,
        Action<Skeleton, string, string> callback
    ) => FindHandler(entity)?.RegisterAllEventsCallback(eventType, callback);

    /// <summary>
    /// One clip with the event is enough, and the callback then hears the key from whichever clip
    /// raises it.
    /// </summary>
    public void RegisterKeyEventsCallback(
        Skeleton? entity,
        SpineEventType eventType,
        string keyToRegister,
        Action<Skeleton, string> keyCallback
    ) =>
        HandlerForKey(entity, eventType, keyToRegister)
            ?.RegisterKeyEventsCallback(keyToRegister, eventType, keyCallback);

    /// <summary>
    /// Checks only that the clip exists, not that it has events of this type. A callback on an
    /// "Idle" without events is accepted and simply not called.
    /// </summary>
    public void RegisterAnimationEventsCallback(
        Skeleton? entity,
        SpineEventType eventType,
        string animationToRegister,
        Action<Skeleton, string> animationCallback
    ) =>
        HandlerForAnimation(entity, animationToRegister)
            ?.RegisterAnimationEventsCallback(animationToRegister, eventType, animationCallback);

    public void RegisterSpecificAnimationKeyEventCallback(
        Skeleton? entity,
        SpineEventType eventType,
        string animationToRegister,
        string keyToRegister,
        Action<Skeleton> animationKeyCallback
    ) =>
        HandlerForEvent(entity, eventType, animationToRegister, keyToRegister)
            ?.RegisterSpecificAnimationKeyEventCallback(
                animationToRegister,
                keyToRegister,
                eventType,
                animationKeyCallback
            );

    public void UnregisterAllEventsCallback(
        Skeleton? entity,
        SpineEventType eventType,
        Action<Skeleton, string, string> callback
    ) => FindHandler(entity)?.UnregisterAllEventsCallback(eventType, callback);

    /// <summary>
    /// Runs the same check as the registration, so a key that was dropped then is skipped here too.
    /// </summary>
    public void UnregisterKeyEventsCallback(
        Skeleton? entity,
        SpineEventType eventType,
        string keyToUnregister,
        Action<Skeleton, string> keyCallback
    ) =>
        HandlerForKey(entity, eventType, keyToUnregister)
            ?.UnregisterKeyEventsCallback(keyToUnregister, eventType, keyCallback);

    public void UnregisterAnimationEventsCallback(
        Skeleton? entity,
        SpineEventType eventType,
        string animationToUnregister,
        Action<Skeleton, string> animationCallback
    ) =>
        HandlerForAnimation(entity, animationToUnregister)
            ?.UnregisterAnimationEventsCallback(animationToUnregister, eventType, animationCallback);

    public void UnregisterSpecificAnimationKeyEventCallback(
        Skeleton? entity,
        SpineEventType eventType,
        string animationToUnregister,
        string keyToUnregister,
        Action<Skeleton> animationKeyCallback
    ) =>
        HandlerForEvent(entity, eventType, animationToUnregister, keyToUnregister)
            ?.UnregisterSpecificAnimationKeyEventCallback(
                animationToUnregister,
                keyToUnregister,
                eventType,
                animationKeyCallback
            );

    /// <summary>
    /// Reachable through the class only, as the interface does not declare it. It needs no clip or
    /// event check, because completion does not depend on a named event.
    /// </summary>
    public void RegisterEntityAnimationLoopCompleteCallback(Skeleton? entity, Action<TrackEntry> callback) =>
        FindHandler(entity)?.RegisterOnAnimationCompleteEventsCallback(callback);

    public void UnregisterEntityAnimationLoopCompleteCallback(Skeleton? entity, Action<TrackEntry> callback) =>
        FindHandler(entity)?.UnregisterOnAnimationCompleteEventsCallback(callback);

    /// <summary>
    /// Builds a new dictionary on each call. Clip names must be unique within the skeleton, since
    /// ToDictionary throws on a repeated key.
    /// </summary>
    public Dictionary<string, IReadOnlyList<ClipEvent>> GetAllAnimationsEvents(Skeleton? entity) =>
        GetAnimations(entity).ToDictionary(clip => clip.Name, GetEvents);

    public IReadOnlyList<ClipEvent>? GetAnimationEventsTime(Skeleton? entity, string animation) =>
        CheckAnimation(entity, animation, out var clip) ? GetEvents(clip) : null;

    public ClipEvent? GetAnimationKeyEventTime(Skeleton? entity, string animation, string key)
    {
        // Compares the whole event name, type included: "Action_BasicAttack" can match where
        // "BasicAttack" alone does not. The empty fallback lets a missing clip end in null as
        // well, so null does not tell a missing clip from a missing event.
        foreach (var raised in GetAnimationEventsTime(entity, animation) ?? [])
            if (raised.Name == key)
                return raised;
        return null;
    }

    /// <summary>
    /// The handler is sought first, so clips are not searched for a skeleton without one; Any stops
    /// at the first clip that has the event.
    /// </summary>
    private static SpineEventHandler? HandlerForKey(Skeleton? entity, SpineEventType type, string key) =>
        FindHandler(entity) is { } handler && GetAnimations(entity).Any(clip => HasEvent(clip, type, key))
            ? handler
            : null;

    private static SpineEventHandler? HandlerForAnimation(Skeleton? entity, string animation) =>
        FindHandler(entity) is { } handler && CheckAnimation(entity, animation, out _) ? handler : null;

    /// <summary>
    /// The strictest of the three checks: the event must be in this very clip. The order matters,
    /// because HasEvent needs the clip that CheckAnimation yields.
    /// </summary>
    private static SpineEventHandler? HandlerForEvent(
        Skeleton? entity,
        SpineEventType type,
        string animation,
        string key
    ) =>
        FindHandler(entity) is { } handler
        && CheckAnimation(entity, animation, out var clip)
        && HasEvent(clip, type, key)
            ? handler
            : null;
}
