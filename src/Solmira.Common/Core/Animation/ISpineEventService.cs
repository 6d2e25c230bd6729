namespace Solmira.Common.Core.Animation;

/// <summary>Listens to the events of skeletons' clips, and looks them up.</summary>
public interface ISpineEventService
{
    /// <summary>Hears (skeleton, clip, key) of the events that no more specific callback takes.</summary>
    void RegisterAllEventsCallback(
        Skeleton? entity,
        SpineEventType eventType,
        Action<Skeleton, string, string> callback
    );

    /// <summary>Hears (skeleton, clip) of the events with a key; dropped if no clip has one.</summary>
    void RegisterKeyEventsCallback(
        Skeleton? entity,
        SpineEventType eventType,
        string keyToRegister,
        Action<Skeleton, string> keyCallback
    );

    /// <summary>Hears (skeleton, key) of the events in a clip.</summary>
    void RegisterAnimationEventsCallback(
        Skeleton? entity,
        SpineEventType eventType,
        string animationToRegister,
        Action<Skeleton, string> animationCallback
    );

    /// <summary>Hears the events with a key in a clip; dropped if it has none.</summary>
    void RegisterSpecificAnimationKeyEventCallback(
        Skeleton? entity,
        SpineEventType eventType,
        string animationToRegister,
        string keyToRegister,
        Action<Skeleton> animationKeyCallback
    );

    void UnregisterAllEventsCallback(
        Skeleton? entity,
        SpineEventType eventType,
        Action<Skeleton, string, string> callback
    );

    void UnregisterKeyEventsCallback(
        Skeleton? entity,
        SpineEventType eventType,
        string keyToUnregister,
        Action<Skeleton, string> keyCallback
    );

    void UnregisterAnimationEventsCallback(
        Skeleton? entity,
        SpineEventType eventType,
        string animationToUnregister,
        Action<Skeleton, string> animationCallback
    );

    void UnregisterSpecificAnimationKeyEventCallback(
        Skeleton? entity,
        SpineEventType eventType,
        string animationToUnregister,
        string keyToUnregister,
        Action<Skeleton> animationKeyCallback
    );

    Dictionary<string, IReadOnlyList<ClipEvent>> GetAllAnimationsEvents(Skeleton? entity);

    /// <summary>Null if the skeleton lacks the clip.</summary>
    IReadOnlyList<ClipEvent>? GetAnimationEventsTime(Skeleton? entity, string animation);

    /// <summary>The clip's first event with a full name, such as "Action_BasicAttack".</summary>
    ClipEvent? GetAnimationKeyEventTime(Skeleton? entity, string animation, string key);
}
