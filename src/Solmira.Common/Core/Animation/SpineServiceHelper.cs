using System.Diagnostics.CodeAnalysis;

namespace Solmira.Common.Core.Animation;

/// <summary>Checks that log what is missing, and look-ups of a clip's events.</summary>
internal static class SpineServiceHelper
{
    public static bool CheckSkeleton([NotNullWhen(true)] Skeleton? entity)
    {
        if (entity is not null)
            return true;
        Log.Error("Skeleton component was not found on the object");
        return false;
    }

    public static bool CheckAnimation(
        [NotNullWhen(true)] Skeleton? entity,
        string animation,
        [NotNullWhen(true)] out RigClip? clip
    )
    {
        clip = null;
        if (!CheckSkeleton(entity))
            return false;

        clip = entity.Rig?.FindClip(animation);
        if (clip is null)
            Log.Error("Animation not found");
        return clip is not null;
    }

    public static void CheckSpeed(float speed)
    {
        if (speed < 0)
            Log.Error("Can't use speed negative, if you want to play it backward use reverse");
    }

    public static SpineEventHandler? FindHandler(Skeleton? entity)
    {
        // Listeners unregister as they are destroyed together with the skeleton, which is no error.
        if (!CheckSkeleton(entity) || entity.IsDestroyed)
            return null;

        var handler = entity.Node.Find<SpineEventHandler>();
        if (handler is null)
            Log.Error("SpineEventHandler component was not found on the object");
        return handler;
    }

    public static IReadOnlyList<RigClip> GetAnimations(Skeleton? entity) =>
        CheckSkeleton(entity) ? entity.Rig?.Clips ?? [] : [];

    public static IReadOnlyList<ClipEvent> GetEvents(RigClip clip)
    {
        if (clip.Events.Count == 0)
        {
            Log.Warning($"The animation {clip.Name} has no event timeline");
            Log.Warning("There's no Events on this Animation");
        }
        return clip.Events;
    }

    public static bool HasEvent(RigClip clip, SpineEventType type, string key) =>
        GetEvents(clip).Any(raised => raised.Name == $"{type}_{key}");

    /// <summary>Splits an event's name at its first "_". The type is None when that part names none.</summary>
    public static bool TryGetEventTypeKeyPair(string name, out SpineEventType type, out string key)
    {
        var split = name.IndexOf('_');
        if (split < 0)
        {
            Log.Warning($"The event parameter named {name} not following the pattern, adjust it");
            (type, key) = (SpineEventType.None, "");
            return false;
        }

        type = name.AsSpan(0, split) switch
        {
            nameof(SpineEventType.VFX) => SpineEventType.VFX,
            nameof(SpineEventType.SFX) => SpineEventType.SFX,
            nameof(SpineEventType.Action) => SpineEventType.Action,
            _ => SpineEventType.None,
        };
        key = name[(split + 1)..];
        return true;
    }
}
