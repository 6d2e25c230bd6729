/*
 * Waits for a task and then queues one of two callbacks, even if the task had already ended. On
 * must be called on the game's thread, where the queue can be found. An exception thrown by a
 * callback goes to the queue's log, not to onFailed.
 */
namespace Corvane.SDK;

/// <summary>Brings the outcome of a task to the game's thread: one callback, and never inside the call.</summary>
public static class TaskExtensions
{
    public static void On(this Task task, Action onSuccess, Action<Exception> onFailed)
    {
        ArgumentNullException.ThrowIfNull(task);
        ArgumentNullException.ThrowIfNull(onSuccess);
        ArgumentNullException.ThrowIfNull(onFailed);
        Solmira.Engine.Runtime.Current.Track(Report(task, ActionQueue.Init(), onSuccess, onFailed));
    }

    public static void On<T>(this Task<T> task, Action<T> onSuccess, Action<Exception> onFailed)
    {
        ArgumentNullException.ThrowIfNull(task);
        ArgumentNullException.ThrowIfNull(onSuccess);
        // Result is read only after the task has succeeded, so it neither blocks nor throws.
        task.On(() => onSuccess(task.Result), onFailed);
    }

    private static async Task Report(Task task, ActionQueue queue, Action onSuccess, Action<Exception> onFailed)
    {
        try
        {
            // A cancelled task also lands in the catch, as an OperationCanceledException.
            await task.ConfigureAwait(false);
            queue.EnqueueAction(onSuccess);
        }
        catch (Exception exception)
        {
            queue.EnqueueAction(() => onFailed(exception));
        }
    }
}
