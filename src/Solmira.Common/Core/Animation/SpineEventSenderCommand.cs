namespace Solmira.Common.Core.Animation;

/// <summary>
/// Hands one skeleton's events of one type to the most specific callbacks that there are: those for the clip and the
/// key, else for the key, else for the clip, else for everything.
/// </summary>
internal abstract class SpineEventSenderCommand
{
    public event Action<Skeleton, string, string>? EventTriggered;

    public CallbackMap<string, Action<Skeleton, string>> AnimationCallbacks { get; } = new();

    public CallbackMap<string, Action<Skeleton, string>> KeyCallbacks { get; } = new();

    public CallbackMap<(string Animation, string Key), Action<Skeleton>> AnimationKeyCallbacks { get; } = new();

    public virtual void Execute(Skeleton executerObject, TrackEntry track, string key)
    {
        var animation = track.Clip.Name;
        if (AnimationKeyCallbacks[(animation, key)] is { IsEmpty: false } exact)
        {
            foreach (var callback in exact)
                callback(executerObject);
        }
        else if (KeyCallbacks[key] is { IsEmpty: false } byKey)
        {
            foreach (var callback in byKey)
                callback(executerObject, animation);
        }
        else if (AnimationCallbacks[animation] is { IsEmpty: false } byAnimation)
        {
            foreach (var callback in byAnimation)
                callback(executerObject, key);
        }
        else
        {
            EventTriggered?.Invoke(executerObject, animation, key);
        }
    }
}

/// <summary>Routes visual-effect events.</summary>
internal sealed class VFXSpineEventSenderCommand : SpineEventSenderCommand;

/// <summary>Routes sound events.</summary>
internal sealed class SfxSpineEventSenderCommand : SpineEventSenderCommand;

/// <summary>Routes Action events, and first announces them, which ends the processing of their entry.</summary>
internal sealed class ActionSpineEventSenderCommand : SpineEventSenderCommand
{
    [Inject]
    private readonly SignalBus m_signalBus = null!;

    public override void Execute(Skeleton executerObject, TrackEntry track, string key)
    {
        m_signalBus.Fire(new OnSpineActionTriggeredSignal(executerObject, track));
        base.Execute(executerObject, track, key);
    }
}
