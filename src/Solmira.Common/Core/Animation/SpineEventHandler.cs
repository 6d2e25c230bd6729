/*
 * Connects one skeleton's animation state with the callbacks and signals of the game.
 * Registrations go through Command to the sender command of their event type, which keeps the
 * callback lists. When a clip raises an event, OnEventTriggered finds the command and key for its
 * name and lets the command choose whom to call. Ended entries are announced on the signal bus,
 * where SpineManager hears of them and drops their marks and speeds.
 */
namespace Solmira.Common.Core.Animation;

/// <summary>Sits beside a skeleton and routes its events, named "Type_key", to the callbacks of that type.</summary>
public sealed class SpineEventHandler : Component
{
    [Inject]
    private readonly Container m_instantiator = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private readonly Dictionary<SpineEventType, SpineEventSenderCommand> m_commands = [];

    // Events come by the dozen, so each name is taken apart once.
    private readonly Dictionary<string, (SpineEventSenderCommand Command, string Key)> m_routes = [];
    private Skeleton? m_skeletonAnimation;

    /// <summary>
    /// Looked up on first use, because a registration may need it before OnCreate has run.
    /// </summary>
    private Skeleton Skeleton => m_skeletonAnimation ??= Node.Get<Skeleton>();

    public void RegisterAllEventsCallback(SpineEventType spineEventType, Action<Skeleton, string, string> callback) =>
        Command(spineEventType)?.EventTriggered += callback;

    /// <summary>
    /// Removal goes by delegate equality, here and in the callback maps, so pass the same method
    /// and target as at registration; a lambda written anew does not match.
    /// </summary>
    public void UnregisterAllEventsCallback(SpineEventType spineEventType, Action<Skeleton, string, string> callback) =>
        Command(spineEventType)?.EventTriggered -= callback;

    public void RegisterAnimationEventsCallback(
        string animationToRegister,
        SpineEventType spineEventType,
        Action<Skeleton, string> callback
    ) => Command(spineEventType)?.AnimationCallbacks.Add(animationToRegister, callback);

    public void UnregisterAnimationEventsCallback(
        string animationToUnregister,
        SpineEventType spineEventType,
        Action<Skeleton, string> callback
    ) => Command(spineEventType)?.AnimationCallbacks.Remove(animationToUnregister, callback);

    public void RegisterKeyEventsCallback(
        string keyToRegister,
        SpineEventType spineEventType,
        Action<Skeleton, string> callback
    ) => Command(spineEventType)?.KeyCallbacks.Add(keyToRegister, callback);

    public void UnregisterKeyEventsCallback(
        string keyToUnregister,
        SpineEventType spineEventType,
        Action<Skeleton, string> callback
    ) => Command(spineEventType)?.KeyCallbacks.Remove(keyToUnregister, callback);

    public void RegisterSpecificAnimationKeyEventCallback(
        string animationToRegister,
        string keyToRegister,
        SpineEventType spineEventType,
        Action<Skeleton> callback
    ) => Command(spineEventType)?.AnimationKeyCallbacks.Add((animationToRegister, keyToRegister), callback);

    public void UnregisterSpecificAnimationKeyEventCallback(
        string animationToUnregister,
        string keyToUnregister,
        SpineEventType spineEventType,
        Action<Skeleton> callback
    ) => Command(spineEventType)?.AnimationKeyCallbacks.Remove((animationToUnregister, keyToUnregister), callback);

    /// <summary>
    /// Bypasses the commands: completion has no event type or key, so the callback must read from
    /// the entry which clip it was.
    /// </summary>
    public void RegisterOnAnimationCompleteEventsCallback(Action<TrackEntry> callback) =>
        Skeleton.State.Completed += callback;

    public void UnregisterOnAnimationCompleteEventsCallback(Action<TrackEntry> callback) =>
        Skeleton.State.Completed -= callback;

    protected override void OnCreate() => Iniatilize();

    protected override void OnDestroy()
    {
        // Ending the entries lets the manager forget the skeleton.
        Skeleton.State.ClearTracks();
        // Detaching waits until the tracks are cleared; otherwise OnAnimationEnded would miss
        // those last endings and SpineManager would keep their records.
        Skeleton.State.EventRaised -= OnEventTriggered;
        Skeleton.State.Ended -= OnAnimationEnded;
    }

    private void Iniatilize()
    {
        // Reached from OnCreate and from each Command call. Without this guard the handlers below
        // would be attached again and one event would be delivered several times.
        if (m_commands.Count > 0)
            return;

        // The container builds the commands because the Action one has an injected signal bus.
        m_commands[SpineEventType.VFX] = m_instantiator.Create<VFXSpineEventSenderCommand>();
        m_commands[SpineEventType.SFX] = m_instantiator.Create<SfxSpineEventSenderCommand>();
        m_commands[SpineEventType.Action] = m_instantiator.Create<ActionSpineEventSenderCommand>();
        Skeleton.State.EventRaised += OnEventTriggered;
        Skeleton.State.Ended += OnAnimationEnded;
    }

    private SpineEventSenderCommand? Command(SpineEventType type)
    {
        // A neighbour may register before this component's own turn to be created.
        Iniatilize();
        // Null for a type without a command, such as None; registrations for it then do nothing.
        return m_commands.GetValueOrDefault(type);
    }

    private void OnAnimationEnded(TrackEntry entry) =>
        m_signalBus.Fire(new OnSpineAnimationEndedSignal(Skeleton, entry));

    private void OnEventTriggered(TrackEntry entry, ClipEvent raised)
    {
        // A route holds the command, not its callbacks, so callbacks registered after the name was
        // first seen are still found. Names that fail the checks below are not stored, and warn
        // each time they are raised.
        if (m_routes.TryGetValue(raised.Name, out var route))
            route.Command.Execute(Skeleton, entry, route.Key);
        else if (
            SpineServiceHelper.TryGetEventTypeKeyPair(raised.Name, out var type, out var key)
            && key != ""
            && Command(type) is { } command
        )
        {
            m_routes[raised.Name] = (command, key);
            command.Execute(Skeleton, entry, key);
        }
        else
            Log.Warning($"The Spine Animation ({raised.Name}) has no type or key registered");
    }
}
