/*
 * Gives static code a component to run routines on, made on first use and kept in an Instance
 * reached through the current runtime. DoCoroutine puts a new runner on a new node whenever the
 * last one no longer exists, and the helpers that return a Routine all lead to it. Stopping never
 * makes a runner; without one it only warns.
 */
namespace Solmira.Common.Core;

/// <summary>Runs routines and delayed callbacks for code that is no component. They end with the active scene.</summary>
public sealed class Coroutiner : Component
{
    private static Instance Current => Runtime.Current.Get<Instance>();

    public static Routine DoCoroutine(IEnumerator<Wait> routine)
    {
        // Runner is not cleared when its node goes, so a test for null would not be enough.
        if (!Current.Runner.Exists())
            new Node(nameof(Coroutiner)).With(Current.Runner = new Coroutiner()).SetParent(null);
        return Current.Runner.StartRoutine(routine);
    }

    public static void StopDoCoroutine(Routine? routine)
    {
        if (CheckRunner())
            routine?.Stop();
    }

    public static void StopDoCoroutine(IEnumerator<Wait> routine)
    {
        if (CheckRunner())
            Current.Runner!.StopRoutine(routine);
    }

    public static Routine WaitForSeconds(Action? callback, float seconds) =>
        DoCoroutine(DoWaitForSeconds(callback, seconds));

    public static Routine WaitFrames(int frames, Action? callback) => DoCoroutine(WaitForFrames(frames, callback));

    public static Routine WaitOneFrame(Action? callback) => WaitFrames(1, callback);

    /// <summary>
    /// Nothing runs and no time counts until the returned enumerator is stepped, by DoCoroutine or
    /// by another routine.
    /// </summary>
    public static IEnumerator<Wait> DoWaitForSeconds(Action? callback, float seconds)
    {
        yield return Wait.Seconds(seconds);
        callback?.Invoke();
    }

    public static IEnumerator<Wait> WaitForFrames(int frames, Action? callback)
    {
        // For zero or fewer frames nothing is yielded, and the callback runs in the routine's
        // first step.
        if (frames > 0)
            yield return Wait.Frames(frames);
        callback?.Invoke();
    }

    private static bool CheckRunner()
    {
        if (Current.Runner.Exists())
            return true;
        Log.Warning(
            "[Coroutiner]: {StopDoCoroutine} Error trying to stop a Coroutine. "
                + "The object Coroutiner was not found in the scene."
        );
        return false;
    }

    private sealed class Instance
    {
        public Coroutiner? Runner { get; set; }
    }
}
